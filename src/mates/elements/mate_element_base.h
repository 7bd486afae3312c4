// The element of a mate of the top grade. Its row says when it acts, and on whom or where; its kind says how.
// A refresh replaces it at any time, so what comes later keeps values, never the element.
#pragma once
#include "battle/collider_attack_controller.h"
#include "battle/orv_entity.h"
#include "battle/role_arrow_emissive.h"
#include "mates/ghost_entity.h"

namespace Orvane {

class MateElementBase {
public:
    static std::shared_ptr<MateElementBase> Create(eMateElemType elemType);  // null for None
    virtual ~MateElementBase() = default;

    bool InitializeElem(eMateElemType elemType, GhostEntity& ghostEntity);  // false: the table has no row for it
    eMateElemType ElemType() const { return _elemType; }
    eMateElemCondition ElemCondition() const { return _elemCondition; }

    void ActElement();
    virtual bool IsBusy() const { return false; }  // its rest begins only after that
    void UpdateNormalAttack();
    void UpdateNotDamagedSec();

protected:
    // A kind has one of the two, and its row a target rule that fits.
    virtual void UseAbility(Vec2 /*pos*/, float /*size*/) {}
    virtual void UseAbility(const ORVEntity::Team& /*enemyList*/) {}

    static bool IsLive(const Lease<Entity>& unit) { return unit && !unit->IsDeath(); }
    RoleEntity& Hero() const { return *_ghostEntity->_entity; }
    HitInfo GetGhostHitInfo(int percent) const;
    float AngleTo(const Entity& enemy) const;
    Buff Slow(eCCType kind, int firstNumber) const;  // for value_2 seconds, by value_3 percent

    RoleArrowEmissive& CreateEmissive(const std::string& emissiveName, float disableAfter) const;
    static void AddContact(RoleArrowEmissive& shot, std::function<void(Entity&)> action);  // after its own strike
    static ColliderAttackController& CreateCollider(Vec2 pos, HitInfo hitInfo, AreaAttack attack);
    static Node& CreateFx(const std::string& fxName, Vec2 pos, float disableAfter = 3);
    static float GroundScale(float size) { return size / 3; }  // effects on the ground are drawn for that radius

    Ref<GhostEntity> _ghostEntity;
    MateElementSpecData _spec;

private:
    ORVEntity::Team PickAtRandom() const;
    ORVEntity::Team PickByHp() const;
    Vec2 GetRandomPosAroundTarget(Vec2 target) const;

    eMateElemType _elemType{};
    eMateElemCondition _elemCondition = eMateElemCondition::None;
    eMateElemTarget _elemTarget = eMateElemTarget::None;
    int _attackCount = 0;
};
}
