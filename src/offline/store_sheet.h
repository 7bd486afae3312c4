// The sheet on which the stand-in store asks whether to buy. It is no dialog of the game, and lies above all of them.
#pragma once
#include "engine/ui/button.h"

namespace Orvane {

class StoreSheet : public Component {
public:
    struct Offer {
        std::string product, price, purse;  // what is left in the purse
        bool isAffordable;                  // else it can only be declined
    };
    void Ask(const Offer& offer, std::function<void(bool isBought)> answer);
    bool IsAsking() const { return bool(_answer); }

protected:
    void OnCreated() override;

private:
    void Answer(bool isBought);

    std::function<void(bool)> _answer;

    Ref<Node> _sheet;
    Ref<Text> _product, _price, _note;
    Ref<Button> _yes, _no;
    FIELDS(_sheet, _product, _price, _note, _yes, _no)
};
}
