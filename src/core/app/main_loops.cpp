// What goes on as long as the game runs: its systems move, and its save goes to the server.
#include "analytics/game_event_manager.h"
#include "backend/commands.h"
#include "backend/crypto_util.h"
#include "backend/nakama_storage_api.h"
#include "backend/network_manager.h"
#include "backend/screens/dialog_update.h"
#include "cards/monster_card_system.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/events/biweekly_event_data_set.h"
#include "data/save/game_play_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/application.h"
#include "engine/stores/data_folder.h"
#include "engine/time/game_clock.h"
#include "engine/ui/touches.h"
#include "events/season_event_system.h"
#include "mates/collection/count_down_system.h"
#include "mates/collection/mate_task_system.h"
#include "missions/offline_reward_system.h"
#include "missions/task_system.h"
#include "stage/orv_game.h"
#include "stats/role_stat_system.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"
#include "ui/screens/dialog_ask.h"

namespace Orvane {

namespace {
// A game that is left running for days is neither started nor brought back when a pack's next day begins.
Routine KeepMailingDailyPacks() {
    constexpr float secondsBetweenLooks = 10;

    for (;;) {
        co_await RealSeconds(secondsBetweenLooks);
        PlayerDataController::Instance()->GetGamePlayData().UpdateCardDailyPack();
    }
}

// Whoever comes back to a game that was left open hears of it before he plays on for an evening.
Routine KeepTellingOfOtherDevice() {
    constexpr float secondsBetween = 600;

    for (;;) {
        co_await Until([] {
            bool isDue = NakamaStorageApi::Instance()->IsPlayedElsewhere && GameUIController::IsScreenFree();
            return isDue && ORVGame::Instance()->IsAtRest() && !DialogManager::IsPlayerBusy();
        });
        DialogAsk& ask = DialogAsk::Get();
        ask.SetTitle(ToLocalizedString("account_check_title"))
            .SetCotentText(ToLocalizedString("save_played_elsewhere"))
            .SetOnEventOK(MainController::QuitGame, ToLocalizedString("button_exit"))
            .SetOnEventNO(DialogAsk::Leave, ToLocalizedString("button_later"));
        ask.Open();
        co_await RealSeconds(secondsBetween);
    }
}
}

struct MainController::Loop {
    enum class Clock { Battle, Real };  // the battle's runs faster and slower with the game's speed
    enum class FirstPass { AtOnce, AfterWait };

