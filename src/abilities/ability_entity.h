// The hero's abilities: whether one may be used, what it does, and how long it cools down. It stands on the hero's
// node.
//
//   press → AbilityCheck → (the player aims) → release → OnAbility → the ability's handler → UseAbility
//
// A cast begins inside OnAbility and goes on by itself. Each of its blows reads runes, costumes and card twins at the
// moment when it is struck. Each ability is written in the file that stands above its operations, and entered there
// (ability_kind.h). ability_entity.cpp has the checks, the cooldowns, and what all casts share.
#pragma once
#include <array>

#include "ability_aim.h"
#include "battle/hit_info.h"
#include "core/extend_behaviour.h"

namespace Orvane {

class AbilityModel;

struct CoolTime {
    float left, full;  // seconds; with none left, or less, it is ready
};

class AbilityEntity : public ExtendBehaviour {
public:
    static constexpr float WholeCoolTime = -1;
    static AbilityEntity* OfHero();  // null where there is no hero

    // Casting
    eAbilityReturnType AbilityCheck(eAbilityType abilityType, bool isAuto) const;
    eAbilityReturnType OnAbility(eInputType inputType, const AbilityAim& aim);  // Cancel: nobody is in reach
    void UseAbility(eAbilityType abilityType);       // after every cast: sounds, cooldown, mastery, count
    Event<> OnEventUseAbility;                       // after each use that was counted for the missions
    static std::string UseCountKey(int abilityId);   // of that count in the file store
    bool IsTargetNear(const AbilityAim& aim) const;  // enough for it, where no stick points

    // Whether the stick points from `least` to `most` degrees away from a direction, to either side.
    static bool CheckDirection(Vec2 direction, float least, float most, Vec2 stick);

    // Cooldowns
    CoolTime GetCoolTime(eAbilityType abilityType) const;
    void CoolTimeFillMax(eAbilityType abilityType);
    void ResetCoolTime(eAbilityType abilityType, float cool);  // takes so many seconds off
    void AllAbilityCoolTimeReset();                            // what casts have left vanishes
    static bool IsAllCoolTimeInProgress();                     // of the hero's class
    void RemoveAbilityObj(const AbilityModel& abilityModel);

    // What relics cast when the weapon is swapped
    void RelicsAbilityBring();
    void RelicsAbilityAroundStun();

    // For the casts of all classes
    struct Bearing {
        Vec2 direction;  // of length 1
        float distance;
    };
    std::optional<Bearing> TargetInReach(const AbilityAim& aim) const;
    Entity* LivingTarget() const;
    std::optional<Vec2> AimedPlace(const AbilityAim& aim) const;  // of what is put down; none: his target is too far
    Vec2 AimedAnywhere(const AbilityAim& aim) const;              // of what finds its target by itself
    Vec2 ShotAt(const AbilityAim& aim) const;                     // of what flies straight
    void Later(float seconds, std::function<void()> step);        // of the battle's time, unless he has flown off
    void LockHero(int direction);                                 // he faces that way, and does nothing of his own
    void UnlockHero();
    int SideOf(Vec2 place) const;  // -1: to his left
    void Swing(float speed = 1.5f);
    struct Pose {
        float speed, seconds;  // of his swing; for which he is locked
        bool hasTrail = false;
    };
    void StrikePose(int direction, Pose pose);
    void Dash(Vec2 endPos, std::function<void()> onArrival);  // which comes at once when he cannot be moved
    void HealHero(float share);

    // The abilities: the handler of each (Cancel: nothing was cast), its cast, and the later steps of that. A cast that
    // is called without its handler is free: no cooldown begins.

    // warrior/gust_dash.cpp
    eAbilityReturnType OnWarriorAbility1(eInputType inputType, const AbilityAim& aim);
    void WarriorAbility1(Vec2 endPos, HitInfo sendHitInfo);
    void ProcessWarriorAbility1Hit(const HitInfo& hitInfo, int direction);

    // warrior/windmill.cpp
    struct Whirl;
    eAbilityReturnType OnWarriorAbility2(eInputType inputType, const AbilityAim& aim);
    void WarriorAbility2(Vec2 direction, int atkCnt);
    void ProcessWarriorAbility2Hit(const Whirl& whirl, int idx);

    // warrior/sky_drop.cpp
    eAbilityReturnType OnWarriorAbility3(eInputType inputType, const AbilityAim& aim);
    void WarriorAbility3(Vec2 endPos);
    void ProcessWarriorAbility3Hit(int direction, HitInfo hitInfo);

    // warrior/sword_flock.cpp
    eAbilityReturnType OnWarriorAbility4(eInputType inputType, const AbilityAim& aim);
    void WarriorAbility4();
    void PrepareWarriorAbility4();            // the swords
    void ProcessWarriorAbility4Hit(int idx);  // a giant sword of the twin
    void ProcessWarriorAbility4Collider();

