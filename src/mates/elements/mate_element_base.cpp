/*
 * Decides when an element acts and on whom, and gives the kinds the means to strike.
 * InitializeElem keeps a copy of the table row and, for two of the conditions, sets the ghost's
 * timing going; UpdateNormalAttack counts attacks instead. ActElement turns the target rule into a
 * list of enemies or a point with a size and calls the matching UseAbility. The kinds then build
 * their shots, areas and effects through the helpers at the end. InitializeElem has to succeed
 * before the element is put to use.
 */
#include "mate_element_base.h"

#include <algorithm>

#include "core/angles.h"
#include "data/tables/spec_data_controller.h"
#include "effects/effect_controller.h"
#include "engine/base/log.h"
#include "engine/game_loop.h"
#include "mate_element_acid.h"
#include "mate_element_darkness.h"
#include "mate_element_earth.h"
#include "mate_element_energy.h"
#include "mate_element_flame.h"
#include "mate_element_lightness.h"
#include "mate_element_thunder.h"
#include "mate_element_vision.h"
#include "mate_element_voidness.h"
#include "mate_element_windy.h"

namespace Orvane {

// The result is still bare: until InitializeElem has run it has neither ghost nor row.
std::shared_ptr<MateElementBase> MateElementBase::Create(eMateElemType elemType) {
    using enum eMateElemType;
    switch (elemType) {
        case DARKNESS:
            return std::make_shared<MateElementDarkness>();
        case LIGHTNESS:
            return std::make_shared<MateElementLightness>();
        case THUNDER:
            return std::make_shared<MateElementThunder>();
        case FLAME:
            return std::make_shared<MateElementFlame>();
        case ACID:
            return std::make_shared<MateElementAcid>();
        case ENERGY:
            return std::make_shared<MateElementEnergy>();
        case VOIDNESS:
            return std::make_shared<MateElementVoidness>();
        case VISION:
            return std::make_shared<MateElementVision>();
        case WINDY:
            return std::make_shared<MateElementWindy>();
        case EARTH:
            return std::make_shared<MateElementEarth>();
        default:
            return nullptr;
    }
}

// --- When

bool MateElementBase::InitializeElem(eMateElemType elemType, GhostEntity& ghostEntity) {
    _ghostEntity = ghostEntity;
    auto* row = SpecDataController::Instance()->GetMateElementSpecDataByType(int(elemType));
    // Without a row the type, condition and target keep their former values, so the caller has to
    // heed the false.
    if (!row) {
        LogError("Mate Elem Type: {} has no row", NameOf(elemType));
        return false;
    }

    _spec = *row;
    _elemType = elemType;
    _elemCondition = row->ConditionType();
    _elemTarget = row->TargetType();
    LogInfo("Mate Elem Type: {}", NameOf(elemType));

    if (_elemCondition == eMateElemCondition::NOT_DAMAGED_SEC) UpdateNotDamagedSec();
    if (_elemCondition == eMateElemCondition::COOLTIME) ghostEntity.ActElementByCoolTime(_spec.condition_value);
    return true;
}

// It acts on the attack after so many.
void MateElementBase::UpdateNormalAttack() {
    // With condition_value 3 the first three attacks only count, and the fourth acts and sets the
    // count back to 0; with 0 each attack acts.
    if (++_attackCount <= ToWhole<int>(_spec.condition_value)) return;
    _attackCount = 0;
    ActElement();
}

void MateElementBase::UpdateNotDamagedSec() {
    _ghostEntity->ActElementByNotDamagedSec(_spec.condition_value, float(_spec.value_4));
}

// --- On whom, or where

void MateElementBase::ActElement() {
    using enum eMateElemTarget;
    switch (_elemTarget) {
        case RANDOM_TARGET:
        case RANDOM_DIRECTION:
        case MOST_HP_TARGET:
            // An empty choice ends here, so a kind may take the front of its list without asking.
            if (auto chosen = _elemTarget == MOST_HP_TARGET ? PickByHp() : PickAtRandom(); !chosen.empty())
                UseAbility(chosen);
            return;
        case AROUND_PLAYER:
            return UseAbility(Hero().GetCenterPos(), float(_spec.target_value));
        case RANDOM_RANGE:
            // Here target_value is how far the point may stray, so the size comes from value_4;
            // around the player target_value is itself the size.
            return UseAbility(GetRandomPosAroundTarget(_ghostEntity->GetNode().WorldPosition()), float(_spec.value_4));
        case RANDOM_TARGET_RANGE:
            if (auto chosen = PickAtRandom(); !chosen.empty())
                UseAbility(GetRandomPosAroundTarget(chosen.front()->GetPosition()), float(_spec.value_4));
            return;
        case None:
            return;
    }
}

ORVEntity::Team MateElementBase::PickAtRandom() const {
    auto units = ORVEntity::Instance();
    ORVEntity::Team chosen;
    // Each draw leaves out those already chosen. A draw that brings nobody alive is spent all the
    // same, so the loop ends after at most as many draws as there are enemies, and the result may
    // be shorter than target_value.
    for (size_t draw = 0; draw < units->_enemyTeamList.size() && std::ssize(chosen) < _spec.target_value; ++draw) {
        Entity* enemy = units->GetTarget(Hero(), {.type = eTargetFindType::Radnom, .exceptEntity = chosen});
        if (IsLive(enemy)) chosen.push_back(enemy);
    }
    return chosen;
}

ORVEntity::Team MateElementBase::PickByHp() const {
    ORVEntity::Team chosen;
    std::ranges::copy_if(ORVEntity::Instance()->_enemyTeamList, std::back_inserter(chosen), IsLive);
    std::ranges::stable_sort(chosen, std::greater(), [](const Lease<Entity>& enemy) { return enemy->GetHp(); });
    // With 2 alive and a target_value of 3 both remain; a negative value gives an empty list
    // instead of a huge size.
    chosen.resize(std::min(chosen.size(), size_t(std::max(_spec.target_value, 0))));
    return chosen;
}

// A point of a ball's skin, seen from above.
Vec2 MateElementBase::GetRandomPosAroundTarget(Vec2 target) const {
    Random& random = GameLoop::Get().random;
    float height = random.Range(-1.f, 1.f);
    float radius = random.Range(0.f, float(_spec.target_value));
    // A height of .6 gives a factor of .8, so a radius of 5 puts the point 4 away. As height stays
    // within -1 and 1, the root is never taken of a negative number.
    return target + random.Direction() * (std::sqrt(1 - height * height) * radius);
}

// --- What the kinds strike with

HitInfo MateElementBase::GetGhostHitInfo(int percent) const {
    return _ghostEntity->MateHit(percent, Color::Hex(0xFFE69E));
}

float MateElementBase::AngleTo(const Entity& enemy) const {
    return Utils::GetZangleFromTwoPosition(_ghostEntity->SpritePosition(), enemy.GetCenterPos());
}

// The type sets apart elements that pass the same firstNumber, and a value_3 of 30 becomes -30.
Buff MateElementBase::Slow(eCCType kind, int firstNumber) const {
    return {._rNo = firstNumber + int(_elemType),
            ._ccType = kind,
            ._duration = float(_spec.value_2),
            ._value1 = -float(_spec.value_3),
            ._maxCnt = 1};
}

RoleArrowEmissive& MateElementBase::CreateEmissive(const std::string& emissiveName, float disableAfter) const {
    Node& shot = CreateFx(emissiveName, GhostEntity::Scattered(_ghostEntity->SpritePosition()), disableAfter);
    return *Ref(shot.Find<RoleArrowEmissive>());
}

void MateElementBase::AddContact(RoleArrowEmissive& shot, std::function<void(Entity&)> action) {
    // The handler in place at this moment is copied into the new one, so the shot has to be set up
    // before AddContact is called.
    auto& contact = shot._atkColl->OnTriggerEnter;
    contact = [strike = contact, action = std::move(action), flight = Lease<RoleArrowEmissive>(shot)](Entity& unit) {
        if (!flight) return;

        // The strike may remove the unit, and the lease tells so afterwards.
        Lease<Entity> struck = unit;
        strike(unit);
        if (IsLive(struck)) action(unit);
    };
}

ColliderAttackController& MateElementBase::CreateCollider(Vec2 pos, HitInfo hitInfo, AreaAttack attack) {
    // Taken out before hitInfo is moved from.
    Entity& hero = *hitInfo._entity;
    Ref area = ColliderAttackController::CreateCollider(hero, std::move(hitInfo), std::move(attack));
    area->GetNode().SetWorldPosition(pos);
    return *area;
}

Node& MateElementBase::CreateFx(const std::string& fxName, Vec2 pos, float disableAfter) {
    Node& effect = EffectController::CreateFx(fxName, nullptr, disableAfter);
    effect.SetWorldPosition(pos);
    return effect;
}
}