    Task<> (MainController::*pass)();
    float seconds;
    Clock clock;
    FirstPass firstPass = FirstPass::AtOnce;
};

void MainController::StartLoops() {
    using enum Loop::Clock;
    static constexpr Loop loops[] = {
        {&MainController::UpdateCachedStat, 1, Battle},
        {&MainController::UpdateOfflineSystem, 1, Real},
        {&MainController::UpdateCountDownSystem, 1, Battle},
        {&MainController::UpdateTaskeSystem, 1, Real},
        {&MainController::UpdateSeasonEventSystem, 1, Battle},
        {&MainController::UpdateBiweeklyEvent, 1, Battle},
        {&MainController::UpdateMateTaskNotifications, 60, Real, Loop::FirstPass::AfterWait},
    };
    for (Loop loop : loops) life.Start([this, loop] { return KeepUpdating(loop); });
    life.Start([this] { return KeepSaving(); });
    life.Start(KeepMailingDailyPacks);
    life.Start(KeepTellingOfOtherDevice);

    // The expeditions of the day have just been drawn: only their red dots are due.
    MateTaskSystem::UpdateNotifications();
}

Routine MainController::KeepUpdating(Loop loop) {
    for (bool isDue = loop.firstPass == Loop::FirstPass::AtOnce;; isDue = true) {
        try {
            if (isDue) co_await (this->*loop.pass)();
        } catch (...) {
            ReportFailure(std::current_exception(), "a system's update");
        }

        if (loop.clock == Loop::Clock::Real)
            co_await RealSeconds(loop.seconds);
        else
            co_await Seconds(loop.seconds);
    }
}

Task<> MainController::UpdateCachedStat() { co_return _roleStatSystem->UpdateCachedValue(/*isForceUpdate=*/false); }

Task<> MainController::UpdateOfflineSystem() {
    co_await Until([] { return !DialogManager::IsOpened(DialogType::DialogOfflineProgress); });
    _offlineRewardSystem->UpdateSystem(/*force=*/false);
}

Task<> MainController::UpdateCountDownSystem() { co_return UpdateCountDownSystemOne(); }

void MainController::UpdateCountDownSystemOne() { _countDownSystem->UpdateSystem(); }

Task<> MainController::UpdateTaskeSystem() { co_return _taskSystem->UpdateSystem(); }

Task<> MainController::UpdateSeasonEventSystem() { co_return _seasonEventSystem->UpdateSystem(); }

Task<> MainController::UpdateBiweeklyEvent() {
    PlayerDataController::Instance()->GetBiweeklyEventDataSet().CheckNowOpenedEvent();
    co_return;
}

Task<> MainController::UpdateMateTaskNotifications() {
    PlayerDataController::Instance()->UpdateMateTask();
    MateTaskSystem::UpdateNotifications();
    co_return;
}

// --- Leaving and coming back

Task<> MainController::LeaveApplication() {
    if (Initialized) _offlineRewardSystem->OnLeave();
    co_return;
}

Task<> MainController::ResumeApplication() {
    if (!Initialized) co_return;

    ForceSaveUserData();
    _offlineRewardSystem->OnResume();
    _mateTaskSystem->OnResume();

    GamePlayData& played = PlayerDataController::Instance()->GetGamePlayData();
    played.CheckGrowUpPackageTime();
    played.UpdateCardDailyPack();
}

// --- The server's copy of the save

Routine MainController::KeepSaving() {
    int interval = SpecDataController::GetOptionValue("SERVER_SAVE_INTERVAL");
    for (;;) {
        co_await RealSeconds(interval ? interval : 600);
        lastSaveRequested = 0;
        UploadAfterVersionCheck();
    }
}

void MainController::ForceSaveUserData() {
    PlayerDataController::Instance()->AppendSave();
    UploadAfterVersionCheck();
    lastSaveRequested = GameClock::Get().Now();
}

void MainController::TryRequestSetUserData(float minimumInterval, float delay) {
    if (_waitingRequest) _waitingRequest->Stop();
    _waitingRequest = life.Start([=, this] { return RequestSetUserDataWait(minimumInterval, delay); });
}

Routine MainController::RequestSetUserDataWait(float minimumInterval, float delay) {
    co_await RealSeconds(delay);
    if (GameClock::Get().Now() - lastSaveRequested < minimumInterval)
        LogInfo("EXIT REQUEST WAIT");
    else
        ForceSaveUserData();
}

Task<> MainController::UploadAfterVersionCheck() {
    auto answer = co_await AnswerTo<ResPacketVersionCheck>(NetRequestVersionCheck::Request);
    if (!answer) co_return;
    if (answer->specVersion == 0) co_return co_await DialogUpdate::Instance()->RequireUpdate();
    if (answer->optionData) TakeOptions(*answer->optionData);
    co_await RequestSetUserData();
}

Task<> MainController::RequestSetUserData() {
    auto answer = co_await NetRequestSetUserData::Request();
    if (!answer) co_return;
    if (answer->optionData) TakeOptions(*answer->optionData);
}

void MainController::TakeOptions(const ResOptionData& options) {
    *_options = options;
    NetworkManager::Instance()->game.beginnerRankView = ToNumber(options.BeginnerRankView);
    GameEventManager::Instance()->eventEnabled = options.AppEventButtonEnabled == "1";
}

// Whoever has moved a save to another account wrote down to whom it belongs.
Task<> MainController::ProcessRewardSync() {
    co_await Until(GameUIController::IsScreenFree);
    std::string owner = SettingsStore().GetText("sync_completed");
    if (owner.empty()) co_return;
    auto player = PlayerDataController::Instance();
    if (CryptoUtil::IsBase64(owner) && CryptoUtil::DecryptAes128FromBase64(owner) == "uid_" + player->UID) {
        player->SetToSyncCompleted();
        SettingsStore().SetText("sync_completed", "");
    }

    bool isPaid = player->ProcessRewardSync();
    if (isPaid) {
        RewardData gems{.itemType = eItemType::Jewel, .cnt = 3000};
        GameUIController::ShowReward(eRewardDialogType::Shop, ToLocalizedString("sync_completed_reward_title"), "",
                                     {gems});
    }
    LogInfo("{}", isPaid ? "rewarded" : "already rewarded");
}

// --- Services

EquipmentBuffSystem& MainController::GetEquipmentBuffSystem() const { return *_roleStatSystem->equipmentBuffSystem; }

void MainController::ShowCardPointRewardAlert(const RewardDatas& rewards, uint64_t stage) {
    GameUIController::ShowRewardAlert(
        ToLocalizedString("ui_title_on_get_monster_card_point", Utils::GetThousandCommaText(stage)), rewards);
}

int MainController::GetMonsterCardSynergyCount(eSynergy synergyType, int presetId) const {
    const auto& synergies = MonsterCardSystem::Get().GetSynergyDic(presetId);
    auto found = synergies.find(static_cast<int>(synergyType));
    return found == synergies.end() ? 0 : found->second.Count;
}

int MainController::GetMonsterCardSynergyCount(eSynergy synergyType) const {
    return GetMonsterCardSynergyCount(synergyType, PlayerDataController::Instance()->GetSelectedMonsterCardPresetId());
}

Notification* MainController::GetNotification(std::string_view path) {
    return path.empty() ? nullptr : &_notifications.Find(path);
}

void MainController::SetInputLock(bool locked) { Touches::Get().isLocked = locked; }

void MainController::QuitGame() {
    constexpr DialogType offer = DialogType::DialogOfflineProgress;
    if (DialogManager::IsOpened(offer)) DialogManager::Instance()->Close(offer);  // which pays
    if (auto game = ORVGame::Instance()) game->SettleRush();
    if (auto player = PlayerDataController::Instance()) player->SaveIfAllowed();
    Application::Get().Quit();
}
}
