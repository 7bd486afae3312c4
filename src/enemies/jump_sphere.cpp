/*
 * Init shows the ball of the wanted look, sends it on its arc, and starts a JumpSphereBoom with
 * the same throw, whose duration serves as flight time here and as warning time there.
 */
#include "jump_sphere.h"

#include "battle/orv_pool.h"
#include "effects/looks.h"
#include "engine/ui/motions.h"

namespace Orvane {
COMPONENT(JumpSphere)

void JumpSphere::Init(Entity& entity, HitInfo hitInfo, const SphereThrow& lob) {
    constexpr float ArcHeight = 3;

    GetNode().SetPosition(lob.startPos);
    GetNode().SetActive(true);
    ShowOnly(_goBall, lob.type);
    JumpTo(GetNode(), lob.endPos, ArcHeight, lob.duration).OnComplete([this] { ORVPool::PushToPool(GetNode()); });

    // The explosion has no owner: it begins when the ball is gone.
    if (auto* boom = ORVObjectPool::Instance()->PopComponentFromPool<JumpSphereBoom>("JumpSphereBoom"))
        boom->Init(entity, std::move(hitInfo), lob);
}
}
