#include "engine/scene/prefab.h"

namespace Orvane {

// Pins its node to the middle of the field, wherever the node above it goes.
class FollowPosition : public Component {
    void OnFrame() override { GetNode().SetWorldPosition({}); }
    FIELDS()
};
TRAIT(FollowPosition)
}
