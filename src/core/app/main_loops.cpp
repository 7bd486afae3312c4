// What goes on as long as the game runs: its systems move, and its save goes to the server.
#include "analytics/game_event_manager.h"
#include "backend/commands.h"
#include "backend/crypto_util.h"
#include "backend/nakama_storage_api.h"
#include "backend/network_manager.h"
#include "backend/screens/dialog_update.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/application.h"
#include "engine/stores/data_folder.h"
#include "engine/time/game_clock.h"
#include "engine/ui/touches.h"

namespace Orvane {

void MainController::StartLoops() {
    for (Pace pace : {Pace{&roleStatSystem, 1, false},
                      {&offlineRewardSystem, 1, true},
                      {&countDownSystem, 1, false},
                      {&taskSystem, 1, true},
                      {&seasonEventSystem, 1, false},
                      {&mateTaskSystem, 60, true}})
        life.Start([this, pace] { return KeepUpdating(pace); });
    life.Start([this] { return KeepSaving(); });
}

Routine MainController::KeepUpdating(Pace pace) {
    for (;;) {
        try {
            co_await pace.system->UpdateSystem();
        } catch (...) {
            ReportFailure(std::current_exception(), "a system's update");
        }
        if (pace.inRealTime)
            co_await RealSeconds(pace.seconds);
        else
            co_await Seconds(pace.seconds);
    }
}

// --- The server's copy of the save

Task<> MainController::ResumeApplication() {
    if (Initialized) ForceSaveUserData();
    co_return;
}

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
    if (answer->specVersion == 0) co_return DialogUpdate::Instance()->Init(false);
    if (answer->optionData) TakeOptions(*answer->optionData);
    co_await RequestSetUserData();
}

Task<> MainController::RequestSetUserData() {
    auto answer = co_await NetRequestSetUserData::Request();
    if (!answer) co_return;
    if (answer->optionData) TakeOptions(*answer->optionData);
    PlayerDataController::Instance()->SetLastServerTimestamp(answer->timestamp);
}

void MainController::TakeOptions(const ResOptionData& options) {
    _options = options;
    NetworkManager::Instance()->game.beginnerRankView = ToNumber(options.BeginnerRankView);
    GameEventManager::Instance()->eventEnabled = options.AppEventButtonEnabled == "1";
}

// Whoever has moved a save to another account wrote down to whom it belongs.
Task<> MainController::ProcessRewardSync() {
    std::string owner = SettingsStore().GetText("sync_completed");
    if (owner.empty()) co_return;
    auto player = PlayerDataController::Instance();
    if (CryptoUtil::IsBase64(owner) && CryptoUtil::DecryptAes128FromBase64(owner) == "uid_" + player->UID) {
        player->SetToSyncCompleted();
        SettingsStore().SetText("sync_completed", "");
    }
    LogInfo("{}", player->ProcessRewardSync() ? "rewarded" : "already rewarded");
}

// --- Services

Notification* MainController::GetNotification(std::string_view path) {
    return path.empty() ? nullptr : &_notifications.Find(path);
}

void MainController::SetInputLock(bool locked) { Touches::Get().isLocked = locked; }

void MainController::QuitGame() {
    if (auto player = PlayerDataController::Instance()) player->SaveBeforeLeaving();
    Application::Get().Quit();
}
}
