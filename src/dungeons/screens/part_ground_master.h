// One floor of a master that is still to be cleared, with the title that it gives.
#pragma once
#include "engine/ui/button.h"

namespace Orvane {

struct TitleSpecData;

class PartGroundMaster : public Component {
public:
    void Initialize(const TitleSpecData& title, int nextFloor);

private:
    Ref<Button> _button;
    Ref<Text> _floorText, _titleText, _buffText;
    Ref<Image> _iconTitleBadge;
    Ref<Node> _selectIcon, _locker;
    FIELDS(_button, _floorText, _titleText, _buffText, _iconTitleBadge, _selectIcon, _locker)
};
}
