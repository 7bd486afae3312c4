#include "dungeon_master.h"

#include "battle/orv_entity.h"
#include "class_presets.h"
#include "core/event_manager.h"
#include "core/main_controller.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/game_play_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "dungeon_formulas.h"
#include "effects/effect_controller.h"
#include "effects/fx_world_camera.h"
#include "enemies/monsters.h"
#include "engine/time/game_clock.h"
#include "masters/dungeon_master_boss.h"
#include "screens/master_panel.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"
#include "stage/screens/boss_clock.h"
#include "stage/screens/hud_keys.h"
#include "stats/role_stat_system.h"
#include "ui/game_ui_controller.h"
#include "ui/screens/bar_bottom.h"

namespace Orvane {
COMPONENT(DungeonMaster)

namespace {
constexpr int FirePits = 5, FirstColumns = 6, LastFloorWithColumns = 8;

struct PresetChoice {
    int equipment, mates, cards;
};

int MasterFloor() { return MainController::Instance()->session._masterDungeonLevel; }

int MasterClass() {
    const TitleSpecData* title = MainController::Instance()->session._sellectedDungeonMasterTitleSpec;
    if (!title) throw std::runtime_error("the master dungeon was entered without a title to fight for");
    return title->weapon_class;
}

uint64_t ReferenceStage(std::string_view what) {
    return uint64_t(SpecDataController::GetOptionValue(fmt::format("REF_{}_MASTER_STAGE_{}", what, MasterFloor())));
}

Task<> PutOn(PresetChoice presets) {
    auto player = PlayerDataController::Instance();
    GameController::Instance()->ClearInput();
    player->GetEquipmentInventory().EmptySlots();
    player->SetPreset(presets.equipment);
    player->SetMatePreset(presets.mates);
    player->SetMonsterCardPreset(presets.cards);
    co_await player->EquipCurrentPreset();

    RoleStatSystem& stats = MainController::Instance()->GetRoleStatSystem();
    stats.UpdateMonsterCardSystem();
    stats.OnUpdateDungeonStats();
    stats.UpdateCachedValue(/*isForceUpdate=*/true);
    OrvaneGameEventManager::SendEvent(MateEvent::RefreshMate, 0);
}
}

// --- The presets

Task<> DungeonMaster::OnEnterDungeonMaster() {
    int preset = ClassPresets::IdOf(eWeaponClass(MasterClass()));
    HudKeys::Instance()->HidePackageGroup();
    _instance->_restoring.Kill();

    auto player = PlayerDataController::Instance();
    GamePlayData& played = player->GetGamePlayData();
    if (!std::exchange(_instance->_wearsClassPresets, true)) {
        played.lastEquippedEquipmentPresetId = player->GetSelectedPresetId();
        played.lastEquippedMatePresetId = player->GetSelectedMatePresetId();
        played.lastEquippedMonsterCardPresetId = player->GetSelectedMonsterCardPresetId();
    }

    player->CopyPresetArmors(played.lastEquippedEquipmentPresetId, preset);
    co_await PutOn({preset, preset, preset});
}

void DungeonMaster::RestorePresetsUnseen() {
    constexpr float secondsUntilBlack = .5f;  // and long before the next stage is built
    _restoring.Kill();
    _restoring = After(secondsUntilBlack, [this] { RestorePresets(); }).Of(*this);
}

Task<> DungeonMaster::RestorePresets() {
    if (!std::exchange(_wearsClassPresets, false)) co_return;

    HudKeys::Instance()->ShowPackageGroup();
    const GamePlayData& played = PlayerDataController::Instance()->GetGamePlayData();
    co_await PutOn({.equipment = played.lastEquippedEquipmentPresetId,
                    .mates = played.lastEquippedMatePresetId,
                    .cards = played.lastEquippedMonsterCardPresetId});
    PlayerDataController::Instance()->ReturnLentArmors();
}

// --- The run

Task<> DungeonMaster::Init() {
    // Another stage change has come between the entry and its turn.
    if (!_wearsClassPresets) co_await OnEnterDungeonMaster();

    int weaponClass = MasterClass();
    play = true;
    MasterArena::Instance()->Open();
    MasterPanel::Instance()->Show(weaponClass);
    MainController::Instance()->GetRoleStatSystem().OnUpdateReinforceStats();
    if (auto bar = BarBottom::Instance()) bar->UpdateAuto();

    if (eWeaponClass(weaponClass) == eWeaponClass::Greatsword)
        for (int i = 0; i < FirePits; ++i) MasterArena::SpawnFires();
    if (eWeaponClass(weaponClass) == eWeaponClass::Bow && MasterFloor() <= LastFloorWithColumns)
        for (int i = 0; i < FirstColumns; ++i) MasterArena::SpawnColumn();
    SummonBoss(weaponClass);
}

void DungeonMaster::SummonBoss(int weaponClass) {
    if (!std::ranges::count(GameController::WeaponClasses, eWeaponClass(weaponClass)))
        return LogError("There's inappropriate weapon class in SummonBoss.");

    constexpr Vec2 beforeTheHero{5, 0};
    Vec2 place = ORVGame::Hero()->GetPosition() + beforeTheHero;
    EffectController::CreateFx("FXReturn").SetWorldPosition(place);

    int64_t hp = Utils::GetMonsterHp(eStageType::Wave, ReferenceStage("HP"), /*isBoss=*/true);
    int64_t attack = Utils::GetMonsterAtkDamage(eStageType::Wave, ReferenceStage("ATK"), /*isBoss=*/true);
    Entity& boss = Utils::CreateMonster(fmt::format("BossMaster{}", weaponClass), hp, attack, place);
    MasterArena::Instance()->master = boss;
    if (auto* master = boss.Find<DungeonMasterBoss>()) master->OnStartBattle();
    boss.CallBackDeath([this](Entity&) { CallBackDeathEenemy(); });

    GameController::Instance()->SetActiveBossHealthPointBar(true);
    GameController::Instance()->RefreshBossThum(boss);
    GameController::Instance()->RefreshBossHealthPointBar(boss);
    _bossTimer = 0;
    BossClock::Instance()->Begin(Utils::GetMasterBossMaxTime());
}

void DungeonMaster::OnFrame() {
    if (!play || !_bossTimer) return;
    *_bossTimer += GameClock::Get().Delta();

    float maxTime = Utils::GetMasterBossMaxTime();
    BossClock::Instance()->Show(maxTime - *_bossTimer, maxTime);
    if (*_bossTimer < maxTime) return;

    Stop();
    ORVGame::Instance()->OnFailStage(eStageType::Master, FailReason::TimeOut);
    GameUIController::ShowAlert("local_24");
}

// --- Its end

void DungeonMaster::CallBackDeathEenemy() {
    if (!play) return;

    Stop();
    ORVEntity::Instance()->EntityEnemyAllKill();
    ORVGame::Instance()->StageClear({.IsBonus = true});
}

void DungeonMaster::OnClickExit() {
    if (!play) return;

    Stop();
    ORVGame::Instance()->OnFailStage(eStageType::Master, FailReason::Exit);
}

void DungeonMaster::Stop() {
    // First: the black between two stages kills the boss too, and that is no win.
    if (std::exchange(play, false)) {
        _bossTimer.reset();
        BossClock::Instance()->Stop();
        MasterPanel::Instance()->Hide();

        Entity* boss = BossEntity();
        if (auto* master = boss ? boss->Find<DungeonMasterBoss>() : nullptr) master->StopBattle();
        MasterArena::Instance()->Close();
        FXWorldCamera::Instance()->DisableFX(FXWorldCamera::WindStorm);
        ORVGame::Hero()->_ccEntity->AllReset();
    }

    // The end of the run leaves the class presets on, and so does the stage reset that leads into it.
    if (_wearsClassPresets && ORVGame::StageType() != eStageType::Master) RestorePresetsUnseen();
}
}
