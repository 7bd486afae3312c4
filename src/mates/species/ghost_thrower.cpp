#include "ghost_thrower.h"

#include "battle/orv_entity.h"
#include "battle/orv_pool.h"
#include "engine/ui/motions.h"

namespace Orvane {

void GhostThrower::OnAction() {
    if (!Target()) return;
    GhostEntity::OnAction();

    ORVEntity::Team taken;
    for (int marks = 1 + Bonus(3); marks > 0; --marks) {
        Entity* enemy =
            ORVEntity::Instance()->GetTarget(*_entity, {.myPos = GetNode().WorldPosition(), .exceptEntity = taken});
        if (!enemy) return;

        taken.push_back(enemy);
        Throw(*enemy);
    }
}

void GhostThrower::Throw(Entity& enemy) {
    constexpr float Height = 3, FlightSeconds = .65f;
    Node& thrown = ORVObjectPool::Instance()->PopFromPool(MarkName());
    thrown.SetWorldPosition(SpritePosition());
    thrown.SetActive(true);

    Lease<Node> mark = thrown;
    auto isAlive = [target = Lease<Entity>(enemy)] { return target && !target->IsDeath(); };
    JumpTo(thrown, enemy.GetHpPosition(), Height, FlightSeconds)
        .OnUpdate([=] {
            if (!isAlive()) ORVPool::PushToPool(mark);
        })
        .OnComplete([=, self = Ref(this), target = Lease<Entity>(enemy)] {
            ORVPool::PushToPool(mark);
            if (self && self->IsActive() && isAlive()) self->Land(*target);
        });
}

void GhostThrower::Mark(Entity& target, eCCType kind, int count, HitInfo hit) {
    target._ccEntity->PushCnt(kind, count);
    target._ccEntity->PushHitInfo(kind, std::make_shared<HitInfo>(std::move(hit)));
}
}
