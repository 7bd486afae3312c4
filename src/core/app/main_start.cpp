// From the first frame to the running game, top to bottom.
#include <malloc.h>

#include "analytics/game_event_manager.h"
#include "analytics/new_game_event.h"
#include "analytics/outside_services.h"
#include "analytics/thinking_analytice_custom.h"
#include "backend/commands.h"
#include "backend/environment.h"
#include "backend/game_configuration.h"
#include "backend/irv_manager.h"
#include "backend/nakama_session_api.h"
#include "backend/nakama_storage_api.h"
#include "backend/network_manager.h"
#include "backend/screens/dialog_net_work_error.h"
#include "backend/screens/dialog_save_notice.h"
#include "backend/screens/dialog_update.h"
#include "cards/monster_card_system.h"
#include "core/dates.h"
#include "core/gzip_util.h"
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/texts.h"
#include "core/timer.h"
#include "core/timer_manager.h"
#include "core/user_configuration.h"
#include "country_code.h"
#include "data/save/copy_offer.h"
#include "data/save/local_save.h"
#include "data/save/player_data_controller.h"
#include "data/save/progress.h"
#include "data/tables/spec_data_controller.h"
#include "engine/scene/prefab.h"
#include "engine/stores/data_folder.h"
#include "events/season_event_system.h"
#include "growth/elite_system.h"
#include "growth/relic_system.h"
#include "inbox/post_handler.h"
#include "mates/collection/count_down_system.h"
#include "mates/collection/mate_task_system.h"
#include "missions/mission_system.h"
#include "missions/offline_reward_system.h"
#include "missions/task_system.h"
#include "missions/trigger_system.h"
#include "missions/tutorial_controller.h"
#include "passes/season_pass_rules.h"
#include "rewards/reward_system.h"
#include "rewards/special_package_system.h"
#include "stage/orv_game.h"
#include "stats/role_stat_system.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(MainController)

namespace {
using SetAsideReason = PlayerDataController::SetAsideReason;

const std::map<SetAsideReason, const char*> setAsideTexts = {{SetAsideReason::LocalDamaged, "save_local_damaged"},
                                                             {SetAsideReason::ServerDamaged, "save_server_damaged"},
                                                             {SetAsideReason::LocalHadMore, "save_local_had_more"},
                                                             {SetAsideReason::ServerHadMore, "save_server_had_more"}};

// By what sets it apart from the other copy.
std::string Describe(const PlayerData& save, const PlayerData& other) {
    std::string text = ToLocalizedString("save_stage_and_time", Utils::GetThousandCommaText(save._stageObscured),
                                         Utils::GetLeftTimeString(save.gamePlayData.playtime));
    constexpr size_t mostNamed = 10;  // those of months would push the keys off the screen
    std::vector<std::string> pids = BoughtOnlyIn(save, other);
    std::string bought;
    for (const std::string& pid : pids | std::views::take(mostNamed))
        if (auto* product = SpecDataController::Instance()->GetShoptSpecData(pid))
            bought += (bought.empty() ? "" : ", ") + ToLocalizedString(product->key_name);
    if (pids.size() > mostNamed) bought += " ...";
    return bought.empty() ? text : text + "\n" + ToLocalizedString("save_bought", bought);
}

// Once, and before anything is played on the save with less.
Task<> OfferCopy() {
    auto player = PlayerDataController::Instance();
    // Who has just brought a save over from another device has chosen already.
    bool hasChosen = !SettingsStore().GetText("sync_completed").empty();
    if (auto copy = hasChosen ? nullptr : CopyOffer::Find()) {
        std::string text;
        for (SetAsideReason reason : std::exchange(player->setAside, {}))
            text += ToLocalizedString(setAsideTexts.at(reason)) + "\n\n";
        text += ToLocalizedString("save_choose") + "\n\n" + ToLocalizedString("save_keep_current") + ": " +
                Describe(player->GetPlayerData(), *copy) + "\n" + ToLocalizedString("save_take_copy") + ": " +
                Describe(*copy, player->GetPlayerData());

        bool isLonger = copy->gamePlayData.playtime >= player->GetPlayerData().gamePlayData.playtime;
        if (co_await DialogSaveNotice::Instance()->AskToTakeCopy(text, isLonger)) CopyOffer::Take(copy);
    }
    CopyOffer::End();
}

bool HasOwnLocalSave() {
    auto player = PlayerDataController::Instance();
    return player->LocalDataExist() && !LocalSave::BelongsToAnother(player->UID);
}

// Made behind the loading view, so that their first opening does not stutter. All at once would hold that view up.
Task<> PreloadDialogs() {
    constexpr int dialogsInAFrame = 2;
    using enum DialogType;
    int made = 0;
    for (DialogType type :
         {DialogTask, DialogRole, DialogReinforce, DialogDailyReward, DialogDungeonExit, DialogSeasonSpring,
          DialogOfflineProgress, DialogShop, DialogMonsterCard, DialogDungeon, DialogMate}) {
        if (made++ % dialogsInAFrame == 0) co_await NextFrame{};
        DialogManager::Instance()->GetDialog(type);
    }
    co_await NextFrame{};
}

// Left to itself, the allocator lets each thread keep as much as its largest picture or save has ever taken. That
// speeds the start up, and is a waste from here on.
void KeepLessFreeMemory() {
    constexpr int largeBlock = 512 << 10;  // bytes
    mallopt(M_MMAP_THRESHOLD, largeBlock);
    mallopt(M_TRIM_THRESHOLD, largeBlock);
}
}

