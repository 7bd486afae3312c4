// The stage controller: which kind of stage is played, and the way from one stage to the next.
//
//   EnterStage → covered (0.35 s) → rebuild (1.5 s) → the hero walks in → the run begins (3.5 s) → StageClear or
//   OnFailStage → EnterStage
//
// The rules inside a stage are those of its run controller, a Dungeon. The parts of this class:
//   orv_game.cpp          the start, land and music    orv_game_dungeons.cpp   what a side dungeon pays
//   orv_game_entry.cpp    into a stage                 orv_game_growth.cpp     what a kill pays, and levels
//   orv_game_outcome.cpp  clear and failure            orv_game_services.cpp   mates, and the shop's red dots
//   orv_game_tutorial.cpp the stage of the opening
//   orv_game_rebirth.cpp, orv_game_rush.cpp            the two flights; orv_game_flight.cpp has what they share
#pragma once
#include "battle/fight.h"
#include "dungeons/dungeon.h"
#include "engine/ui/image.h"
#include "engine/ui/sprite.h"
#include "field/bg_spawner.h"
#include "rush_rules.h"
#include "wave_clear_info.h"

namespace Orvane {

class GhostEntity;
class RushController;
struct EnhanceDungeonData;
struct Mate;
struct RewardData;
struct WaveRewardSpecData;
struct WeaponProficiency;

// Why a stage was lost, in the words of the reports.
namespace FailReason {
inline constexpr char PlayerDead[] = "player_dead", TimeOut[] = "time_out", Exit[] = "exit", StoneBroken[] = "fail";
}

class ORVGame : public Fight {
public:
    static Ref<ORVGame> Instance() { return _instance; }

    static constexpr float Opaque = 1, Transparent = 0;  // of a fade
    enum class Entry { InTurn, Forced };                 // a forced one is never dropped, and waits for no other

    bool IsAtRest() const;       // nothing is about to come, and no boss fights against the clock
    static bool IsLevelUpDue();  // it waits until the hero is at rest, and offers wait for it
    static bool IsNamingLand();  // or about to, and words would lie over the name
    static bool RushLocked() { return Instance() && Instance()->rushLock; }

    static bool IsBossStage(uint64_t stage);
    static bool IsBeatenEnd(uint64_t stage);            // the last stage there is, and its king has fallen
    static const WaveRewardSpecData& CurrentSegment();  // the piece of the world map that the stage lies in

    // The start
    void OnGameInitialized();  // the first fade-in, for a player who has finished the tutorial
    Task<> StartWait();        // hero, mates and the first stage, once the game is set up

    // The stage of the opening
    Task<> StartTutorialLevel();
    void ExitTutorial();

    // Land, music and HUD
    void RefreshBgm(eStageType stageType);
    void PlayLandMusic();
    Task<> RefreshBg(eStageType stageType);
    void RefreshTempBgIdx();  // the banner of the current land counts as shown
    void SetActiveUiCanvas(bool active);

    // Into a stage. Whatever fails on the way, the wave stage is entered again.
    // It lasts until the rebuild is scheduled. False: the request was dropped or has failed, so nothing may be spent.
    Task<bool> EnterStage(eStageType type, Entry entry = Entry::InTurn);
    Task<> ResetStage(float delay, float fadeSpeed);  // schedules the rebuild; both in seconds
    void StopDungeon();
    void InGameFade(float fadeValue, float duration, std::function<void()> callBack = {});  // opaque kills all enemies
    void AbilityFade(float fadeValue, float duration) override;                             // dims the ground

    // What units ask
    Vec2 MoveDirection() const override;
    bool AreWordsCovered() const override;
    Color Shade() const override;

    // Out of a stage
    Task<> StageClear(WaveClearInfo waveClearInfo);
    Task<> OnFailStage(eStageType stageType, std::string reason);
    void GiveUpRun();  // of a side dungeon, if one goes on: its entry is spent
    // Pays that of the level `_diff` at once, and shows it after the pause. Also for a dungeon that is swept.
    Task<> DungeonClearReward(eStageType stageType, float pause = 0);
    void DungeonCountCheck();   // a new day brings the free entries back
    Event<> OnEventClearStage;  // after the reward of every clear

    // What kills bring
    uint64_t AddGold(const Entity& entity);  // how much
    void AddAbilityPoint(const Entity& entity);
    void AddExp(int addExp);
    Event<> OnEventLevelUp;  // once for each level

    // Mates and the shop
    void MateRefreshIngame();
    void RefreshShopNoti();
    void ShopAdFreeCoolTimeCheck();

    // Rebirth and rush
    void Rebirth();
    void Rush();
    bool ExtraRush(RushKind kind);  // in the air. False: it was refused
    Task<> SettleRush();            // at the landing, or where the game is closed in the air
    const RushFlight& CurrentRush() const { return _rush; }
    Event<> OnEventRebirth;  // after either

