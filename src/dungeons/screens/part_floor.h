// One floor of the relic dungeon's tower.
#pragma once
#include "engine/ui/button.h"

namespace Orvane {

class PartFloor : public Component {
public:
    static std::string LabelOf(int floor);  // floors count from 0
    void Init(int floor, int selected);

    Ref<Button> _button;

private:
    Ref<Text> _txtFloor;
    Ref<Node> _goComplete, _goSelect;
    FIELDS(_button, _txtFloor, _goComplete, _goSelect)
};
}
