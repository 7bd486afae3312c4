#include "safe_mode_controller.h"

#include <fmt/chrono.h>

#include "core/dates.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "data/tables/spec_data_controller.h"
#include "effects/orv_sound.h"
#include "engine/ui/user_interface.h"
#include "missions/tutorial_controller.h"
#include "stage/orv_game.h"
#include "stats/clover_stat_system.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(SafeModeController)

namespace {
constexpr float IdleSeconds = 60, CloverSeconds = .5f;
constexpr float TargetMagnitude = .6f * Screen::Canvas.w;  // the drag that wakes the game, as long as it is drawn
constexpr float Tremble = 10;                              // is no drag yet: five pixels of the usual window
constexpr float Growth = .3f;
constexpr Color BeatenColor{.9f, .36f, .41f}, FightingColor{1, .89f, .27f};

std::optional<int> BatteryPercent() {
    int percent = -1;
    SDL_GetPowerInfo(nullptr, &percent);
    return percent < 0 ? std::nullopt : std::optional(percent);
}

bool IsSteering(const Keyboard& keyboard) {
    using enum Key;
    return std::ranges::any_of(std::array{Left, Right, Up, Down, W, A, S, D},
                               [&](Key key) { return keyboard.IsDown(key); });
}

std::tm LocalTime() { return fmt::localtime(std::time_t(Utils::ConvertToUnixTimestamp(GameClock::Get().Date()))); }
}

void SafeModeController::OnStarted() {
    NoticePlayer();
    Hear(UserInterface::Get().keyboard.onPress, [this](Key) { NoticePlayer(); });
    Hear(UserInterface::Get().keyboard.onText, [this](const std::string&) { NoticePlayer(); });
    Hear(Touches::Get().onPress, [this](Vec2 at, Node*, bool) {
        if (!firstTouchPosition) firstTouchPosition = at;
    });
    life.Start([&] { return KeepTextsFresh(); });
}

void SafeModeController::OnSafeModeControllerTouch(bool safeModeActive) {
    ShowDragged(0);
    if (!safeModeActive) NoticePlayer();  // somebody has woken the game, or the machine
    if (std::exchange(GameUIController::Instance()->safeMode, safeModeActive) == safeModeActive) return;

    firstTouchPosition.reset();
    if (ORVSound::ins) ORVSound::ins->GetNode().SetActive(!safeModeActive);
    if (!safeModeActive) {
        ORVGame::Instance()->RefreshBgm(ORVGame::StageType());  // another one may run by now
        MainController::Instance()->ForceSaveUserData();        // which tells whether another device has played since
    }
    _goSafeModeControllerCvs->SetActive(safeModeActive);

    auto cloverStage = uint64_t(SpecDataController::GetOptionValue("CLOVER_UNLOCK_STAGE"));
    _goCloverBtn->SetActive(cloverStage < PlayerDataController::Instance()->GetBestStage());
    UpdateSafe();
    UpdateCloverBuffIcon();
}

void SafeModeController::SetDie() {
    if (IsSafeModeController()) _die = true;
}

// --- Falling asleep and waking

void SafeModeController::OnFrame() {
    if (MainController::Instance()->Initialized) UpdateSafeModeControllerCheck();
}

void SafeModeController::UpdateSafeModeControllerCheck() {
    _cloverUpdateTick += GameClock::Get().RealDelta();
    if (_cloverUpdateTick >= CloverSeconds) {
        _cloverUpdateTick = 0;
        UpdateCloverBuffIcon();
    }

    auto& input = UserInterface::Get();
    std::vector<Vec2> fingers = input.touches.Places();
    bool hasMoved = std::exchange(_pointer, input.touches.pointer) != input.touches.pointer;
    if (hasMoved || !fingers.empty() || input.touches.BeganThisFrame() || IsSteering(input.keyboard)) NoticePlayer();

    // A quick drag may end between two frames: its last way counts too.
    if (IsSafeModeController() && firstTouchPosition && (!fingers.empty() || hasMoved))
        FollowDrag(fingers.empty() ? input.touches.pointer : fingers.front());
    if (firstTouchPosition && (!IsSafeModeController() || fingers.empty())) {
        firstTouchPosition.reset();
        ShowDragged(0);
    }
    CountIdleTime();
}

void SafeModeController::NoticePlayer() {
    _safeModeTime = 0;
    _lastInput = GameClock::Get().RealNow();
}

bool SafeModeController::IsPlayerAway() {
    return Instance() && GameClock::Get().RealNow() >= Instance()->_lastInput + IdleSeconds;
}

void SafeModeController::FollowDrag(Vec2 finger) {
    float way = Distance(*firstTouchPosition, finger);
    if (way >= TargetMagnitude) return OnSafeModeControllerTouch(false);
    ShowDragged(way > Tremble ? way / TargetMagnitude : 0);
}

void SafeModeController::ShowDragged(float share) {
    group->alpha = 1 - share;
    _content->SetScale(1 + Growth * share);
    _curtain->SetOpaque(share == 0);
}

void SafeModeController::CountIdleTime() {
    if (!PlayerDataController::Instance()->Option().lowPowerMode || TutorialController::IsTutorialMode()) return;

    _safeModeTime += GameClock::Get().Delta();
    if (ORVGame::StageType() != eStageType::Wave) _safeModeTime = 0;
    if (_safeModeTime >= IdleSeconds && !IsSafeModeController()) OnSafeModeControllerTouch(true);
}

// --- What it shows

Routine SafeModeController::KeepTextsFresh() {
    for (;;) {
        UpdateSafe();
        co_await RealSeconds(1);
    }
}

void SafeModeController::UpdateSafe() {
    if (!IsSafeModeController()) {
        _die = false;
        return;
    }

    std::optional<int> battery = BatteryPercent();
    Show(*_battery, battery.has_value());
    if (battery) Write(*_txtBattery, fmt::format("{}%", *battery));

    Write(*_txtStage, fmt::format("{}{}", ToLocalizedString("local_6"), PlayerDataController::Instance()->GetStage()));
    Write(*_txtDay, fmt::format("{:%m/%d/%Y}", LocalTime()));
    Write(*_txtTime, fmt::format("{:%I:%M}", LocalTime()));

    Show(*stageStateAnimations[0], _die);
    Show(*stageStateAnimations[1], !_die);
    _txtStageStage->SetColor(_die ? BeatenColor : FightingColor);
    Write(*_txtStageStage, ToLocalizedString(_die ? "safe_mode_delay_in_battle" : "local_148"));
}

void SafeModeController::UpdateCloverBuffIcon() {
    if (!_goCloverBtn->IsActive()) return;

    for (size_t slot = 0; slot < _goCloverBuffOnList.size(); ++slot) {
        Show(*_goCloverBuffLevelUpIcons[slot], Utils::CloverLevelUpCheck(CloverSlot(slot)));
        Show(*_goCloverBuffOnList[slot], Utils::IsCloverActive(CloverSlot(slot)));
    }
}

// Every change goes through these two: without a word to the curtain, the window would keep its old picture.
void SafeModeController::Write(Text& label, const std::string& text) {
    if (label.Shown() == text) return;

    label.Set(text);
    _curtain->MarkChanged();
}

void SafeModeController::Show(Node& node, bool isShown) {
    if (node.IsSwitchedOn() == isShown) return;

    node.SetActive(isShown);
    _curtain->MarkChanged();
}
}
