// The collection mark of a cell: a piece that the player has owned is ticked, one that is still missing lies in shadow.
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane {

class EquipmentCollectionSlot : public Component {
public:
    void UpdateView(bool isCollected);

private:
    Ref<Node> locker, _shadow;
    FIELDS(locker, _shadow)
};
}
