// The sheet on which the stand-in store asks whether to buy. It is no dialog of the game, and lies above all of them.
#pragma once
#include "engine/ui/button.h"

namespace Orvane {

class StoreSheet : public Component {
public:
    void Ask(const std::string& product, const std::string& price, std::function<void(bool isBought)> answer);

protected:
    void OnCreated() override;

private:
    void Answer(bool isBought);

    std::function<void(bool)> _answer;

    Ref<Node> _sheet;
    Ref<Text> _product, _price;
    Ref<Button> _yes, _no;
    FIELDS(_sheet, _product, _price, _yes, _no)
};
}
