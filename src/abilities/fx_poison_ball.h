// What is thrown in an arc and bursts where it lands: the rogue's stink bomb, the archer's hornet nest.
#pragma once
#include "battle/entity.h"

namespace Orvane {

class FXPoisonBall : public Component {
public:
    void InitRogue(Entity& entity, HitInfo hitInfo, Vec2 startPos, Vec2 endPos);
    void InitArcher(Entity& entity, HitInfo hitInfo, Vec2 startPos, Vec2 endPos);

private:
    Routine Fly(Vec2 startPos, Vec2 endPos, std::function<void()> onLanding);

    FIELDS()
};
}
