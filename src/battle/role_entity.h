// The hero: walks to the nearest enemy or where the player steers (role_entity.cpp), strikes with the weapon in hand
// (role_attacks.cpp), and takes up the class, figure and costume of what he has equipped (role_weapons.cpp).
//
// He has no class until the first RefreshWeaponEq, which every stage calls at its start.
#pragma once
#include "core/weapon_class.h"
#include "engine/time/time_scale.h"
#include "engine/ui/effect_view.h"
#include "engine/ui/trail_view.h"
#include "entity.h"

namespace Orvane {

class SolidBody;

class RoleEntity : public Entity {
public:
    const Stat& GetStat() const override;
    float GetHpSpd() const override;
    bool IsJoystickMove() const;  // the player steers

    void ResetEntity() override;
    void EntityUpdate() override;
    using Entity::BeHit;
    bool BeHit(HitInfo& hit) override;
    void Death(bool force) override;

    void RefreshWeaponEq();  // takes the class of the weapon in hand; throws "Weapon null" without any
    void RefreshWeaponType(eWeaponClass weaponType);
    void RefreshSkinForce() { RefreshWeaponType(_weaponType); }  // after a change of costume or VIP level
    void SetActiveTrail(bool active) override;                   // behind his weapon

    eWeaponClass _weaponType = eWeaponClass::None;
    Ref<SolidBody> _solidBody;  // the boss beside whom his figure stays
    Event<> OnRefreshWeaponEquipInfo;
    Event<> OnRefreshWeaponType;  // or his costume, or the VIP level
    Event<> OnWeaponChanged;      // by the swap

    Ref<Node> _smokeTrail;             // what lies at his feet: dust, and the fields of mates
    std::vector<Ref<Node>> _mateSlot;  // where his mates stand
    Ref<Node> _goMateFx3, _goMateFx13, _goMateCriFx, _goMateAttackSpdFx, _goMateHpUpFx;  // mates switch these on

protected:
    void OnCreated() override;
    void OnDisabled() override;
    void OnLateFrame() override;

    void UpdateTarget() override;
    void UpdateMove() override;
    void Attack() override;
    void OnAttackColliderTriggerEnter(Entity&) override { UpdateAttackColliderTarget(); }
    void OnAttackColliderTriggerExit(Entity&) override { UpdateAttackColliderTarget(); }

private:
    void UpdateAttackColliderTarget() { _atkCollTarget = GetTargetAttackCollider(); }
    void Steer();
    void Walk(Vec2 place);
    void SlowTime();

    void StartAttack();
    void PushMasteryBuffs();
    HitInfo RollBaseAttack();
    void AttackByGreatsword(HitInfo hit, float angle);
    void RedSlash(HitInfo hit, float angle, bool toTheLeft);
    void AttackByDagger(HitInfo hit, float angle);
    void ProcessAttackByBow(HitInfo hit, float angle);
    void AttackByStaff(HitInfo hit);
    Node& ShowAtCenter(const std::string& effect, float angle, Node* parent = nullptr);

    Task<> OnEquipInfoChanged();
    void SetRoleSkeleton(eWeaponClass weaponClass);
    void RefreshSkin();
    void SetReach(float reach);

    Vec2 LungeAt(const Entity& target) const;
    void ShowLunge();
    void ShowStepDust();
    void FollowWeaponTip();

    Lease<Entity> _atkCollTarget;  // the nearest within his reach
    int _doubleAttackCnt = 0;      // attacks still to come at triple speed
    int _skinAbility60AttackCount = 0;
    TimeScale::Hold _steering, _dying;
    Tween _slowMotion;
    Vec2 _lunge, _shownLunge;  // from his place to where his blade meets its target; only the figure goes there
    bool _raisesDust = false;

    Ref<Node> _skeletonRoot;  // the shadows around a rogue
    Ref<Node> _weaponTip;
    std::vector<Ref<TrailView>> _goTrail;  // by class, from the greatsword on
    Ref<EffectView> _stepDust;
    FIELDS_OF(Entity, _smokeTrail, _mateSlot, _goMateFx3, _goMateFx13, _goMateCriFx, _goMateAttackSpdFx, _goMateHpUpFx,
              _skeletonRoot, _weaponTip, _goTrail, _stepDust)
};
}