MainController::MainController()
    : _missionSystem(std::make_shared<MissionSystem>()),
      _roleStatSystem(std::make_shared<RoleStatSystem>(std::make_unique<MonsterCardSystem>())),
      _triggerSystem(std::make_shared<TriggerSystem>()),
      _rewardSystem(std::make_shared<RewardSystem>()),
      _offlineRewardSystem(std::make_shared<OfflineRewardSystem>()),
      _countDownSystem(std::make_shared<CountDownSystem>()),
      _taskSystem(std::make_shared<TaskSystem>()),
      _mateTaskSystem(std::make_shared<MateTaskSystem>()),
      _seasonEventSystem(std::make_shared<SeasonEventSystem>()),
      _specialPackageSystem(std::make_shared<SpecialPackageSystem>()),
      _options(std::make_shared<ResOptionData>()) {}

// The managers tell the attribution service of the launch as they start, so it has to run by then.
void MainController::OnCreated() {
    MonoSingleton::OnCreated();
    if (!IsAlive()) return;

    const Environment& environment = Environment::Get();
    OutsideServices::Get().attribution.Start(environment.attributionToken, environment.attributionSecret, DeviceId());
}

void MainController::OnStarted() {
    NewGameEvent::InitialLaunchFunnel(NewGameEvent::eFunnel::APP_LAUNCHED, /*stepNumber=*/-1);
    CountryCode::AsyncGetCountryCode();
    StartGame();
}

Task<> MainController::StartGame() {
    try {
        co_await RunStartSteps();
    } catch (const std::exception& error) {
        ReportFailure(std::current_exception(), "the start");
        DialogNetWorkError::Show(NetworkProblem::StartFailed, error.what(), QuitGame);
    }
}

