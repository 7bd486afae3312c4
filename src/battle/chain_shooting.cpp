/*
 * Strikes one unit with a bolt and passes the hit on. CreateChainShooting takes a link from the
 * pool; Init adds the unit to the list, seeks the next one, shows the bolt, deals the hit and,
 * after a delay, creates the next link with the longer list. That list both excludes units already
 * struck and limits the chain.
 */
#include "chain_shooting.h"

#include "core/angles.h"
#include "effects/camera_shake.h"
#include "effects/orv_sound.h"
#include "engine/ui/motions.h"
#include "orv_entity.h"
#include "orv_pool.h"

namespace Orvane {
COMPONENT(ChainShooting)

namespace {
constexpr float LongestJump = 15, SecondsAJump = .1f;
constexpr float JoltSeconds = .1f, Jolt = .07f;
}

void ChainShooting::CreateChainShooting(Vec2 pos, Entity& entity, Entity& targetEntity, const HitInfo& hitInfo,
                                        HitList hitList) {
    if (auto* link = ORVObjectPool::Instance()->PopComponentFromPool<ChainShooting>("ChainShooting"))
        link->Init(pos, entity, targetEntity, hitInfo, std::move(hitList));
}

void ChainShooting::Init(Vec2 pos, Entity& entity, Entity& targetEntity, const HitInfo& hitInfo, HitList hitList) {
    hitList.push_back(targetEntity);
    Lease<Entity> next;
    // The list already holds this unit: with _maxChainCnt at 5, the fifth link finds 5 < 5 false
    // and seeks nobody.
    if (std::ssize(hitList) < _maxChainCnt)
        next = ORVEntity::Instance()->GetTarget(entity,
                                                {.myPos = pos, .distanceLimit = LongestJump, .exceptEntity = hitList});

    Vec2 from = targetEntity.GetCenterPos();
    // The last link has no next unit, so its bolt has length 0.
    ShowBolt(from, next ? next->GetCenterPos() : from, hitInfo._chainThunderType);
    ORVSound::PlaySingleSound("yinxiao_juese_nengli_012_2");
    Utils::StartNewEarthQuake(JoltSeconds, /*delay=*/0, Jolt);

    HitInfo hit = hitInfo;
    // Cleared on the copy, which all later links receive too.
    hit._isChainThunder = false;
    targetEntity.BeHit(hit);
    if (!next) return;

    // Either unit may be gone after the delay; then the chain ends and seeks no substitute.
    After(SecondsAJump, [attacker = Ref(&entity), next, hit, hitList] {
        if (attacker && next && !next->IsDeath())
            CreateChainShooting(next->GetCenterPos(), *attacker, *next, hit, hitList);
    });
}

void ChainShooting::ShowBolt(Vec2 from, Vec2 to, int color) {
    GetNode().SetWorldPosition(from);
    _tsChain->SetRotation(Utils::GetZangleFromTwoPosition(from, to));
    for (int i = 0; i < std::ssize(_goColors); ++i) {
        _goColors[i]->GetNode().SetActive(i == color);
        _goColors[i]->size.y = Distance(from, to);
    }

    _tsChain->SetScale(1);
    ScaleXTo(*_tsChain, 0, boltSeconds).Ease(Ease::InQuad);
    GetNode().SetActive(true);
}
}
