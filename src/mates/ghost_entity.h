// A mate in battle: it floats at the hero's side, counts what its species waits for, and then acts (species/). At the
// top grade it also has an element (elements/). It is no unit: it has no health, and nobody aims at it.
//
// The stage controller keeps one of each species. It writes grade, element and slot, and then switches it on.
#pragma once
#include "battle/role_entity.h"
#include "data/tables/mate_rows.h"

namespace Orvane {

class MateElementBase;

class GhostEntity : public ExtendBehaviour {
public:
    // The table has a row for each of its first five grades, from 1. Throws for one that is missing.
    const MateAbilitySpecData& Row(int grade) const { return _spec.at(size_t(grade - 1)); }
    bool HasGrade(int grade) const { return _mateGrade >= grade; }
    int Bonus(int grade) const { return HasGrade(grade) ? Row(grade).n_value_1 : 0; }
    float AreaScale() const { return 1 + float(Bonus(3)) / 100; }

    Vec2 SpritePosition() const { return _tsSpr->WorldPosition(); }
    static Vec2 Scattered(Vec2 place);  // a little off, so that not all comes from one point
    HitInfo MateHit(int percent, Color fontColor) const;
    // It stays at its place on the field, and goes back at the latest when this mate is taken off.
    Node& CreateOwnFx(const std::string& name, Vec2 place);

    // The timers of its element. Each start ends the one before; while the mate is off, they run and do nothing.
    void ActElementByCoolTime(float coolTime);
    void ActElementByNotDamagedSec(float quietTime, float coolTime);

    int _mateId = 0, _mateGrade = 0, _elementType = 0;
    Ref<RoleEntity> _entity;  // the hero
    Ref<Node> _tsTarget;      // its slot at his side

    float cameraTrackingSpeed = .035f;  // share of the way to its slot that it goes in a frame
    Ref<Node> _tsSpr;                   // hovers and sways
    Ref<PuppetView> _figure;
    FIELDS(_mateId, cameraTrackingSpeed, _tsSpr, _figure)

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnStarted() override;
    void OnDisabled() override;
    void OnFrame() override;

    virtual void OnRefresh();
    virtual void OnAction();  // only while it is on. Here: the cue with which a species begins
    virtual void OnWaveEnd() { _actionCnt = 0; }

    bool IsInBattle() const { return _entity && _tsTarget; }
    int Percent() const { return Row(1).n_value_1 + Bonus(5); }
    int Tier() const { return HasGrade(5) ? 3 : HasGrade(3) ? 2 : 1; }
    Entity* Target() const { return _entity->_target.Get(); }  // the hero's
    void ShortenActionDelay() { _actionDelay = Row(1).condition_value - float(Bonus(3)); }
    void Gesture() { _figure->PlayOnce("Attack", "Idle"); }

    float _actionDelay = 0;  // what the count must reach

private:
    enum class Trigger { Time = 1, WaveStart, Abilities, Attacks, HitsTaken };  // `condition` of its first row
    bool WaitsFor(Trigger trigger) const;
    void Listen();
    void Count(Trigger trigger, float amount = 1);
    void OnWaveStart();

    void SpriteSetting();
    void DoRandomMove();
    void UpdateMove();
    void RefreshOrder();

    void SetElement();
    bool ElementWaitsFor(eMateElemCondition condition) const;
    void ActElement();
    void OnWaveStartForElem();
    void StopElementTimer();
    Routine RepeatElement(float firstWait, float coolTime);
    Routine ActElementAfterSpawning();

    std::vector<MateAbilitySpecData> _spec;
    float _actionCnt = 0;  // seconds, or events
    Lease<Node> _goGradeFx;
    std::shared_ptr<MateElementBase> element;
    Started _elementTimer;  // an element has one condition, so one timer at most
    std::vector<Subscription> _events;
};
}
