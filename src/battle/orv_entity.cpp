#include "orv_entity.h"

#include <algorithm>

#include "core/chance.h"
#include "core/event_manager.h"
#include "core/main_controller.h"
#include "orv_pool.h"

namespace Orvane {
COMPONENT(ORVEntity)

void NearestUnit::Consider(Entity& other) {
    float away = Distance(from, other.GetPosition());
    if (away > limit || away >= distance || other.IsDeath()) return;
    unit = &other;
    distance = away;
}

void ORVEntity::OnCreated() {
    MonoSingleton::OnCreated();
    Triggers::Get().LetMeet(AttackLayer(eTeamType::My), BodyLayer(eTeamType::EntityEnemy));
    Triggers::Get().LetMeet(AttackLayer(eTeamType::EntityEnemy), BodyLayer(eTeamType::My));
}

void ORVEntity::OnStarted() {
    auto events = OrvaneGameEventManager::Instance();
    HearWhileEnabled(events->RegisterEventHandler(WorldEvent::UpdateLock, [this] { Lock(true); }));
    HearWhileEnabled(events->RegisterEventHandler(WorldEvent::UpdateUnlock, [this] { Lock(false); }));
}

void ORVEntity::PushEntity(Entity& entity) {
    Team& team = TeamOf(entity);
    if (entity._unitType != eUnitType::Clone && !std::ranges::count(team, &entity)) team.push_back(entity);
    if (lockEntities) entity._updateLock = true;
}

void ORVEntity::PopEntity(Entity& entity) { std::erase(TeamOf(entity), &entity); }

void ORVEntity::OnStep() {
    if (!MainController::Instance()->Initialized) return;

    // Those that went back to their pool without dying.
    std::erase_if(_enemyTeamList, [](auto& unit) { return !unit || !unit->IsActive(); });

    for (Team* team : {&_myTeamList, &_enemyTeamList}) {
        for (size_t i = 0; i < team->size(); ++i) {
            Entity* unit = (*team)[i].Get();
            try {
                if (unit && unit->IsActive()) unit->EntityUpdate();
            } catch (...) {
                ReportFailure(std::current_exception(), "a unit's step");
            }
        }
    }
}

Entity* ORVEntity::GetTarget(const Entity& entity, const TargetSearch& search) const {
    const Team& others = entity.IsEnemy() ? _myTeamList : _enemyTeamList;
    auto isOpen = [&](const Lease<Entity>& unit) { return unit && !std::ranges::count(search.exceptEntity, unit); };

    if (search.type == eTargetFindType::Radnom) {
        Team open;
        std::ranges::copy_if(others, std::back_inserter(open), isOpen);
        return open.empty() ? nullptr : Utils::RandomPick(open).Get();
    }

    NearestUnit nearest{.from = search.myPos.value_or(entity.GetPosition())};
    if (search.distanceLimit) nearest.limit = *search.distanceLimit;
    for (const auto& unit : others)
        if (isOpen(unit)) nearest.Consider(*unit);
    return nearest.unit;
}

ORVEntity::Team ORVEntity::GetTargetsInRange(Vec2 from, float range) const {
    Team inRange;
    for (const auto& unit : _enemyTeamList)
        if (unit && !unit->IsDeath() && Distance(from, unit->GetPosition()) <= range) inRange.push_back(unit);
    return inRange;
}

// Also those that have risen in this frame and are not listed yet: they would walk into the next stage.
void ORVEntity::EntityEnemyAllKill() {
    Team all = _enemyTeamList;
    for (Node* child : ORVMonsterPool::Instance()->GetNode().Children())
        if (auto* unit = child->Find<Entity>(); unit && unit->IsActive() && unit->IsEnemy()) all.push_back(unit);

    for (const auto& unit : all)
        if (unit) unit->ForceDeath();
    _enemyTeamList.clear();
}

void ORVEntity::HoldStill(Entity& unit) {
    unit._updateLock = true;
    if (unit._state == eState::Move) unit.SetAnimation(eState::Idle);
}

void ORVEntity::Lock(bool locked) {
    lockEntities = locked;
    for (const Team* team : {&_myTeamList, &_enemyTeamList}) {
        for (const auto& unit : *team) {
            if (!unit) continue;
            HoldStill(*unit);
            if (!locked) unit->LetGo();
        }
    }
}
}
