#include "engine/scene/prefab.h"
#include "fly_ahead.h"

namespace Orvane {

// A splinter of ice that flies straight on, and hurts nobody.
class FXFrozenOrbArrow : public Component {
    float _speed = 0;  // world units a second
    FIELDS(_speed)

    void OnFrame() override { FlyAhead(GetNode(), _speed); }
};
TRAIT(FXFrozenOrbArrow)
}
