#include "orv_game.h"

#include "backend/network_manager.h"
#include "core/event_manager.h"
#include "core/main_controller.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "dungeon_wave.h"
#include "effects/orv_sound.h"
#include "engine/ui/group.h"
#include "engine/ui/user_interface.h"
#include "events/season_event_system.h"
#include "game_controller.h"
#include "missions/tutorial_controller.h"
#include "passes/season_pass_rules.h"
#include "passes/vip_rules.h"
#include "shop/iap_controller.h"
#include "stage_formulas.h"
#include "stage_music.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"
#include "ui/screens/safe_mode_controller.h"

namespace Orvane {
COMPONENT(ORVGame)

bool ORVGame::IsBossStage(uint64_t stage) {
    if (std::cmp_less(stage, SpecDataController::GetOptionValue("FIRST_BOSS_OPEN_STAGE"))) return false;
    return stage % Utils::WAVE_BOSS_INTERVAL == 0 && !IsBeatenEnd(PlayerDataController::Instance()->GetStage());
}

bool ORVGame::IsBeatenEnd(uint64_t stage) {
    const PlayerData& data = PlayerDataController::Instance()->GetPlayerData();
    return std::cmp_equal(stage, data.LockBestLevel) && data.RepeatBestLevelNumber >= 1;
}

const WaveRewardSpecData& ORVGame::CurrentSegment() {
    return *SpecDataController::Instance()->GetWaveReward(int(PlayerDataController::Instance()->GetStage()));
}

// --- What units ask

Vec2 ORVGame::MoveDirection() const {
    auto controls = GameController::Instance();
    return controls ? controls->MoveDirection() : Vec2{};
}

bool ORVGame::AreWordsCovered() const { return DialogManager::IsAnyOpened() || IsNamingLand(); }

Color ORVGame::Shade() const { return TutorialController::Shade(); }

// --- The start

void ORVGame::OnCreated() {
    Fight::OnCreated();
    if (IsAlive()) _instance = this;
}

void ORVGame::OnStarted() {
    Hear(OnEventKill, [this](const EntityEnemy& enemy, eStageType stageType) { PayKill(enemy, stageType); });
    Hear(OnEventBossDelayed, [](float seconds) { DungeonWave::Instance()->AddBossTimer(seconds); });
    Hear(OnEventHeroFallen, [this] { OnFailStage(_stageType, FailReason::PlayerDead); });
    Hear(UserInterface::Get().keyboard.onPress, [this](Key key) {
        if (key == Key::Escape) OnBackKey();
    });
}

void ORVGame::OnBackKey() {
    // Behind the idle screen it would open and close dialogs that nobody sees.
    if (GameUIController::IsSafeMode()) return SafeModeController::Instance()->OnSafeModeControllerTouch(false);

    if (IAPController::IsBuying()) return;  // the key is the store's

    auto controls = GameController::Instance();
    if (controls && controls->IsAiming()) return controls->ClearInput();

    bool isReady = MainController::Instance()->Initialized && !NetworkManager::Instance()->IsStopNetwork &&
                   !Touches::Get().isLocked;
    if (isReady && !TutorialController::HoldsKeys()) DialogManager::Instance()->TryCloseDialog();
}

void ORVGame::OnGameInitialized() {
    constexpr float darkSeconds = .25f, fadeSeconds = .5f;

    _stageType = eStageType::Wave;
    After(darkSeconds, [this] {
        RefreshShopNoti();
        InGameFade(Transparent, fadeSeconds);
    }).Of(*this);
}

Task<> ORVGame::StartWait() {
    auto player = PlayerDataController::Instance();
    for (MateEvent change : {MateEvent::EquipMate, MateEvent::RefreshMate}) {
        _mateChanges.push_back(
            OrvaneGameEventManager::Instance()->RegisterEventHandler(change, [this] { MateRefreshIngame(); }));
    }

    _roleEntity->GetNode().SetActive(true);
    _roleEntity->RefreshWeaponEq();
    MateRefreshIngame();

    if (player->GetGamePlayData().tutorialFinished) {
        _isChangeStage = true;  // the first stage is on its way like any other: a rush or a dungeon waits for it
        PlayLandMusic();        // the stage itself waits until the reward for the time away is taken
        co_await ResetStage(.1f, FadeInSeconds);
        RefreshTempBgIdx();
    }
    life.Start([this] { return TellUntoldLevels(); });

    using enum eWeaponClass;
    for (eWeaponClass weaponClass : {Greatsword, Bow, Dagger, Staff}) {
        Hear(player->GetWeaponProficiency(weaponClass)->OnChangeWeaponProficiency,
             [this, player, weaponClass] { OnWeaponLevelUp(*player->GetWeaponProficiency(weaponClass)); });
    }
    BeginSession();
    life.Start([this] { return UpdateRushCool(); });
}

void ORVGame::BeginSession() {
    auto player = PlayerDataController::Instance();
    PlayerData::Profile& profile = player->GetPlayerData().profile;
    if (player->IsFirst) {
        profile.dayCountCheck = 1;
        profile.RefreshDayCount();
    }
    profile.AddSessionCount();

    SeasonPassRules::CheckNoti();
    VipRules::NotiCheck();
    SeasonEventSystem::CheckNoti();
}

// --- Land, music and HUD

void ORVGame::RefreshBgm(eStageType stageType) {
    using enum eStageType;
    switch (stageType) {
        case Gold:
        case Stone:
            return ORVSound::PlayBgm(MusicTrack::Treasure);
        case Eq:
        case Relics:
            return ORVSound::PlayBgm(MusicTrack::Vault);
        case Tutorial:
            return ORVSound::PlayBgm(MusicTrack::Story);
        case Master:
            return ORVSound::PlayBgm(MusicTrack::Master);
        case Wave:
            break;
    }

    if (IsBossStage(PlayerDataController::Instance()->GetStage())) return ORVSound::PlayBgm(MusicTrack::Boss);
    PlayLandMusic();
}

void ORVGame::PlayLandMusic() {
    int land = std::clamp<int>(CurrentSegment().monster_id, 1, std::size(Utils::BGM_LIST_IDX));
    ORVSound::PlayBgm(MusicTrack::Land, /*forceVolume=*/false, Utils::BGM_LIST_IDX[land - 1]);
}

Task<> ORVGame::RefreshBg(eStageType stageType) {
    bool isWave = stageType == eStageType::Wave;
    if (isWave) _targetBossIdx = CurrentSegment().monster_id;
    co_await backgroundSpawner->Show(stageType, isWave ? _targetBossIdx - 1 : 0);
}

void ORVGame::RefreshTempBgIdx() {
    _mapIdx = CurrentSegment().monster_id - 1;
    PlayerDataController::Instance()->GetPlayerData().CurrentMapID = _mapIdx;
}

bool ORVGame::IsBgChangeUI() {
    if (CurrentSegment().monster_id == _mapIdx + 1) return false;
    RefreshTempBgIdx();
    return true;
}

bool ORVGame::IsNamingLand() {
    auto game = Instance();
    if (!game || !game->_goBgChangeUI || !game->_goBgChangeUI->IsActive()) return false;
    return game->_isChangeStage || game->_goBgChangeUI->Find<Group>()->alpha > 0 || GameUIController::IsScreenFree();
}

void ORVGame::SetActiveUiCanvas(bool active) {
    constexpr int moveStick = 6, bars = 30;  // the lowest canvas of the HUD, and the highest
    if (!active) {
        for (Canvas* canvas : CanvasesFromBackToFront())
            if (canvas->order >= moveStick && canvas->order <= bars) _uiCanvas.emplace_back(canvas);
    }

    for (const Ref<Canvas>& canvas : _uiCanvas)
        if (canvas) canvas->isDrawn = active;
    if (active) _uiCanvas.clear();
}
}
