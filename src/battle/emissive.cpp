#include "emissive.h"

#include <algorithm>

#include "core/angles.h"
#include "engine/time/game_clock.h"
#include "orv_pool.h"

namespace Orvane {
COMPONENT(Emissive)

namespace {
constexpr Vec2 Farthest{40, 30};  // from the middle of the field: a stray shot ends there
constexpr int MostFrozenHits = 20;
}

void Emissive::Init(Entity& shooter, Entity& target) {
    ResetData();
    Launch(shooter, Utils::GetZangleFromTwoPosition(GetNode().WorldPosition(), target.GetCenterPos()));
}

void Emissive::ResetData() {
    if (_trail) _trail->Clear();
    _hitEntityList.clear();
    _isSpear = false;
    _hitInfo.reset();
    _isEnd = false;
}

void Emissive::Launch(Entity& shooter, float angle) {
    _entity = shooter;
    GetNode().SetRotation(angle);
    GetNode().SetActive(true);

    _atkColl->Init(shooter);
    _atkColl->OnTriggerEnter = [this](Entity& unit) { Attack(unit); };
}

void Emissive::RemoveObject() {
    _isEnd = true;
    ORVPool::PushToPool(GetNode());
}

void Emissive::OnFrame() {
    Vec2 place = GetNode().WorldPosition();
    if (std::abs(place.x) >= Farthest.x || std::abs(place.y) >= Farthest.y)
        RemoveObject();
    else
        UpdateMove();
}

void Emissive::UpdateMove() {
    GetNode().SetWorldPosition(GetNode().WorldPosition() + Heading() * (_speed * GameClock::Get().Delta()));
}

void Emissive::Attack(Entity& unit) {
    if (_isEnd || std::ranges::count(_hitEntityList, &unit)) return;
    if (!_hitInfo && !_entity) return RemoveObject();  // the pool has let its shooter go
    _hitEntityList.push_back(unit);

    HitInfo hit = _hitInfo ? *_hitInfo : _entity->GetHitInfo();
    if (_hitInfo) _hitInfo->_hitCallBack = nullptr;
    if (_ccData) hit._ccData.push_back(*_ccData);

    bool isOneTooMany = _hitFxName == "FXFrozenOrb_Hit" && ORVObjectPool::FrozenHitCnt() >= MostFrozenHits;
    hit._fx = isOneTooMany ? "" : _hitFxName;

    Lease<Node> flight = GetNode();  // a kill may end the stage, and this flight with it
    unit.BeHit(hit);
    if (flight && !_isSpear) RemoveObject();
}
}