Task<> MainController::RunStartSteps() {
    BeginStep({.progress = 0, .name = "start initialize game"});
    // Saves of the first builds know nothing of the map's rewards.
    if (SettingsStore().GetInt("LAST_BUILD_VERSION") <= 71) SettingsStore().SetInt("CHECK_REWARDED_WAVE", 1);
    co_await NextFrame{};

    BeginStep({.progress = 0.1f, .name = "prepare the services"});
    PrepareServices();
    BeginStep({.progress = 0.2f, .name = "sign in"});
    co_await SignIn();
    BeginStep({.progress = 0.3f, .name = "send version check request"});
    co_await CheckVersion();
    BeginStep({.progress = 0.4f, .name = "load tables"});
    auto keptTexts = SpecDataController::Instance()->LoadLanguageDataFromLocal();  // meanwhile
    co_await LoadTables();
    BeginStep({.progress = 0.6f, .name = "load texts"});
    if (!co_await keptTexts) co_await LoadTexts();
    SpecDataController::Instance()->Initialize();
    SpecDataController::UpdateManagedTexts();
    GameUIController::Instance()->Initialize();
    BeginStep({.progress = 0.7f, .name = "check client version"});
    co_await OfferUpdate();

    BeginStep({.progress = 0.8f, .name = "request user data"});
    co_await SetAsideOtherAccountsSave();
    LocalSave::MendFromSpare(PlayerDataController::Instance()->UID);
    co_await FetchServerSave();
    BeginStep({.progress = 0.9f, .name = "choose a save"});
    ChooseSave();
    co_await OfferCopy();
    co_await TellWhatWasSetAside();
    BeginStep({.progress = 1, .name = "set up the game"});
    if (co_await SetUpGame()) LogInfo(" :: game initialize finished!!!!! ");
    KeepLessFreeMemory();
}

void MainController::BeginStep(StartStep step) {
    InitStepProgress = step.progress;
    LogInfo(" :: {} ", step.name);
}

// What the services ask of the game, and what the save asks of them.
void MainController::PrepareServices() {
    GameSide& game = NetworkManager::Instance()->game;
    game.player = [] {
        auto player = PlayerDataController::Instance();
        if (!player->HasPlayerData()) return GameSide::Player{.uid = player->UID};
        return GameSide::Player{.uid = player->UID,
                                .level = player->GetLevel(),
                                .vipLevel = player->GetVipLevel(),
                                .vipPoint = player->GetAccumulatedVipPoint(),
                                .playTime = player->GetGamePlayData().playtime};
    };
    game.saveText = [] { return PlayerDataController::Instance()->SaveForUpload(); };
    game.knowsSave = LocalSave::KnowsServerSave;
    game.onNotSent = LocalSave::ForgetUpload;
    game.onUploaded = [](double timestamp) { PlayerDataController::Instance()->SetLastServerTimestamp(timestamp); };
    game.isInitialized = [this] { return Initialized; };
    game.showNetworkError = [](std::string error) { DialogNetWorkError::Show(NetworkProblem::RequestFailed, error); };
    game.hideNetworkError = [] { DialogNetWorkError::Instance()->Close(); };
    game.showOffline = [] { DialogNetWorkError::Show(NetworkProblem::Offline, ""); };
    game.appVersion = AppSettings::version;

    auto player = PlayerDataController::Instance();
    Hear(player->OnServerSaveWanted,
         [this](UploadWish wish) { TryRequestSetUserData(wish.minimumInterval.count(), wish.delay.count()); });
    Hear(player->OnVipLevelUp, [](int) {
        NetRequestSetMemberData::Request([](auto answer) {
            if (!answer || answer->Status != "ok")
                LogError("There's problem when request from NetRequestSetMemberData to server.");
        });
    });
}

Task<> MainController::WaitForRetry(std::string error) {
    auto pressed = std::make_shared<Signal>();
    DialogNetWorkError::Show(NetworkProblem::RequestFailed, error, [pressed] { pressed->Raise(); });
    co_await *pressed;
}

Task<> MainController::SignIn() {
    auto session = NakamaSessionApi::Instance();
    while (!co_await session->Authenticate()) co_await WaitForRetry("");
    IsNewUser = session->IsFirst();
    PlayerDataController::Instance()->SetAccount(*session->Account, IsNewUser);
    if (!IsNewUser) co_return;
    // Servers that have lost an account know nothing of its save, which must go on all the same.
    LocalSave::TakeOver(session->Account->user.id);
    Hear(OnGameInitialized, GameEventManager::FirstLogin);
    ThinkingAnalyticeCustom::Register();
}

