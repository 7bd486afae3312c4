// The base of every unit that fights: hero, enemies, mates, the dungeon's stone. It has health, stats and a status
// holder (entity.cpp), builds hits and takes them (entity_hits.cpp), and acts through its animations
// (entity_looks.cpp). ORVEntity steps it.
//
// Nothing here waits: when BeHit returns, the target has taken the hit, and died of it if it had to.
// Enemies are used again, so whoever keeps a unit keeps a Lease.
#pragma once
#include <deque>
#include <map>

#include "attack_collider.h"
#include "core/extend_behaviour.h"
#include "engine/time/tween.h"
#include "engine/ui/puppet_view.h"
#include "health_point_bar.h"
#include "hit_collider.h"
#include "hit_info.h"
#include "stats/fx_entity.h"
#include "stats/stat.h"
#include "unit_types.h"

namespace Orvane {

class DialogBox;

enum class Blow { Other, BaseAttack, Mate };  // what a hit is built for; Other are abilities, and all that enemies do

struct AnimationOptions {
    bool loop = true;
    float timeScale = 1;
    bool force = false;  // from its start, also when it plays already
};

// How a prefab gives a unit's stats: _stats="attack_speed 50 move_speed 2.4". Those that it does not name stay.
void ParseField(const std::string& text, Stat& stats);

Sorting SortingAt(Vec2 feet);  // of whatever stands on the ground there

class Entity : public ExtendBehaviour {
public:
    bool IsHero() const { return _unitType == eUnitType::Role; }
    bool IsBoss() const { return _unitType == eUnitType::Boss; }
    bool IsMonster() const { return _unitType == eUnitType::None; }
    bool IsEnemy() const { return _teamType == eTeamType::EntityEnemy; }
    bool Has(eCCType status) const { return _ccEntity->GetCnt(status) != 0; }

    // Stats, with all that its status and the player's relics add
    virtual const Stat& GetStat() const { return _stats; }
    int64_t GetMaxHp() const;
    int64_t GetHp() const { return _hp; }
    float GetHpPer() const { return float(_hp) / float(GetMaxHp()); }
    virtual bool IsDeath() const { return _hp < 1; }
    virtual int64_t GetDamage() const;
    int64_t GetDefense() const;
    virtual float GetHpSpd() const;  // health a second
    float GetAttackSpeed() const;    // attacks a second
    float GetMoveSpeed() const;      // world units a second

    // Places in the world. Units lie directly on the field, so their node's position is that.
    Vec2 GetPosition() const { return GetNode().Position(); }
    Vec2 GetCenterPos() const { return (_hitColl ? _hitColl->GetNode() : GetNode()).WorldPosition(); }
    Vec2 GetHpPosition() const { return _hpBar->GetNode().WorldPosition(); }
    bool IsContainsEntity(const Entity& other) const { return _atkColl->IsContainsEntity(other); }
    Entity* GetTargetAttackCollider() const { return _atkColl->GetNearTarget(*this); }

    // Life
    virtual void ResetEntity();
    virtual void EntityUpdate();  // one fixed step
    void Heal(int64_t heal, const std::string& fxName = "");
    virtual void Death(bool force);
    void ForceDeath();
    void CallBackDeath(std::function<void(Entity&)> handler);  // heard until the unit is next switched off

    // A dash, a pull or a knock-back. False: another one runs, and the callback is dropped.
    bool ForceMove(Vec2 endPos, float moveSpeed, float moveEndTime, std::function<void()> callBack = {});
    void ForceMoveEnd();
    void LetGo();  // it moves and attacks again, unless death, a stun or a talk still holds it

    // Hits
    HitInfo GetHitInfo(Blow blow = Blow::Other);
    float GetCriticalPer(bool isBaseAttack) const;      // percent
    float GetCriticalDamage(const HitInfo& hit) const;  // factor
    virtual bool BeHit(HitInfo& hit);                   // true: this hit killed it
    bool BeHit(HitInfo&& hit) { return BeHit(hit); }

    // Looks
    void SetAnimation(eState state, AnimationOptions options = {});
    void SetSkeletonColor(Color color);
    void SkeletonFadeOut(float duration);
    void SetDirection(int direction);  // 1 is to the right, -1 to the left
    int GetDirection() const;
    void UpdateTargetLook(Vec2 position);
    virtual void UpdateTargetLook();  // at its target
    void RefreshOrder();
    virtual void RefreshHealthPointBar();
    virtual void SetActiveTrail(bool /*active*/) {}

