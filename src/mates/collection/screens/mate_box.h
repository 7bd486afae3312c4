// The cell of one mate box: its picture in the frame of its grade, and the region that its mates come from.
#pragma once
#include "engine/ui/button.h"

namespace Orvane {

struct MateBoxItem;

class MateBox : public Component {
public:
    void SetData(std::shared_ptr<MateBoxItem> item);
    void SetSelected(bool selected) { outline->SetActive(selected); }

    Ref<Button> boxOpenButton;

private:
    Ref<Node> outline;
    Ref<Image> _frame, icon, areaIcon;
    Ref<Text> _time;
    FIELDS(boxOpenButton, outline, _frame, icon, areaIcon, _time)
};
}
