// An enemy: a monster or a boss that walks to the nearest of the hero's side and strikes what stands in its reach
// (entity_enemy.cpp), and how its death is seen (entity_enemy_death.cpp). What a kill pays is ORVGame::PayKill.
//
// Its kinds are the prefabs in assets/prefabs/enemies; those that attack in a way of their own have a class in
// enemies/.
#pragma once
#include "entity.h"

namespace Orvane {

class Emissive;

class EntityEnemy : public Entity {
public:
    static bool HaveBossesBegun();  // for this player
    int Id() const { return enemyId; }
    void SetStoneTarget(Entity& stone);  // it goes for that alone, until it dies
    void SetAttackEmissive(bool value) { _attackEmissive = value; }
    void UpdateAttackColliderTarget() { _atkCollTarget = GetTargetAttackCollider(); }

    void ResetEntity() override;
    void EntityUpdate() override;
    using Entity::BeHit;
    bool BeHit(HitInfo& hit) override;
    void Death(bool force) override;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

    void UpdateTarget() override;
    void UpdateMove() override;
    void Attack() override;
    void OnAttackColliderTriggerEnter(Entity&) override { UpdateAttackColliderTarget(); }
    void OnAttackColliderTriggerExit(Entity&) override { UpdateAttackColliderTarget(); }
    void BeHitEffect() override;

    bool CanAttack() const { return !_updateLock && _target; }
    // Turns to its target and sends that projectile there. Null: there is no such projectile.
    Emissive* Shoot(const std::string& emissiveName, const Node* muzzle);
    Vec2 PlaceOf(const Node* muzzle) const;  // on the side to which it looks; none: its own place

    bool _attackEmissive = false;  // it shoots instead of striking
    std::string _emissiveName;
    Optional<Node> _emissivePos;

private:
    Routine Enter();
    void Weaken();
    bool IsTargetInReach() const;

    void ShowDeath();
    void CreateDeathFx(const std::string& effect);
    Routine StopTime();

    Lease<Entity> _atkCollTarget;  // the nearest within its reach
    bool _isStoneTarget = false;
    Tween _fadeIn;

    int enemyId = 0;
    std::string attackSoundName, attackEmissiveHitSoundName;
    std::string _landingFx;    // where it comes down; none for what flies
    float _fallSeconds = .2f;  // of its puppet's "Spawn", until it touches the ground
    FIELDS_OF(Entity, _attackEmissive, _emissiveName, _emissivePos, enemyId, attackSoundName,
              attackEmissiveHitSoundName, _landingFx, _fallSeconds)
};
}