Task<> MainController::CheckVersion() {
    std::shared_ptr<ResPacketVersionCheck> answer;
    for (int attempt = 1; !answer; ++attempt) {
        answer = co_await AnswerTo<ResPacketVersionCheck>(NetRequestVersionCheck::Request);
        if (answer) break;
        if (attempt < 6) {
            co_await Seconds(attempt);
        } else {
            co_await WaitForRetry("");
            attempt = 0;
        }
    }
    if (answer->specVersion == 0) co_await DialogUpdate::Instance()->RequireUpdate();
    TimerManager::Instance()->SetClock(Utils::ConvertFromUnixTimestamp(double(answer->ResponseTimestamp)));
    if (answer->optionData) TakeOptions(*answer->optionData);
    auto tables = SpecDataController::Instance();
    tables->SpecVersion = answer->specVersion;
    tables->LanVersion = answer->languageVersion;
}

Task<> MainController::LoadTables() {
    auto tables = SpecDataController::Instance();
    if (co_await tables->LoadSpecDataFromLocal()) co_return;
    while (!co_await tables->LoadSpecDataFromServer()) co_await WaitForRetry(DialogNetWorkError::invalidData);
    BeginStep({.progress = 0.5f, .name = "took new tables"});
}

Task<> MainController::LoadTexts() {
    while (!co_await SpecDataController::Instance()->LoadLanguageDataFromServer())
        co_await WaitForRetry(DialogNetWorkError::invalidData);
}

Task<> MainController::OfferUpdate() {
    using Result = GameConfiguration::VersionCheckResult;
    Result result = GameConfiguration::GetVersionCheckResult(*_options);
    if (result == Result::ForceUpdate) co_await DialogUpdate::Instance()->RequireUpdate();
    if (result == Result::OfferUpdate) co_await DialogUpdate::Instance()->OfferUpdate();
}

Task<> MainController::SetAsideOtherAccountsSave() {
    auto player = PlayerDataController::Instance();
    if (!LocalSave::BelongsToAnother(player->UID) || UserConfiguration::Instance().dontSave) co_return;

    if (player->LocalDataExist())
        co_await DialogSaveNotice::Instance()->Tell(ToLocalizedString("save_of_another_account"));
    LocalSave::SwitchTo(player->UID);
    FileStore().SetInt("AUTO_BUTTON", 0);
}

Task<> MainController::FetchServerSave() {
    auto player = PlayerDataController::Instance();
    for (;;) {
        auto texts = co_await NakamaStorageApi::Instance()->Download({"save_player_data", "save_metadata"});
        if (!texts) {
            LogError("UserData::res is null!");
            co_await WaitForRetry("UserData::res is null!");
            continue;
        }

        if (player->TakeServerSave((*texts)["save_player_data"], (*texts)["save_metadata"])) co_return;
        if (!co_await DialogSaveNotice::Instance()->AskToReplaceServerSave(HasOwnLocalSave())) continue;

        auto about = NakamaSessionApi::GetUserMetadata(GzipUtil::Decompress((*texts)["save_metadata"]).value_or(""));
        double agreed = std::max(player->GetLastServerTimestamp(), double(about.Save_Timestamp));
        player->SetServerSaveTimestamp(agreed);  // a copy that is taken next counts as the server's
        co_return player->SetLastServerTimestamp(agreed);
    }
}

void MainController::ChooseSave() {
    auto player = PlayerDataController::Instance();
    if (HasOwnLocalSave()) {
        player->Load(PlayerDataController::eDataPath::BOTH);
        return;
    }

    LogInfo("No local data of this account, {} data on the server", player->ServerDataExist() ? "but" : "nor");
    FileStore().SetInt("AUTO_BUTTON", 0);
    if (!player->Load(PlayerDataController::eDataPath::SERVER)) player->CreateNewPlayerData();
}

Task<> MainController::TellWhatWasSetAside() {
    auto player = PlayerDataController::Instance();
    for (SetAsideReason reason : std::exchange(player->setAside, {})) {
        std::string what = ToLocalizedString(setAsideTexts.at(reason));
        std::string next =
            ToLocalizedString("save_copy_kept", Utils::GetThousandCommaText(player->GetStage()), player->GetLevel());
        co_await DialogSaveNotice::Instance()->Tell(what + "\n\n" + next);
    }
}

