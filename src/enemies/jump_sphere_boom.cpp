/*
 * Init places the pooled node at the end of the throw and starts Explode, which warns for the
 * flight time, then creates the attack area and shows the effect of the throw's type. The effect
 * stays for a second, shrinks, and the node returns to the pool.
 */
#include "jump_sphere_boom.h"

#include "battle/collider_attack_controller.h"
#include "battle/orv_pool.h"
#include "engine/ui/motions.h"

namespace Orvane {
COMPONENT(JumpSphereBoom)

namespace {
constexpr float ShownSeconds = 1, ShrinkSeconds = .3f;
}

void JumpSphereBoom::Init(Entity& entity, HitInfo hitInfo, const SphereThrow& lob) {
    _entity = entity;
    for (auto& effect : _goFx) effect->SetActive(false);
    // A size of 2 doubles the mark, to match the radius of the blow.
    _goRangeRoot->GetNode().SetScale(lob.size);

    GetNode().SetWorldPosition(lob.endPos);
    GetNode().SetActive(true);
    enabled.Start([&] { return Explode(std::move(hitInfo), lob); });
}

// Takes the throw by value, since the routine outlives the reference given to Init.
Routine JumpSphereBoom::Explode(HitInfo hitInfo, SphereThrow lob) {
    co_await _goRangeRoot->Show(lob.duration);
    if (!_entity) {  // during a long talk, the pool has let its thrower go
        ORVPool::PushToPool(GetNode());
        co_return;
    }

    Ref<Node> effect = _goFx.at(size_t(lob.type));
    // Undoes the shrinking to 0 at the end of an earlier use.
    effect->SetScale(1);
    effect->SetActive(true);
    if (auto* area = ColliderAttackController::CreateCollider(*_entity, std::move(hitInfo), {.collSize = lob.size}))
        area->GetNode().SetWorldPosition(lob.endPos);

    co_await Seconds(ShownSeconds);
    co_await ScaleTo(*effect, 0, ShrinkSeconds);
    ORVPool::PushToPool(GetNode());
}
}
