#include "engine/scene/prefab.h"
#include "fly_ahead.h"

namespace Orvane {

// An arrow that flies at a fixed angle, and hurts nobody.
class Arrow : public Component {
    float _speed = 0;  // world units a second
    float _rotAngle = 0;
    FIELDS(_speed, _rotAngle)

    void OnFrame() override {
        FlyAhead(GetNode(), _speed);
        GetNode().SetRotation(_rotAngle);
    }
};
COMPONENT(Arrow)
}
