// The sequence player of a master: it plays the script of its level band in a loop, and can do all that a script asks.
// A master itself is only data, a subclass that stands in the prefab of an ordinary boss. The parts of this class:
//   dungeon_master_boss.cpp   the loop, and the poses    master_summons.cpp   bees, combs, goats, eggs and clones
//   master_charges.cpp        rush, leap and stomp       master_spells.cpp    barrier, field, storm and traps
//
// A pattern does not wait for its ability. All that is under way ends with the master's death, or with the run.
#pragma once
#include "ability_sequence.h"
#include "battle/entity.h"
#include "enemies/warning_mark.h"

namespace Orvane {

class ArenaColumn;

class DungeonMasterBoss : public ExtendBehaviour {
public:
    void OnStartBattle();  // once each time it is summoned
    void StopBattle();

    void AddPattern(const std::string& key, std::vector<AbilityPattern> patterns);  // throws for none, or a second time
    void ExecuteAbility(const AbilityPattern& pattern);                             // throws for too few parameters

    virtual std::string GetPrefabName() const = 0;
    static Vec2 ScatterAround(Vec2 place);  // where something that is summoned there appears

protected:
    using enum eEntityEnemyAbility;

    // Adds the sequences, and does what this master does at the start of a fight.
    virtual void InitializeAbilitySequence() = 0;
    virtual std::string GetTargetSequenceName() const = 0;
    virtual std::string GetDeathSound() const = 0;

    void AddPhases(std::string_view master, const std::array<std::vector<AbilityPattern>, 3>& byBand);
    static std::string PhaseOf(std::string_view master);  // the key of the band that is played
    static float GetInterval(std::string_view stem);      // seconds
    static float GetAmount(std::string_view stem);
    void SetAttackSpeed(std::string_view stem);

    void OnCreated() override { _entity = Find<Entity>(); }
    void OnDisabled() override;

    Ref<Entity> _entity;
    Optional<WarningMark> _rushLane;
    FIELDS(_rushLane)

private:
    // What is summoned: percentages of the master's own health and attack, by their options.
    struct Brood {
        const char *monster, *hpOption, *attackOption;
    };

    Routine PlaySequence();
    void OnEntityEnemyDead();

    enum class Pose { Once, Looped };
    void Hold(eState state, Pose pose = Pose::Once);  // until the next one, or Release
    void Release();
    bool Halt(const std::string& cause);  // false: it stands for that cause already

    bool WindUp();
    Routine ProcessRush(float delay);
    Routine MoveToDirection();
    ArenaColumn* ColumnInTheWay() const;
    void EndCharge();
    void OnRushSuccess();
    Routine OnRushFailed(Lease<ArenaColumn> pillar);
    Routine SummonPilar(float delay);
    void Land();
    Routine Stomp(float delay, int summonCount);
    HitInfo HeavyHit() const;

    static void SpawnFX(Vec2 pos);
    Entity& Summon(const Brood& brood, Vec2 offset = {});
    void SummonNormalBees(int summonCount);
    void SummonArcherBees(int summonCount);
    void SummonPoisonBees(int summonCount);
    void SummonCombs(int summonCount);
    void SummonGoats(int summonCount);
    Routine FlyWithEggs(int summonCount);
    Routine ProcessSummonEggs(float delay, int64_t hp, int64_t dmg);
    Routine SummonClones(int summonCount);
    void SetRandomPositionNearRole();

    void RaiseBarrier();
    void OnBarrierTimeExpired();
    bool BeginFieldCast();
    void EndFieldCast();
    Routine RaiseFieldMagnetic(float duration);
    Routine RaiseWindStorm(float duration);
    Routine SpawnTrapBear(int count);

    std::map<std::string, AbilitySequence> _abilitySequenceDic;
    std::vector<Lease<Entity>> clones;  // of the last trick
    Lease<Node> fxStun;
    Tween _flight;  // a leap, or the way across the field
};
}
