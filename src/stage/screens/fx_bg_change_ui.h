// The banner of a new land: its picture and its name, on the black between two stages. It hides itself again. Behind a
// window it waits, and then only the name comes, over the battle that has begun.
#pragma once
#include "engine/ui/group.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Orvane {

class FXBGChangeUi : public Component {
protected:
    void OnEnabled() override;

private:
    Routine ComeAndGo(int land);

    std::vector<std::string> _spriteBg;  // the layers of a land's painting, from the back; "{}" is its number
    std::vector<Ref<Image>> _imgBg;      // one for each
    std::vector<Ref<Text>> _txtBgName;   // on the card, and alone
    Ref<Group> _cg;
    Ref<Node> _card, _sign;
    FIELDS(_spriteBg, _imgBg, _txtBgName, _cg, _card, _sign)
};
}
