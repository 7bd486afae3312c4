#include "jump_sphere.h"

#include "battle/orv_pool.h"
#include "effects/looks.h"
#include "engine/ui/motions.h"

namespace Orvane {
COMPONENT(JumpSphere)

void JumpSphere::Init(Entity& entity, HitInfo hitInfo, const SphereThrow& lob) {
    constexpr float ArcHeight = 3;
    auto pool = ORVObjectPool::Instance();

    GetNode().SetParent(&pool->GetNode());  // its thrower walks on without it
    GetNode().SetPosition(lob.startPos);
    GetNode().SetActive(true);
    ShowOnly(_goBall, lob.type);
    JumpTo(GetNode(), lob.endPos, ArcHeight, lob.duration).OnComplete([this] { ORVPool::PushToPool(GetNode()); });

    // The explosion has no owner: it begins when the ball is gone.
    if (auto* boom = pool->PopComponentFromPool<JumpSphereBoom>("JumpSphereBoom"))
        boom->Init(entity, std::move(hitInfo), lob);
}
}
