// The run controller of the master dungeon: a duel against the clock with the master of one weapon class, in the
// outfit, with the mates and the cards that the player keeps for that class.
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
#include "masters/master_arena.h"

namespace Orvane {

class Entity;

class DungeonMaster : public Dungeon {
public:
    static Ref<DungeonMaster> Instance() { return _instance; }
    static Entity* BossEntity() { return MasterArena::Instance()->master.Get(); }  // null outside a run

    static Task<> OnEnterDungeonMaster();  // puts the presets of the class on
    static bool WearsClassPresets() { return _instance && _instance->_wearsClassPresets; }
    Task<> Init() override;
    void Stop() override;
    void OnClickExit();

protected:
    void OnCreated() override { _instance = this; }

private:
    void OnFrame() override;
    void SummonBoss(int weaponClass);
    void CallBackDeathEenemy();
    void RestorePresetsUnseen();
    Task<> RestorePresets();

    static inline Ref<DungeonMaster> _instance;
    std::optional<float> _bossTimer;  // seconds used; none until the boss stands
    bool _wearsClassPresets = false;
    Tween _restoring;
    FIELDS_OF(Dungeon)
};
}
