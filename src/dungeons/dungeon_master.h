// The run controller of the master dungeon: a duel against the clock with the master of one weapon class, in the
// outfit, with the mates and the cards that the player keeps for that class. Its hazards are laid and cleared away in
// dungeon_master_hazards.cpp.
//
//   session._masterDungeonLevel = floor;
//   session._sellectedDungeonMasterTitleSpec = title;       // it names the class
//   co_await DungeonMaster::OnEnterDungeonMaster();
//   co_await ORVGame::Instance()->EnterStage(eStageType::Master);
//
// However the run ends, and also if it never begins, the player has his own presets again in the next other stage. He
// changes in the black before it.
#pragma once
#include <optional>

#include "dungeon.h"
#include "engine/time/task.h"
#include "engine/time/tween.h"

namespace Orvane {

class ArenaColumn;
class Entity;

class DungeonMaster : public Dungeon {
public:
    static Ref<DungeonMaster> Instance() { return _instance; }
    static Entity* BossEntity() { return _instance->_bossEntity.Get(); }  // null outside a run

    static Task<> OnEnterDungeonMaster();  // puts the presets of the class on
    static bool WearsClassPresets() { return _instance && _instance->_wearsClassPresets; }
    Task<> Init() override;
    void Stop() override;
    void OnClickExit();

    // Outside a run they lay nothing.
    static void SpawnFires();   // one pit
    static void SpawnColumn();  // on the first of the six places that is free
    static void SpawnCollapse(Entity& entity);
    static void SpawnTrapBear(Entity& entity);
    static void SpawnTornado();
    static void SpawnFieldMagnetic(Entity& entity, float duration);

    std::vector<Lease<ArenaColumn>> spawnedColumns;

protected:
    void OnCreated() override { _instance = this; }

private:
    void OnFrame() override;
    void SummonBoss(int weaponClass);
    void CallBackDeathEenemy();
    void RestorePresetsUnseen();
    Task<> RestorePresets();

    template <class Hazard> static Hazard* Lay(const std::string& prefab, Vec2 place);
    void ClearHazards();

    static inline Ref<DungeonMaster> _instance;
    Lease<Entity> _bossEntity;
    std::optional<float> _bossTimer;  // seconds used; none until the boss stands
    std::vector<Lease<Node>> _hazards;
    bool _wearsClassPresets = false;
    Tween _restoring;
    FIELDS_OF(Dungeon)
};
}
