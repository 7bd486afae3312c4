// The root of the running game. It brings the game from its first frame to the first save (main_start.cpp), keeps its
// systems moving and its save on the server (main_loops.cpp), and is what every part of the game reaches.
#pragma once
#include "backend/packets.h"
#include "game_systems.h"
#include "mono_singleton.h"
#include "notification_system.h"

namespace Orvane {

struct TitleSpecData;

// What the stages and side dungeons remember from one try to the next, until the game ends.
struct GameSession {
    int StageFailCount = 0;                                           // of a novice, lately
    const TitleSpecData* _sellectedDungeonMasterTitleSpec = nullptr;  // the title that is fought for
    int _masterDungeonLevelAmount = 15, _masterDungeonLevel = 1;
    bool _isCurrentDungeonEnterFree = false;
};

class MainController : public MonoSingleton<MainController> {
public:
    float InitStepProgress = 0;  // how far the start is, 0 to 1
    bool Initialized = false;    // the save is there and everything is set up
    Event<> OnGameInitialized;
    bool IsNewUser = false;  // the account was made by this start
    bool StopSave = false;   // the save has moved to another account: nothing of it is written any more
    GameSession session;

    MissionSystem missionSystem;
    DungeonSystem dungeonSystem;
    RoleStatSystem roleStatSystem;
    TriggerSystem triggerSystem;
    RewardSystem rewardSystem;
    OfflineRewardSystem offlineRewardSystem;
    CountDownSystem countDownSystem;
    TaskSystem taskSystem;
    MateTaskSystem mateTaskSystem;
    SeasonEventSystem seasonEventSystem;
    SpecialPackageSystem specialPackageSystem;

    // The server's copy of the save
    void ForceSaveUserData();                                        // now
    void TryRequestSetUserData(float minimumInterval, float delay);  // soon, seconds; a newer request replaces it
    void CheckRewardSync() { ProcessRewardSync(); }                  // pays once for a save that has come over

    // Red dots
    void SetNotification(std::string_view path, bool value) { _notifications.Find(path).SetValue(value); }
    Notification* GetNotification(std::string_view path);  // none for no path

    void SetInputLock(bool locked);
    static void QuitGame();  // with the save as it is now

protected:
    void OnStarted() override;

private:
    // From sign-in to the tables
    Task<> StartGame();
    void PrepareServices();
    void Reach(float progress, const char* what);
    Task<> WaitForRetry(std::string error);
    Task<> SignIn();
    Task<> CheckVersion();
    Task<> LoadTables();
    Task<> LoadTexts();
    Task<> OfferUpdate();

    // From the save to the running game
    Task<> FetchServerSave();
    void ChooseSave();
    Task<bool> SetUpGame();
    void StartLoops();
    void CheckRewardedWave();
    Task<> CheckPostBox();

    struct Pace {
        GameSystem* system;
        float seconds;
        bool inRealTime;  // else faster and slower with the battle
    };
    Routine KeepUpdating(Pace pace);
    Task<> ResumeApplication();
    Routine KeepSaving();
    Routine RequestSetUserDataWait(float minimumInterval, float delay);
    Task<> UploadAfterVersionCheck();
    Task<> RequestSetUserData();
    Task<> ProcessRewardSync();
    void TakeOptions(const ResOptionData& options);

    ResOptionData _options;  // as the server has sent them last
    NotificationSystem _notifications;
    std::shared_ptr<Period::Running> _waitingRequest;
    double lastSaveRequested = 0;  // seconds of the battle's clock
    FIELDS()
};
}
