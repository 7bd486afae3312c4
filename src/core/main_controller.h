// The root of the running game. It brings the game from its first frame to the first save (main_start.cpp), keeps its
// systems moving and its save on the server (main_loops.cpp), and is what every part of the game reaches.
#pragma once
#include "mono_singleton.h"
#include "notification_system.h"

namespace Orvane {

class CountDownSystem;
class EquipmentBuffSystem;
class MateTaskSystem;
class MissionSystem;
class OfflineRewardSystem;
class RewardSystem;
class RoleStatSystem;
class SeasonEventSystem;
class SpecialPackageSystem;
class TaskSystem;
class TriggerSystem;
enum class eSynergy;
struct ResOptionData;
struct RewardData;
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
    MainController();

    float InitStepProgress = 0;  // how far the start is, 0 to 1
    bool Initialized = false;    // the save is there and everything is set up
    Event<> OnGameInitialized;
    // Acts now if the game is initialised, else when it is and the owner still lives.
    template <class Action> void WhenInitialized(Component& owner, Action action) {
        if (Initialized) return action();
        owner.Hear(OnGameInitialized, std::move(action));
    }
    bool IsNewUser = false;  // the account was made by this start
    bool StopSave = false;   // the save has moved to another account: nothing of it is written any more
    GameSession session;

    // Its systems
    MissionSystem& GetMissionSystem() const { return *_missionSystem; }
    RoleStatSystem& GetRoleStatSystem() const { return *_roleStatSystem; }
    OfflineRewardSystem& GetOfflineRewardSystem() const { return *_offlineRewardSystem; }
    TaskSystem& GetTaskSystem() const { return *_taskSystem; }
    SpecialPackageSystem& GetSpecialPackageSystem() const { return *_specialPackageSystem; }
    static SeasonEventSystem& EventSystem() { return *Instance()->_seasonEventSystem; }
    EquipmentBuffSystem& GetEquipmentBuffSystem() const;
    int GetMonsterCardSynergyCount(eSynergy synergyType, int presetId) const;
    int GetMonsterCardSynergyCount(eSynergy synergyType) const;  // of the cards in use
    void UpdateCountDownSystemOne();                             // for a screen that has just started a purification

    static void ShowCardPointRewardAlert(const std::vector<RewardData>& rewards, uint64_t stage);

    // The application is put away, and comes back
    Task<> LeaveApplication();
    Task<> ResumeApplication();

    // The server's copy of the save
    void ForceSaveUserData();                                        // now
    void TryRequestSetUserData(float minimumInterval, float delay);  // soon, seconds; a newer request replaces it

    // Red dots
    void SetNotification(std::string_view path, bool value) { _notifications.Find(path).SetValue(value); }
    Notification* GetNotification(std::string_view path);  // none for no path

    void SetInputLock(bool locked);
    static void QuitGame();  // with the save as it is now

protected:
    void OnCreated() override;
    void OnStarted() override;

private:
    // From sign-in to the tables
    Task<> StartGame();
    Task<> RunStartSteps();
    void PrepareServices();
    struct StartStep {
        float progress;
        const char* name;
    };
    void BeginStep(StartStep step);
    Task<> WaitForRetry(std::string error);
    Task<> SignIn();
    Task<> CheckVersion();
    Task<> LoadTables();
    Task<> LoadTexts();
    Task<> OfferUpdate();

    // From the save to the running game
    Task<> SetAsideOtherAccountsSave();
    Task<> FetchServerSave();
    void ChooseSave();
    Task<> TellWhatWasSetAside();
    Task<bool> SetUpGame();
    Task<> InitializeSystems();
    void StartLoops();
    void CheckRewardedWave();
    void CheckMonsterCardPointReward();
    Task<> CheckPostBox();

    // The loops
    struct Loop;
    Routine KeepUpdating(Loop loop);
    Task<> UpdateCachedStat();
    Task<> UpdateOfflineSystem();
    Task<> UpdateCountDownSystem();
    Task<> UpdateTaskeSystem();
    Task<> UpdateSeasonEventSystem();
    Task<> UpdateBiweeklyEvent();
    Task<> UpdateMateTaskNotifications();

    Routine KeepSaving();
    Routine RequestSetUserDataWait(float minimumInterval, float delay);
    Task<> UploadAfterVersionCheck();
    Task<> RequestSetUserData();
    Task<> ProcessRewardSync();
    void TakeOptions(const ResOptionData& options);

    std::shared_ptr<MissionSystem> _missionSystem;
    std::shared_ptr<RoleStatSystem> _roleStatSystem;
    std::shared_ptr<TriggerSystem> _triggerSystem;
    std::shared_ptr<RewardSystem> _rewardSystem;
    std::shared_ptr<OfflineRewardSystem> _offlineRewardSystem;
    std::shared_ptr<CountDownSystem> _countDownSystem;
    std::shared_ptr<TaskSystem> _taskSystem;
    std::shared_ptr<MateTaskSystem> _mateTaskSystem;
    std::shared_ptr<SeasonEventSystem> _seasonEventSystem;
    std::shared_ptr<SpecialPackageSystem> _specialPackageSystem;

    std::shared_ptr<ResOptionData> _options;  // as the server has sent them last
    NotificationSystem _notifications;
    std::shared_ptr<Period::Running> _waitingRequest;
    double lastSaveRequested = 0;  // seconds of the battle's clock
    FIELDS()
};
}
