// One region's shelf in the collection of mates: its kinds, and how many of them the player has met.
#pragma once
#include "mate_slot.h"

namespace Orvane {

class MateCollectionGroup : public Component {
public:
    void SetSlots(int region, const std::vector<const MateSpecData*>& mateSpecs);  // once
    void UpdateView();

    int Total() const { return int(slots.size()); }
    int Uncovered() const;

private:
    std::vector<Ref<MateSlot>> slots;

    Ref<Node> _shelf;
    Ref<Text> mateCount, areaTitle;
    Ref<Image> areaIcon;
    FIELDS(_shelf, mateCount, areaTitle, areaIcon)
};
}