Task<bool> MainController::SetUpGame() {
    auto player = PlayerDataController::Instance();
    MonsterCardSystem::Get().InitializeSystem();
    co_await player->Initialize();
    if (AppSettings::buildNumber < player->GetPlayerData().lastVersion) {
        co_await DialogUpdate::Instance()->RequireUpdate();
        co_return false;
    }
    player->GetPlayerData().lastVersion = AppSettings::buildNumber;
    co_await InitializeSystems();
    co_await PreloadDialogs();

    Initialized = true;
    GameEventManager::SessionStart();
    OnGameInitialized.Raise();
    player->LastStageClearTimeInCurrentSession = Timer::Time();
    TutorialController::Initialize();
    _missionSystem->InitializeSystem();

    // Its time in the save tells this device's uploads from those of the one that was played before.
    ThinkingAnalyticeCustom::Login();
    LogInfo("FIRST USER SAVE");
    RequestSetUserData();
    // Both ask when the player was last seen, which the loops are about to move.
    SeasonPassRules::SeasonEndCheck();
    _offlineRewardSystem->InitializeSystem();
    StartLoops();
    ORVGame::Instance()->StartWait();
    player->StartPlayTime();
    GameUIController::UpdateVipPoint();
    co_await player->GetVipInfo().ProcessLevelUp();
    ProcessRewardSync();
    CheckPostBox();
    CheckRewardedWave();
    CheckMonsterCardPointReward();
    player->GetGamePlayData().UpdateCardDailyPack();
    GameEventManager::Instance()->UpdateAppEventSystem();
    co_return true;
}

Task<> MainController::InitializeSystems() {
    auto player = PlayerDataController::Instance();
    _specialPackageSystem->InitializeSystem();
    SpecDataController::Instance()->LoadGameSpeedList(player->GetPlayerData().clover.GetLevel(CloverSlot::GameSpeed));
    player->GetBiweeklyEventDataSet().InitializeData();
    _roleStatSystem->InitializeSystem();
    Hear(player->OnUpdateNowBest,
         [](uint64_t from, uint64_t to) { MonsterCardSystem::OnUpdateNowBest(from, to, /*paymentReward=*/true); });
    _triggerSystem->InitializeSystem();
    _taskSystem->InitializeSystem();
    _mateTaskSystem->InitializeSystem();
    _seasonEventSystem->InitializeSystem();

    EliteSystem::RefreshNotification();
    RelicSystem::RefreshNotifications();
    Hear(player->OnUpdateCurrency, [](CurrencyType type) {
        if (type == CurrencyType::REINFORCE_STONE) RelicSystem::RefreshNotifications();
    });
    co_return;
}

// A save from before there were cards gets the tickets of the stages that it has behind it.
void MainController::CheckMonsterCardPointReward() {
    auto player = PlayerDataController::Instance();
    if (std::exchange(player->GetGamePlayData().firstMonsterCardPointRewarded, true)) return;

    MonsterCardSystem::OnUpdateNowBest(/*from=*/0, player->GetBestStage(), /*paymentReward=*/true);
}

Task<> MainController::CheckPostBox() {
    co_await PostHandler::Instance()->UpdatePosts();
    if (PostHandler::HasMail() && PlayerDataController::Instance()->Option().shopOpened)
        SetNotification(NotificationPath::Inbox, true);
}

void MainController::CheckRewardedWave() {
    auto player = PlayerDataController::Instance();
    bool& isChecked = player->GetGamePlayData().waveRewardedCheckFinished;
    if (std::exchange(isChecked, true)) return;
    bool isFromFirstBuilds = SettingsStore().GetInt("CHECK_REWARDED_WAVE") == 1;
    for (auto& reward : SpecDataController::Instance()->GetWaveRewardSpecDatas()) {
        if (uint64_t(reward.wave) >= player->GetBestStage()) continue;
        if (isFromFirstBuilds)
            player->AddRewardedWave(reward.id);
        else if (!player->IsRewardedWave(reward.id))
            SetNotification(NotificationPath::WorldMap, true);
    }
    SettingsStore().SetInt("CHECK_REWARDED_WAVE", 0);
    SettingsStore().SetInt("LAST_BUILD_VERSION", AppSettings::buildNumber);
}
}
