// One level in the strip of a dungeon's panel.
#pragma once
#include "data/save/dungeons/side_dungeon.h"
#include "engine/ui/button.h"

namespace Orvane {

class ButtonDungeon : public Component {
public:
    void UpdateView(SideDungeon dungeon, int level, int selected);

    Ref<Button> _button;

private:
    Ref<Node> _locker, _cleared, _deco, _selectOutline;  // the decoration is the die of a level that pays dice
    Ref<Text> _buttonText;
    FIELDS(_button, _locker, _cleared, _deco, _selectOutline, _buttonText)
};
}
