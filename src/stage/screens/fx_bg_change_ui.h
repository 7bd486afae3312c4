// The banner of a new land: its picture and its name, on the black between two stages. It hides itself again.
#pragma once
#include "engine/ui/group.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Orvane {

class FXBGChangeUi : public Component {
public:
    bool IsOwed() const;  // it came while something hid it, and could be seen now: the hero is still in that land

protected:
    void OnEnabled() override;

private:
    Routine ComeAndGo();

    int _unseenLand = 0;                 // 0: none
    std::vector<std::string> _spriteBg;  // the layers of a land's painting, from the back; "{}" is its number
    std::vector<Ref<Image>> _imgBg;      // one for each
    Ref<Text> _txtBgName;
    Ref<Group> _cg;
    Ref<Node> _card;
    FIELDS(_spriteBg, _imgBg, _txtBgName, _cg, _card)
};
}