    // warrior/greatsword.cpp, for all four
    void WarriorCastingAction(const std::string& fxName, int direction, Vec2 pos);
    Node& ShowWarriorEffectByName(const std::string& fxName, int direction, std::optional<Vec2> pos = {});

    // archer/swallow_flight.cpp
    struct Volley {
        Vec2 endPos;
        bool isAuto = false;
        std::optional<float> cntDecrease;  // share of the usual arrows
        std::optional<int> forceCnt;       // exactly so many
    };
    eAbilityReturnType OnArcherAbility1(eInputType inputType, const AbilityAim& aim);
    void ArcherAbility1(Volley volley);
    void ProcessArcherAbility1Hit(bool isSpear);                                 // an arrow of the twin
    void ProcessArcherAbility1Hit2(bool isSpear, const std::string& arrowName);  // one of his own
    void GuidShotCallBack();                                                     // a guided arrow has hit

    // archer/woodpecker.cpp
    eAbilityReturnType OnArcherAbility2(eInputType inputType, const AbilityAim& aim);
    void ArcherAbility2(Vec2 endPos, std::optional<float> cntDecrease = {});
    void ProcessArcherAbility2Hit(Vec2 endPos, std::optional<float> cntDecrease, float rotate);  // a peck of the twin
    void ProcessArcherAbility2Hit2(float rotate, int idx);                                       // an arrow

    // archer/falcon_shot.cpp
    eAbilityReturnType OnArcherAbility3(eInputType inputType, const AbilityAim& aim);
    void ArcherAbility3(Vec2 endPos, float charge);

    // archer/hornet_nest.cpp
    eAbilityReturnType OnArcherAbility4(eInputType inputType, const AbilityAim& aim);
    void ArcherAbility4(Vec2 endPos);
    void ProcessArcherAbility4Hit(const HitInfo& hitInfo, float attackDelay);  // a swarm of the twin

    // rogue/nettle_dash.cpp
    eAbilityReturnType OnRogueAbility1(eInputType inputType, const AbilityAim& aim);
    void RogueAbility1(Vec2 endPos, HitInfo sendHitInfo);

    // rogue/thorn_toss.cpp
    eAbilityReturnType OnRogueAbility2(eInputType inputType, const AbilityAim& aim);
    void RogueAbility2(Vec2 direction, int atkCnt);
    void ProcessRogueAbility2Hit(const HitInfo& hitInfo, float rotateValue);  // a spear

    // rogue/stink_bomb.cpp
    eAbilityReturnType OnRogueAbility3(eInputType inputType, const AbilityAim& aim);
    void RogueAbility3(Vec2 endPos);

    // rogue/nightshade.cpp
    eAbilityReturnType OnRogueAbility4(eInputType inputType, const AbilityAim& aim);
    void RogueAbility4(Vec2 endPos);
    void ProcessRogueAbility4Hit(Vec2 endPos);                           // the bud of the twin
    void ProcessRogueAbility4Hit2(Vec2 endPos, const HitInfo& hitInfo);  // its bloom

    // wizard/cheeky_sparks.cpp
    eAbilityReturnType OnStaffAbility1(eInputType inputType, const AbilityAim& aim);
    void StaffAbility1(Vec2 endPos);
    void ProcessStaffAbility1Hit();   // a cold spark
    void ProcessStaffAbility1Hit2();  // a hot one

    // wizard/thundercloud.cpp
    eAbilityReturnType OnStaffAbility2(eInputType inputType, const AbilityAim& aim);
    void StaffAbility2(Vec2 endPos);

    // wizard/falling_star.cpp
    struct MeteorOptions {
        bool force = false;           // no second one follows it
        bool notRaninMeteor = false;  // it leaves no burning ground
    };
    eAbilityReturnType OnStaffAbility3(eInputType inputType, const AbilityAim& aim);
    void StaffAbility3(Vec2 endPos, MeteorOptions options);
    void ProcessStaffAbility3Hit(Vec2 endPos);  // the second one

    // wizard/cold_snap.cpp
    eAbilityReturnType OnStaffAbility4(eInputType inputType, const AbilityAim& aim);
    void StaffAbility4(Vec2 endPos);

protected:
    void OnMade() override;

private:
    static constexpr size_t TypeCount = size_t(eAbilityType::Card_NovaFreeze) + 1;

    void OnFrame() override;
    void PlayUseSounds(eAbilityType abilityType) const;
    void RollMastery(eAbilityType abilityType);

    Ref<Entity> _entity;
    std::array<float, TypeCount> _coolTimeList{};
    std::vector<Lease<AbilityModel>> _abilityObjList;
    Color _rareAbilityColor = White;  // of the numbers of the great abilities
    FIELDS(_rareAbilityColor)
};
}