    bool _isCoroutine = false;  // an entry, a rebirth or a rush waits for its turn: no other entry is taken
    bool rushLock = false;      // from the start of a rebirth until its reward is shown
    int _rushCnt = 0;           // stages that the rush skips

    // The side dungeon that is played
    int _diff = 0;            // its level, from 0
    int _goldStageCount = 0;  // collected in the gold dungeon
    std::shared_ptr<EnhanceDungeonData> _selectEnhanceData;

    // What the level-up dialog sums up while it is open
    int _levelUpStartLv = 0;  // the level before; 0: it is not open
    int _levelUpJewel = 0, _levelUpPoint = 0;

    // A field for units alone has none of these.
    Optional<BGSpawner> backgroundSpawner;
    Optional<Image> _sprInGameFade;
    Optional<Sprite> _abilityFade;
    Optional<Node> _goBgChangeUI, MateListRoot;
    std::vector<Ref<Dungeon>> _dungeonList;  // by eStageType

protected:
    void OnCreated() override;
    void OnStarted() override;

private:
    static constexpr float FadeInSeconds = 1.5f;
    struct Stroll {
        float way, seconds;  // world units to the right
        float firstPace = 1;
    };

    struct Course {
        float way, seconds;          // world units to the right
        float lift, takeOffSeconds;  // of the figure above the hero's place
    };

    void OnBackKey();
    void BeginSession();
    void WalkIntoTutorial();
    Task<> EnterFirstStage();
    bool IsBgChangeUI();
    void ResetTime();

    Task<> EnterStageWait(eStageType type, Entry entry);
    void FadeOutOfStage(bool walksOn);
    void OnFadedIn();
    Routine Rebuild(float delay, float fadeSpeed);
    Task<> BuildStage(float fadeSpeed);
    void LayOutHud();
    void NextWave();
    Task<> StartRun();
    void RoleMove();
    Tween Walk(Stroll stroll);
    void OnArrival();
    void Recover(std::exception_ptr failure);

    bool IsChanging() const { return _isChangeStage || _isRebirthing || _isRush; }
    void EndPlay();
    Task<> AdvanceStage(WaveClearInfo waveClearInfo);
    void AfterClear(bool standsStill);
    void CancelAfterClear();  // the walk has not begun, or the next entry: neither comes
    void BreakOffFight();
    void LoseWave(const std::string& reason);
    void CountNoviceFailure(const std::string& reason);
    Routine ShowNoviceGuide();
    Routine NovicePlayerDeadTimer(int timeout);
    void ReportDungeonEnd(eStageType stageType, const std::string& result);

    void PayKill(const EntityEnemy& enemy, eStageType stageType);
    void LevelUp();
    Routine TellLevelUp(int level, std::vector<RewardData> rewards);
    Routine TellUntoldLevels();
    void ShowLevelUp(int level, std::vector<RewardData> rewards);
    void OnWeaponLevelUp(const WeaponProficiency& proficiency);

    void ShowGhost(const Mate& mate, size_t slot);

    Task<> Fly(Task<> flight);  // and land after it
    Task<> LeaveBattle();       // waits for a stage change that is under way
    void TakeOff(Course course);
    void FlyOff(Course course);
    void Land();

    Task<> RebirthWait();
    void ShowRebirthReward();

    Task<> RushWait();
    void CloseRushScreen();
    void FadeOutOfRush();
    void ResetartRush();
    void Surge();
    void RestartRushFx(int index);
    void ShowRushReward();
    Routine UpdateRushCool();

    static inline Ref<ORVGame> _instance;
    int _mapIdx = 0;                     // the land whose banner was shown last, from 0
    uint64_t _endedStage = 0;            // the last that was won or lost
    int _waveCnt = 0;                    // since memory was last given back
    std::vector<Ref<Canvas>> _uiCanvas;  // those of the HUD while they are hidden
    Started _rebuild;
    Tween _fade, _dimming, _nextWave, _afterClear, _recovery;
    Tween _walkIn, _walkOn;  // into a stage, and out of a cleared one

    uint64_t _rebirthStoneCnt = 0;  // paid, and not shown yet
    RushFlight _rush;
    Ref<RushController> _cvsRush;
    Tween _flight, _surge, _rushFade, _rushLanding;
    std::vector<Ref<Node>> _goReturnFx, _goRushFx, _goRushFxOld;  // a rush is golden from a high VIP level on
    Optional<Sprite> RushBgFade;                                  // darkens the sky from the first extra rush on
    Optional<Node> _dream, _defeat, _journey;

    std::map<std::string, Ref<GhostEntity>> _mateList;  // all that were ever shown, by their prefab
    std::vector<Subscription> _mateChanges;

    FIELDS_OF(Fight, backgroundSpawner, _sprInGameFade, _abilityFade, _goBgChangeUI, MateListRoot, _dungeonList,
              _goReturnFx, _goRushFx, _goRushFxOld, RushBgFade, _dream, _defeat, _journey)
};
}
