// The skill scheduler of a boss: counts each skill's cooldown down and casts it, one at a time. It stands in the
// boss's prefab:
//
//   <AbilityEntityBoss>
//     <AbilityDataBoss name="_bossAbilityList" _bossAbilityType="Nova" _startCoolTime="5" _coolTimeMax="14"/>
//   </AbilityEntityBoss>
//
// What it casts comes from the object pool, warns before it hurts, and goes back by itself.
#pragma once
#include "ability_data_boss.h"
#include "battle/entity.h"

namespace Orvane {

class AbilityEntityBoss : public Component {
public:
    void SetUpdateAbilityLock(bool value) { _updateAbilityLock = value; }  // no cooldown runs
    void AddCoolTime(float time);                                          // to all that have less than that left
    void UseAbility(AbilityDataBoss& row, bool addCoolTime);               // begins its cooldown anew
    std::string GetName() const;                                           // how the prefabs of its own skills begin

    std::vector<Ref<AbilityDataBoss>> _bossAbilityList;
    FIELDS(_bossAbilityList)

protected:
    void OnCreated() override;
    void OnEnabled() override { StartCoolTimeSetting(); }

private:
    void OnFrame() override;
    void StartCoolTimeSetting();
    void UpdateAbility(AbilityDataBoss& row);

    // False: not now.
    bool Summon(const AbilityDataBoss& row);
    bool Thorn(const AbilityDataBoss& row);
    bool Thorn3(const AbilityDataBoss& row);
    bool Nova();
    bool FireWall();

    bool IsTargetWithin(float range) const;
    void StandForSpikes(float warningSeconds);
    void RaiseSpikes(int variant, Vec2 place, float warningSeconds);
    void Release();
    void ThrowBall(const Rect& aroundTarget);
    void ShowCast();
    HitInfo BurningHit() const;
    std::string PrefabOf(const std::string& suffix, const std::string& common) const;

    void Later(float seconds, std::function<void()> step);  // not once the boss has left the field
    Routine Wait(float seconds, std::function<void()> step);

    Ref<Entity> _entity;
    bool _updateAbilityLock = false;
    int _thornCnt = 0;  // its two kinds of spikes take turns, also from one life to the next
};
}
