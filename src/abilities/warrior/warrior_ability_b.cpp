#include "warrior_ability_b.h"

#include "battle/orv_pool.h"
#include "engine/ui/motions.h"

namespace Orvane {
COMPONENT(WarriorAbilityB)

void WarriorAbilityB::Init(Entity& entity, HitInfo hitInfo) {
    constexpr float FadeSeconds = .2f;
    _collAtk->Attack(entity, std::move(hitInfo),
                     {.collSize = 1.4f, .update = true, .duration = .15f, .notRemove = true});

    _tsWave->SetPosition({});
    _sprWave->color.a = 1;
    FadeTo(*_sprWave, 0, FadeSeconds).Delay(seconds - FadeSeconds);
    MoveYTo(*_tsWave, reach, seconds).Ease(Ease::Linear).OnComplete([this] { ORVPool::PushToPool(GetNode()); });
}
}
