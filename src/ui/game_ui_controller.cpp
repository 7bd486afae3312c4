#include "game_ui_controller.h"

#include "cards/screens/reward_text_alert.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "dialog_manager.h"
#include "engine/ui/graphics.h"
#include "engine/ui/user_interface.h"
#include "flourishes.h"
#include "missions/screens/ui_mission.h"
#include "missions/tutorial_controller.h"
#include "passes/screens/gain_queue.h"
#include "passes/screens/point_pass_ui.h"
#include "passes/screens/ui_season_pass_point.h"
#include "passes/screens/ui_vip_point.h"
#include "rewards/screens/dialog_reward.h"
#include "shop/iap_controller.h"
#include "stage/orv_game.h"
#include "ui/screens/button_task.h"
#include "ui_power_text.h"

namespace Orvane {
COMPONENT(GameUIController)

namespace {
constexpr float ErrorPopSeconds = .15f, ReconnectPopSeconds = .1f;

DialogReward* RewardDialog() {
    auto dialogs = DialogManager::Instance();
    return dialogs ? dialogs->GetDialog<DialogReward>(DialogType::DialogReward) : nullptr;
}

bool IsInSideDungeon() {
    return ORVGame::StageType() != eStageType::Wave && ORVGame::StageType() != eStageType::Tutorial;
}

// The way into it closes all dialogs.
bool IsSideRunOnOrDue() { return IsInSideDungeon() && (ORVGame::IsPlaying() || ORVGame::Instance()->_isChangeStage); }

// Until a king has spoken, or for a side dungeon. What the player takes in a dialog is shown at once.
bool MustRewardsWait(bool isDungeonInTheWay) {
    return (TutorialController::IsFightTalkDue() || isDungeonInTheWay) && !DialogManager::IsAnyOpened();
}

// Below the keys of a reward there is room for one toast alone. That a mission is done, its card tells as well.
void KeepApart(const Node& alert, const Node& missionAlert) {
    bool isInTheWay = alert.Find<TextAlert>()->IsShown() && AreaOnScreen(alert).Meets(AreaOnScreen(missionAlert));
    if (isInTheWay) missionAlert.Find<TextAlert>()->HideAlert();
}
}

void GameUIController::OnCreated() {
    MonoSingleton::OnCreated();
    if (!IsAlive()) return;

    reconnectButton->OnClick([this] { CloseReconnect(); });
}

void GameUIController::Initialize() {
    auto player = PlayerDataController::Instance();
    Hear(player->OnUpdateVipPoint, UpdateVipPoint);
    Hear(player->OnUpdateSeasonPass, AddSeasonPassPoint);
    auto keepToastsInOrder = [this](const DialogModel&) {
        HideOldAnswer();
        for (const auto& toast : {alert, missionAlert, rewardAlert}) toast->Find<TextAlert>()->KeepClearOfTopDialog();
        KeepApart(*alert, *missionAlert);
    };
    Hear(DialogManager::Instance()->onOpened, keepToastsInOrder);
    Hear(DialogManager::Instance()->onClosed, keepToastsInOrder);
    Hear(UserInterface::Get().onPopIn, HideOldAnswer);
    if (UIMission* card = GetUIMission()) card->RegisterEvent();

    HideAlert();
    if (Graphics::Get().HasScreen()) life.Start([&] { return ListeningScreenSize(); });
}

Routine GameUIController::ListeningScreenSize() {
    Vec2 screenSize;
    for (;;) {
        co_await Seconds(1);
        Vec2 before = std::exchange(screenSize, Graphics::Get().GetScreen().Visible().Size());
        if (before != Vec2{} && before != screenSize) RefashScreenEvent.Raise();
    }
}

// --- Toasts

void GameUIController::ShowAlert(const std::string& key, float intervalTime) {
    if (Instance()) ShowAlertText(ToLocalizedString(key), intervalTime);
}

void GameUIController::ShowAlertText(const std::string& text, float intervalTime) {
    auto hud = Instance();
    if (!hud) return;

    hud->alert->Find<TextAlert>()->ShowAlert(text, intervalTime);
    KeepApart(*hud->alert, *hud->missionAlert);
}

void GameUIController::HideOldAnswer() {
    if (auto hud = Instance()) hud->alert->Find<TextAlert>()->GoWithScreen();
}

void GameUIController::HideAlert() {
    if (auto hud = Instance()) hud->alert->Find<TextAlert>()->HideAlert();
}

void GameUIController::ShowMissionAlert() {
    auto hud = Instance();
    if (!hud || TutorialController::IsTutorialMode()) return;

    hud->missionAlert->Find<TextAlert>()->ShowAlert(ToLocalizedString("ui_mission_complete_alert"));
    KeepApart(*hud->alert, *hud->missionAlert);
}

void GameUIController::HideMissionAlert() {
    if (auto hud = Instance()) hud->missionAlert->Find<TextAlert>()->HideAlert();
}

void GameUIController::ShowRewardAlert(const std::string& title, const RewardDatas& rewards) {
    auto hud = Instance();
    if (!hud) return;

    UIPowerText::Hide();
    auto* toast = hud->rewardAlert->Find<RewardTextAlert>();
    toast->ShowAlert(title);
    toast->SetReward(rewards);
}

bool GameUIController::IsRewardAlertShown() {
    return Instance() && Instance()->rewardAlert->Find<TextAlert>()->IsShown();
}

bool GameUIController::IsTellingOfGain() {
    return Instance() && (IsRewardAlertShown() || GainQueue::Instance()->IsTaken());
}

// --- Reward dialogs

DialogReward* GameUIController::ShowReward(eRewardDialogType type, std::string title, std::string subTitle,
                                           RewardDatas rewardList, std::function<void()> closeCallBack) {
    auto hud = Instance();
    DialogReward* dialog = hud ? RewardDialog() : nullptr;
    if (!dialog) {
        if (closeCallBack) closeCallBack();  // whoever waits for the closing must not wait for ever
        return nullptr;
    }

    if (hud->_heardRewardDialog != &dialog->GetNode()) {
        hud->_heardRewardDialog = dialog->GetNode();
        hud->Hear(dialog->OnDialogClosed, [hud] { hud->DequeueReservedRewardDialog(); });
    }

    RewardRequest request{type, std::move(title), std::move(subTitle), std::move(rewardList), std::move(closeCallBack)};
    if (dialog->IsOpened())
        hud->reservedQueue.push_back(std::move(request));
    else if (MustRewardsWait(IsSideRunOnOrDue()))
        hud->life.Start([&] { return hud->RewardDialogWait(std::move(request)); });
    else
        OpenReward(*dialog, std::move(request));
    return dialog;
}

void GameUIController::OpenReward(DialogReward& dialog, RewardRequest request) {
    dialog.comesOverBattle = !DialogManager::IsAnyOpened();
    DialogManager::Instance()->Open(DialogType::DialogReward);
    dialog.Init(request.type, request.title, request.subTitle, request.rewardList, std::move(request.closeCallBack));
}

void GameUIController::DequeueReservedRewardDialog() {
    if (reservedQueue.empty()) return;

    RewardRequest request = std::move(reservedQueue.front());
    reservedQueue.pop_front();
    life.Start([&] { return RewardDialogWait(std::move(request)); });
}

// Never in the frame of the closing: the others who hear of that must find the dialog closed. What has waited for a
// side dungeon also lets its own reward come first.
Routine GameUIController::RewardDialogWait(RewardRequest request) {
    do {
        co_await NextFrame{};
    } while (DialogManager::IsOpened(DialogType::DialogReward) || TutorialController::IsFightTalkDue() ||
             MustRewardsWait(IsInSideDungeon()));

    OpenReward(*RewardDialog(), std::move(request));
}

// --- Widgets

void GameUIController::UpdateTaskButtonState() {
    if (auto button = ButtonTask::Instance()) button->UpdateState();
}

void GameUIController::UpdateVipPoint() {
    if (auto hud = Instance()) hud->vipPointUI->Find<UIVipPoint>()->UpdateLastPointAndGrade();
}

void GameUIController::AddSeasonPassPoint(eSeasonTaskType taskType, int taskValue) {
    if (auto hud = Instance())
        hud->seasonPassPointUI->Find<UISeasonPassPoint>()->UpdateLastPointAndGrade(taskType, taskValue);
}

void GameUIController::UpdateBiWeeklyPoint(eBiweeklyEventPassPointRewardType pointRewardType, int multiple) {
    if (auto hud = Instance())
        hud->biweeklyPointPassUI->Find<PointPassUI>()->UpdateLastPointAndGrade(pointRewardType, multiple);
}

UIMission* GameUIController::GetUIMission() { return UIMission::Instance().Get(); }

void GameUIController::SetMoveInput(bool active) {
    if (auto hud = Instance(); hud && hud->playerMoveInputRoot) hud->playerMoveInputRoot->SetActive(active);
}

void GameUIController::BottomUI::CloseOtherPanel() const {
    using enum DialogType;
    constexpr DialogType panels[] = {DialogShop, DialogReinforce, DialogRole, DialogDungeon, DialogSettings};
    for (int tab = 0; tab < std::ssize(panels); ++tab)
        if (tab != CurrentSelectedTabIndex && DialogManager::IsOpened(panels[tab]))
            DialogManager::Instance()->Close(panels[tab]);
}

// --- Input lock and network

// Behind the idle screen and the store's sheet nobody could answer. Between two stages it may be dark, and flights and
// side dungeons have put the HUD away. What stops the battle while all touches are locked would stop it for good.
bool GameUIController::IsScreenFree() {
    bool takesTouches = !IsSafeMode() && !Touches::Get().isLocked && !IAPController::IsBuying();
    auto game = ORVGame::Instance();
    bool showsWave = !ORVGame::IsHeroAway() && !(game && game->_isChangeStage) && !IsInSideDungeon();
    return takesTouches && showsWave && !DialogManager::IsAnyOpened();
}

void GameUIController::HideAll() { MainController::Instance()->SetInputLock(true); }

void GameUIController::ShowAll() { MainController::Instance()->SetInputLock(false); }

void GameUIController::OpenNetworkErrorDialog() {
    HideAll();
    dialogNetworkStopped->SetActive(true);
    SpringFrom(*dialogNetworkStopped, 0, ErrorPopSeconds);
}

void GameUIController::ShowReconnect() {
    reconnectRoot->SetActive(true);
    SpringFrom(*reconnectRect, 0, ReconnectPopSeconds);
}

void GameUIController::OnClickExit() { MainController::QuitGame(); }
}
