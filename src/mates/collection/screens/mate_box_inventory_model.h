// The inventory of mate boxes: those that wait for a slot, the guide's first and then the best.
#pragma once
#include "engine/ui/cell_list.h"
#include "engine/ui/text.h"

namespace Orvane {

struct MateBoxItem;

class MateBoxInventoryModel : public Component {
public:
    void UpdateModel();
    void Select(std::shared_ptr<MateBoxItem> box);  // or none

    Event<std::shared_ptr<MateBoxItem>> OnMateBoxSelected;  // by the player

private:
    void OnClickBox(std::shared_ptr<MateBoxItem> box);

    std::shared_ptr<MateBoxItem> Selected;

    Ref<CellList> mateBoxes;
    Ref<Node> showOnEmpty;
    Ref<Text> _count;
    FIELDS(mateBoxes, showOnEmpty, _count)
};
}
