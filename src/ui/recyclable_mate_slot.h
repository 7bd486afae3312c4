// A cell of a recycling list of mates: one mate's slot, filled anew as the list scrolls.
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane {

struct Mate;
class MateSlot;

class RecyclableMateSlot : public Component {
public:
    void SetSlot(std::shared_ptr<Mate> mate);
    void SetOnClickSlot(std::function<void(MateSlot&)> action);

private:
    Ref<MateSlot> mateSlot;
    FIELDS(mateSlot)
};
}
