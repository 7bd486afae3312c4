// The cell of one mate.
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane {

struct Mate;

class MateSlot : public Component {
public:
    void SetData(std::shared_ptr<Mate> mate);  // or none

    std::function<void(MateSlot&)> onClickSlot;

private:
    FIELDS()
};
}
