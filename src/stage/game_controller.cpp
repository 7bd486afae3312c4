#include "game_controller.h"

#include "analytics/thinking_analytice_custom.h"
#include "core/main_controller.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "debug/game_debug_helper.h"
#include "engine/ui/button.h"
#include "engine/ui/user_interface.h"
#include "field/follower_controller.h"
#include "missions/tutorial_controller.h"
#include "orv_game.h"
#include "screens/battle_keys.h"
#include "screens/variable_joystick.h"
#include "settings/button_layout.h"
#include "stats/clover_stat_system.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(GameController)

namespace {
constexpr float LayoutDelay = .2f;

// The clock outlives the game, and goes on asking.
float ChosenSpeed() {
    auto player = PlayerDataController::Instance();
    return GameController::Instance() && player && player->HasPlayerData() ? Utils::GetTimeScaleGameSpeed() : 1;
}

// The hero follows only a direction that lies on neither axis.
Vec2 BesideTheAxes(Vec2 direction) {
    constexpr float Tilt = .001f;
    if (direction.x == 0) direction.x = direction.y * Tilt;
    if (direction.y == 0) direction.y = direction.x * Tilt;
    return direction;
}
}

// --- The start

void GameController::OnCreated() {
    MonoSingleton::OnCreated();
    if (!IsAlive()) return;

    for (auto stick : _joysticks) {
        Hear(stick->CallBackOnPointerDown, [this, stick] { CallBackOnPointerDown(*stick, /*isAuto=*/false); });
        Hear(stick->CallBackOnPointerUp, [this, stick] { CallBackOnPointerUp(*stick, /*isAuto=*/false); });
    }
    Hear(UserInterface::Get().onLetGo, [this] { ClearInput(); });
    _swapButton->OnClick([this] { OnClickChangeWeapon(Swap::ByHand); });
    for (int level = 0; const auto& lock : _abilityLock)
        lock->Find<Button>()->OnClick(
            [needed = ++level] { GameUIController::ShowAlertText(ToLocalizedString("unlock_ability_desc", needed)); });
}

void GameController::OnStarted() {
    if (auto hud = GameUIController::Instance()) {
        hud->playerMoveInputRoot = &_moveJoystick->GetNode();
        hud->controls = GetNode();
    }

    RoleEntity& hero = *ORVGame::Hero();
    _abilityEntity = hero.Find<AbilityEntity>();
    Hear(hero.OnRefreshWeaponType, [this] {
        RefreshAbility();
        RefreshUnlockAbility();
    });
    Hear(ORVGame::Instance()->OnEventBossHealth, [this](const Entity& boss) { RefreshBossHealthPointBar(boss); });

    MainController::Instance()->WhenInitialized(*this, [this] { Init(); });
}

void GameController::Init() {
    auto player = PlayerDataController::Instance();
    for (eWeaponClass weaponClass : WeaponClasses)
        Hear(player->GetWeaponProficiency(weaponClass)->OnChangeWeaponProficiency,
             [this] { OnLevelUpWeaponProficiency(); });
    Hear(player->OnVipLevelUp, [](int) {
        if (auto hero = ORVGame::Instance()->_roleEntity) hero->RefreshSkinForce();
    });

    GameClock::Get().scale.baseSpeed = ChosenSpeed;
    After(LayoutDelay, [this] { ButtonPositionSetting(); }).Of(*this);
    RefreshAbility();
    RefreshUnlockAbility();

    player->GetPlayerData().mail = player->tempMail;
    _isRunning = true;
    CheckEndOfMap();
    ThinkingAnalyticeCustom::Enter_Game();
}

// A new version of the tables may have moved the last stage.
void GameController::CheckEndOfMap() {
    auto& rows = SpecDataController::Instance()->GetWaveRewardSpecDatas();
    int lastId = SpecDataController::GetOptionValue("WORLD_MAP_SIZE") - 1;
    auto last = std::ranges::find(rows, lastId, &WaveRewardSpecData::id);
    if (last == rows.end()) return;

    auto player = PlayerDataController::Instance();
    PlayerData& data = player->GetPlayerData();
    if (data.LockBestLevel != 0 && data.LockBestLevel != last->wave) {
        lockLevelChange = std::cmp_equal(data.LockBestLevel, player->GetStage());
        data.RepeatBestLevelNumber = 0;
    }
    data.LockBestLevel = last->wave;
}

// --- The frame

void GameController::OnFrame() {
    if (!_isRunning) return;

    if (_windowWidth != 0 && _windowWidth != Utils::WindowOnCanvas().w) ButtonPositionSetting();

    if (ORVGame::Hero()->IsDeath()) return ClearInput();

    UpdateSwap();
    UpdateAim();
    UpdateAbilityCoolTime();
    UpdateAutoAbility();
    UpdatePresses();

    if (Debug_OverrideTimeScale > 0 && !_override)
        _override = GameClock::Get().scale.Ask(TimePriority::DeveloperOverride, Debug_OverrideTimeScale);
}

void GameController::UpdateAbilityCoolTime() {
    for (auto& stick : _joysticks) {
        if (GameDebugHelper::Instance().CoolTimeCheat)
            _abilityEntity->ResetCoolTime(stick->_abilityType, AbilityEntity::WholeCoolTime);
        auto [left, full] = _abilityEntity->GetCoolTime(stick->_abilityType);
        stick->RefreshCoolTime(left, full);
    }
}

Vec2 GameController::MoveDirection() const {
    Vec2 direction = DialogManager::IsAnyOpened() ? Vec2{} : _moveJoystick->Direction();
    if (direction == Vec2{}) direction = _keys->Steering();
    if (direction == Vec2{}) direction = TutorialController::WayToPickUp();
    return BesideTheAxes(direction);
}

bool GameController::IsSteeredByKeys() const { return ORVGame::IsPlaying() && _keys->IsSteering(); }

void GameController::ButtonPositionSetting() {
    _windowWidth = Utils::WindowOnCanvas().w;
    for (size_t i = 0; i < _tsRealBtnList.size(); ++i) ButtonLayout::Apply(i, *_tsRealBtnList[i]);
    ButtonLayout::KeepInWindow(_tsRealBtnList);
}
}
