// A flying sword of the warrior's Sword Flock. It comes down to its slot in a fan above him, then hunts by itself:
// it steers round, dashes through its enemy, and steers round again. When its time is over it flies away.
#pragma once
#include "abilities/ability_model.h"
#include "battle/entity.h"
#include "engine/ui/sprite.h"
#include "engine/ui/trail_view.h"

namespace Orvane {

enum class eAbility4State { Idle, Target };  // at its slot, where it hurts nobody; hunting

class Ability4 : public AbilityModel {
public:
    static constexpr int SlotCount = 9;

    void Init(Entity& entity, HitInfo hitInfo);  // switches it on
    void RemoveObject() override;
    void SetState(eAbility4State abilityState);
    void StartTargetAttack();

    int idx = 0;  // its slot

protected:
    void OnEnabled() override;

private:
    void OnFrame() override;
    void ShowWornWeapon();
    void FlyIn();
    void TurnUpright(float seconds);
    void RandomMove();
    void ResetMove(std::optional<float> seconds = {});  // none: at the pace of its wandering
    void ClearTween();

    bool HasTarget() const { return _target && _target->IsActive(); }
    void UpdateTargetAttack();
    void UpdateHomingMove(float delta);
    void Steer(float delta);
    void Lunge(float delta);
    float AngleToTarget() const;
    void Fly(float way);
    void OnEnter(Entity& entity);

    void Leave();
    Routine HideOnEnterDungeon();

    Ref<Entity> _entity;
    HitInfo _hitInfo;
    Lease<Entity> _target;
    eAbility4State state = eAbility4State::Idle;
    float _maxLifeTime = 0, targetDuration = 0;  // seconds that it has, and that it has had
    bool _isLeaving = false;
    float targetDelay = 0, targetDelay2 = 0;  // seconds of this round that it has steered, and dashed
    float targetDelay3 = 0;                   // how long it steers in this round
    Tween _wandering, _turning, _nextSearch;

    float targetSpeed = 9;          // world units a second
    float targetRotateAngle = 550;  // degrees a second
    float rotateDelay = .5f;        // seconds between two looks for an enemy
    Ref<TrailView> trail;
    Ref<AttackCollider> _atkColl;
    Ref<Sprite> sprWeapon;
    std::vector<std::string> sprWeaponList;  // by the number of the look that the hero's own sword has
    FIELDS(targetSpeed, targetRotateAngle, rotateDelay, trail, _atkColl, sprWeapon, sprWeaponList)
};
}
