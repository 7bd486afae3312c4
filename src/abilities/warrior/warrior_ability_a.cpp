#include "warrior_ability_a.h"

#include "battle/orv_pool.h"

namespace Orvane {
COMPONENT(WarriorAbilityA)

void WarriorAbilityA::Init(Entity& entity, HitInfo hitInfo, float abilityDuration, float attackDuration) {
    _collAtk->Attack(entity, std::move(hitInfo), {.update = true, .duration = attackDuration, .notRemove = true});
    enabled.Start([=, this] { return Blow(abilityDuration); });
}

Routine WarriorAbilityA::Blow(float seconds) {
    constexpr float dyingDownSeconds = .2f;

    co_await Seconds(seconds);
    _collAtk->GetNode().SetActive(false);
    for (auto& wind : _particle) wind->Stop();

    co_await Seconds(dyingDownSeconds);
    ORVPool::PushToPool(GetNode());
}
}
