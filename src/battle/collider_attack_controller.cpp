#include "collider_attack_controller.h"

#include <algorithm>

#include "effects/effect_controller.h"
#include "engine/time/game_clock.h"
#include "orv_pool.h"

namespace Orvane {
COMPONENT(ColliderAttackController)

ColliderAttackController* ColliderAttackController::CreateCollider(Entity& entity, HitInfo hitInfo, AreaAttack attack) {
    auto* area = ORVObjectPool::Instance()->PopComponentFromPool<ColliderAttackController>("ColliderAttackController");
    if (!area) return nullptr;

    area->GetNode().SetPosition({});
    area->GetNode().SetScale(1);
    area->_atkColl->OnTriggerEnter = nullptr;  // what its last maker added
    area->Attack(entity, std::move(hitInfo), std::move(attack));
    return area;
}

void ColliderAttackController::Attack(Entity& entity, HitInfo hitInfo, AreaAttack attack) {
    _hitInfo = std::move(hitInfo);
    _attack = std::move(attack);
    _listEntity.clear();

    GetNode().SetActive(true);
    _atkColl->Init(entity);
    _atkColl->SetCollSize(_attack.collSize.value_or(_ownSize));

    enabled.StopAll();
    if (!_attack.update) enabled.Start([this] { return ProcessAttack(); });
}

// By then its maker has placed it, and a step has found who stands in it.
Routine ColliderAttackController::ProcessAttack() {
    constexpr float settleSeconds = .05f;
    double begun = GameClock::Get().Now();
    co_await Seconds(settleSeconds);
    if (GameClock::Get().Now() == begun) co_await NextStep{};  // a slow frame lasts longer, and has had its steps

    Lease<Node> use = GetNode();
    StrikeAll();
    if (use && !_attack.notRemove) RemoveCollider();
}

// In a slow frame, a dash goes all the way past its enemies.
void ColliderAttackController::OnStep() {
    if (_attack.update) StrikeAll();
}

void ColliderAttackController::OnFrame() {
    if (!_attack.update) return;

    double now = GameClock::Get().Now();
    std::erase_if(_listEntity, [&](const Struck& struck) {
        return !struck.unit || (_attack.duration && now - struck.when >= *_attack.duration);
    });
    StrikeAll();
}

void ColliderAttackController::StrikeAll() {
    Lease<Node> use = GetNode();  // a kill may end the stage, and this area with it
    for (const Lease<Entity>& unit : _atkColl->GetEntityList())
        if (use && unit && !std::ranges::count(_listEntity, unit, &Struck::unit)) Strike(*unit);
}

void ColliderAttackController::Strike(Entity& unit) {
    _listEntity.push_back({unit, GameClock::Get().Now()});
    bool killed = unit.BeHit(HitInfo(_hitInfo));

    if (!_attack.hitFxName.empty() && (_attack.update || !killed))
        EffectController::CreateFx(_attack.hitFxName).SetWorldPosition(unit.GetCenterPos());
    if (!killed) return;
    if (auto onKill = _attack.update ? _attack.onKill : std::exchange(_attack.onKill, {})) onKill();
}

void ColliderAttackController::SetParentColl(Node& parent) {
    GetNode().SetParent(&parent);
    GetNode().SetPosition({});
}

void ColliderAttackController::RemoveCollider() {
    _listEntity.clear();
    _attack.update = false;
    ORVPool::PushToPool(GetNode());
}
}