    // Speech bubbles come one after the other; `overwrite` drops those before it.
    // Both by the text's key, as a line may wait until another language is spoken.
    void Speech(std::string key, float duration, float scale, bool overwrite);
    void Shout(std::string key, float duration);  // in letters without a bubble, in place of what it says
    bool IsSpeeching() const;
    const DialogBox* Words() const;  // the bubble of what it says; none while it only calls out an ability

    eTeamType _teamType = eTeamType::EntityEnemy;
    eUnitType _unitType = eUnitType::None;
    Stat _stats;  // the spawner writes health and attack before it switches the unit on
    int64_t _hp = 1000;
    Lease<Entity> _target;
    eState _state = eState::None;

    bool _updateLock = false;    // it neither moves nor attacks
    bool _moveLock = false;      // it only attacks
    bool animationLock = false;  // it holds its pose, but for death
    bool updateDirectionLock = false;
    bool _ccProtected = false;                 // no knock-back, freeze or stun
    bool _protected = false;                   // no hit at all
    float _protectPer = 0;                     // share of each hit that is taken off the hero
    std::shared_ptr<HitInfo> _reflectHitInfo;  // goes back at whoever hits it
    std::map<std::string, float> _slowDic;     // taken off its speed, by cause
    float _baseAttackSpeed = 0;                // of the hero's weapon class
    float _mateMaxHpBuff = 0;                  // share
    Event<Entity&> CallBackBeHit;              // after each hit that did damage

    Optional<PuppetView> _skeleton;
    Ref<AttackCollider> _atkColl;  // its reach
    Optional<HitCollider> _hitColl;
    Ref<HealthPointBar> _hpBar;
    Ref<FXEntity> _ccEntity;
    Ref<Node> _goShadow, _tsDamageTxtPos;
    Optional<Node> fxMove;
    FIELDS(_teamType, _unitType, _stats, _ccProtected, _skeleton, _atkColl, _hitColl, _hpBar, _ccEntity, _goShadow,
           _tsDamageTxtPos, fxMove)

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    virtual void Attack() {}  // at the moment when its animation lands the blow
    virtual void UpdateTarget() {}
    virtual void UpdateMove() { RefreshOrder(); }
    virtual void OnAttackColliderTriggerEnter(Entity&) {}
    virtual void OnAttackColliderTriggerExit(Entity&) {}
    virtual void BeHitEffect();  // the white flash

    void MoveTowards(Vec2 place, float way);  // never past it, and never off the field
    bool RoleDodge() const;
    void RollCritical(HitInfo& hit) const;
    void BeHitTextDamage(const HitInfo& hit);  // spark, sound and number
    void EndShout();                           // also of one that waits for its turn

private:
    Routine ManagerLoadWait();
    void UpdateForceMove();
    void UpdateHpSpd();
    void AddHeroBonuses(HitInfo& hit) const;

    // The steps of BeHit
    void ShapeDamage(HitInfo& hit);
    bool TakeDamage(HitInfo& hit);
    void RuneDamageSetting(HitInfo& hit) const;
    void KnockBack(const HitInfo& hit);
    void BeHitHpDrain(const HitInfo& hit);
    void BeHitPoisonInfo(HitInfo& hit) const;
    void BeHitAreaSynergy(HitInfo& hit) const;
    void ShowTextDamage(const HitInfo& hit);
    bool PoisonBoom(const HitInfo& hit);
    void BeHitCCData(const std::vector<CCData>& statuses);

    void SkeletonAddEvent();
    void Play(eState state, bool loop);
    void EndAnimation(std::string_view animation);

    struct Line {
        std::string key;
        float seconds, scale;
        std::string look;  // prefab of a DialogBox
    };
    void Say(Line line);
    Routine ShowSpeech();
    void EndSpeeches();

    struct ForcedMove {
        Vec2 end;
        float speed, secondsLeft;
        std::function<void()> callBack;
    };
    std::optional<ForcedMove> _forceMove;
    size_t _numberPlace = 0;   // of the next damage number, in the fan above it
    float _hpSpdHealTime = 0;  // seconds towards the next tenth
    int _tenths = 0;           // since the last regeneration
    float _regained = 0;       // health that has not come yet
    Event<Entity&> _onDeath;
    Tween _flash, _fadeOut;
    std::deque<Line> speeches;
    Started _speaking;
    Lease<Node> lastSpeech;
};
}
