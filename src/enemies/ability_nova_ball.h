// The ball that a boss lobs. It hurts nobody itself: its AbilityNovaBoom does.
#pragma once
#include "battle/entity.h"

namespace Orvane {

class AbilityNovaBall : public Component {
public:
    void Init(Entity& entity, HitInfo hitInfo, Vec2 startPos, Vec2 endPos);

private:
    Routine Fly(Vec2 endPos);

    Lease<Entity> _entity;
    std::string _boomName = "BossNovaBoom";
    FIELDS(_boomName)
};
}
