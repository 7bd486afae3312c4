// A spinner: the node that it joins turns clockwise, also while the battle stands still.
#include "engine/scene/prefab.h"
#include "engine/time/game_clock.h"

namespace Orvane {
namespace {
class Spinner : public Component {
    void OnFrame() override {
        float turned = GetNode().Rotation() - degreesPerSecond * GameClock::Get().RealDelta();
        GetNode().SetRotation(std::fmod(turned, 360.f));
    }

    float degreesPerSecond = 360;
    FIELDS(degreesPerSecond)
};

TRAIT(Spinner)
}
}
