// Into a stage: the cover that comes, the rebuild behind it, the hero's walk, and the start of the run.
#include <malloc.h>

#include "battle/orv_entity.h"
#include "core/event_manager.h"
#include "core/main_controller.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/dialogues.h"
#include "data/tables/spec_data_controller.h"
#include "effects/orv_sound.h"
#include "enemies/warning_mark.h"
#include "engine/time/attempt.h"
#include "engine/ui/graphics.h"
#include "engine/ui/motions.h"
#include "field/follower_controller.h"
#include "game_controller.h"
#include "missions/offline_reward_system.h"
#include "missions/screens/ui_mission.h"
#include "missions/tutorial_controller.h"
#include "offers/due_offers.h"
#include "orv_game.h"
#include "rebirth_rules.h"
#include "screens/hud_keys.h"
#include "screens/journey.h"
#include "stats/role_stat_system.h"
#include "ui/dialog_manager.h"
#include "ui/flourishes.h"
#include "ui/game_ui_controller.h"
#include "ui/screens/bar_bottom.h"

namespace Orvane {
namespace {
constexpr float FadeOutSeconds = .35f, RebuildSeconds = 1.5f, RunStartSeconds = 2;
constexpr int WavesBetweenCleanUps = 50, WavesBetweenTrims = 5;
constexpr float CleanUpSeconds = .5f;
constexpr int ToTheRight = 1;

void GiveFreeMemoryBack() { malloc_trim(0); }

// Behind the black: letters and pictures that are no longer seen make room, and free memory goes back to the system.
void CleanUp() {
    Graphics::Get().pictures.Trim();
    Graphics::Get().glyphs.Trim();
    GiveFreeMemoryBack();
}

void CloseDialogsFor(eStageType type) {
    if (type != eStageType::Wave && !GameUIController::IsSafeMode()) DialogManager::Instance()->CloseAll();
}

void ShowKey(const Ref<Node>& key, bool isShown) {
    if (key) key->SetActive(isShown);
}

bool IsRebirthLessonDue() {
    constexpr uint64_t latestStage = 50;
    auto player = PlayerDataController::Instance();
    if (player->CheckDialogueHistory(Dialogue::Rebirth)) return false;

    auto option = SpecDataController::GetOptionValue;
    bool isStuck = player->GetGamePlayData().wavefailCount >= option("ROLE_DEAD_COUNT_FOR_RETURNING_TUTORIAL") &&
                   std::cmp_greater_equal(player->GetStage(), option("NOT_STAGE_DOWN_LIMIT"));
    return isStuck || player->GetBestStage() >= latestStage;
}

// From its lesson on, which comes before the first rebirth can: until then the key is a goal.
bool HasRebirthKey() { return PlayerDataController::Instance()->CheckDialogueHistory(Dialogue::Rebirth); }
}

Task<bool> ORVGame::EnterStage(eStageType type, Entry entry) {
    CancelAfterClear();
    if (_isCoroutine && entry != Entry::Forced) co_return false;

    try {
        co_await EnterStageWait(type, entry);
        co_return true;
    } catch (...) {
        _isCoroutine = false;
        if (type != eStageType::Wave) GameUIController::ShowAll();
        Recover(std::current_exception());
    }
    co_return false;
}

Task<> ORVGame::EnterStageWait(eStageType type, Entry entry) {
    bool isSideTrip = type != eStageType::Wave;
    _isCoroutine = true;
    if (isSideTrip) {
        GameUIController::HideAll();
        HudKeys::Instance()->RefreshDungeonTitleUI(type);
    }
    if (_isChangeStage && entry != Entry::Forced) co_await Until([this] { return !_isChangeStage; });
    CloseDialogsFor(type);

    // A forced entry overtakes the change that is under way.
    _nextWave.Kill();
    _recovery.Kill();
    _isCoroutine = false;
    _isChangeStage = true;
    Attempt("the shop's red dots", [this] { RefreshShopNoti(); });
    if (isSideTrip) {
        // The entry is paid for: no flight may take the hero away while the screen is black.
        auto keys = HudKeys::Instance();
        for (const auto& key : {keys->buttonRebirthRoot, keys->rushButtonRoot}) ShowKey(key, /*isShown=*/false);

        GameController::Instance()->ResetCoolTimes();
        ORVSound::StopBgm();
        GameUIController::ShowAll();
    }

    bool staysOnTheWay = _stageType == eStageType::Wave && type == _stageType;
    bool walksOn = staysOnTheWay && _walkOn.IsRunning() && !_roleEntity->IsDeath();
    _stageType = type;
    MainController::Instance()->GetRoleStatSystem().OnUpdateReinforceStats();
    EndPlay();
    co_await SettleRush();  // first, for the banner of the land where he comes down
    FadeOutOfStage(walksOn);
    PlayerDataController::Instance()->GetPlayerData().profile.RefreshDayCount();

    if (_waveCnt < WavesBetweenCleanUps) {
        if (_waveCnt % WavesBetweenTrims == 0) After(FadeOutSeconds, GiveFreeMemoryBack);
        co_return co_await ResetStage(RebuildSeconds, FadeInSeconds);
    }

    After(FadeOutSeconds, CleanUp);
    co_await ResetStage(RebuildSeconds + CleanUpSeconds, FadeInSeconds);
    _waveCnt = 0;
}

void ORVGame::EndPlay() {
    _isPlaying = false;
    if (_defeat) _defeat->SetActive(false);
    WarningMark::CallOff();
    Attempt("the controls at the end of a stage", [] {
        GameController::Instance()->ClearInput();
        GameController::Instance()->AllSlderHide();
    });
}

void ORVGame::FadeOutOfStage(bool walksOn) {
    bool isNewLand = IsBgChangeUI() && _stageType == eStageType::Wave;
    InGameFade(Opaque, FadeOutSeconds, [this, isNewLand] {
        if (isNewLand) Replay(*_goBgChangeUI);
    });
    _roleEntity->_updateLock = true;
    if (!_journey) return;

    auto* journey = _journey->Find<Journey>();
    walksOn && !isNewLand ? journey->Begin(_endedStage, PlayerDataController::Instance()->GetStage()) : journey->End();
}

// Not at once, or a failure that stays would never let the frame end.
void ORVGame::Recover(std::exception_ptr failure) {
    constexpr float pause = 1;
    ReportFailure(std::move(failure), "a stage change");

    _nextWave.Kill();
    _isChangeStage = false;
    _isPlaying = false;
    _recovery.Kill();
    _recovery = After(pause, [this] { EnterStage(eStageType::Wave); }).Of(*this);
}

// --- The rebuild

Task<> ORVGame::ResetStage(float delay, float fadeSpeed) {
    StopDungeon();
    if (_rebuild) _rebuild->Stop();
    _rebuild = life.Start([=, this] { return Rebuild(delay, fadeSpeed); });
    co_return;
}

void ORVGame::StopDungeon() {
    for (const auto& run : _dungeonList)
        if (run) run->Stop();
}

Routine ORVGame::Rebuild(float delay, float fadeSpeed) {
    co_await Seconds(delay);
    try {
        co_await BuildStage(fadeSpeed);
    } catch (...) {
        Recover(std::current_exception());
    }
}

Task<> ORVGame::BuildStage(float fadeSpeed) {
    Attempt("the HUD of a stage", [this] { LayOutHud(); });

    _walkOn.Kill();
    _roleEntity->ResetEntity();
    _roleEntity->SetDirection(ToTheRight);
    _roleEntity->GetNode().SetPosition({});

    RefreshBgm(_stageType);
    co_await RefreshBg(_stageType);
    InGameFade(Transparent, fadeSpeed);
    FollowerController::Instance()->ForceMove({});
    Attempt("the title of a stage", [this] { HudKeys::Instance()->RefreshDungeonTitleUI(_stageType); });

    if (_stageType == eStageType::Tutorial) {
        _isChangeStage = false;  // it has no run to wait for
    } else {
        NextWave();
        RoleMove();
        MainController::Instance()->GetOfflineRewardSystem().UpdateSystem(/*force=*/true);
        PlayerDataController::Instance()->saveCalled = true;
    }
    Attempt("the ability buttons", [] { GameController::Instance()->RefreshUnlockAbility(); });
}

void ORVGame::LayOutHud() {
    CloseDialogsFor(_stageType);

    ShowKey(GameController::Instance()->buttonAutoRoot, _stageType != eStageType::Master);
    ShowKey(HudKeys::Instance()->buttonRebirthRoot, _stageType == eStageType::Wave && HasRebirthKey());
    if (auto bar = BarBottom::Instance()) {
        bar->UpdateTabs();
        bar->UpdateAuto();
    }
    if (UIMission* card = GameUIController::GetUIMission())
        _stageType == eStageType::Wave ? card->Show() : card->Hide();
}

void ORVGame::NextWave() {
    ++_waveCnt;
    _nextWave = After(RunStartSeconds, [this] { StartRun(); }).Of(*this);
    if (!_isCoroutine) OrvaneGameEventManager::SendEvent(WaveEvent::WaveStart, 0);
}

Task<> ORVGame::StartRun() {
    _isChangeStage = false;
    if (_isCoroutine) co_return;

    Ref<Dungeon> run = size_t(_stageType) < _dungeonList.size() ? _dungeonList[size_t(_stageType)] : Ref<Dungeon>();
    try {
        // A shot of the last stage may have found the hero on the way in, while no failure counted.
        if (_roleEntity->IsDeath()) {
            _roleEntity->ResetEntity();
            RefreshBgm(_stageType);  // a death stops the music
        }
        _isPlaying = true;
        co_await run->Init();
        if (!DialogManager::IsPlayerBusy()) Attempt("the offers of a stage", Offers::EnrollDue);
    } catch (...) {
        if (run && run->play) throw;  // it goes on without what has failed
        Recover(std::current_exception());
    }
}

// --- Fades

void ORVGame::InGameFade(float fadeValue, float duration, std::function<void()> callBack) {
    _fade.Kill();
    _sprInGameFade->GetNode().SetActive(true);

    bool isTutorial = _stageType == eStageType::Tutorial;
    _fade = FadeTo(*_sprInGameFade, fadeValue, duration).OnComplete([=, this] {
        if (fadeValue == Transparent) _sprInGameFade->GetNode().SetActive(false);
        if (isTutorial) return;

        if (callBack) callBack();
        if (fadeValue == Transparent) OnFadedIn();
        if (fadeValue == Opaque) ORVEntity::Instance()->EntityEnemyAllKill();
    });
}

// Whoever was reborn before his best stage was in view hears of it where he has landed.
void ORVGame::OnFadedIn() {
    auto player = PlayerDataController::Instance();
    GamePlayData& played = player->GetGamePlayData();
    bool isOnAWave = _stageType == eStageType::Wave && !IsHeroAway();
    if (isOnAWave && played.UpdateMaxReachedStage(int(player->GetBestStage())))
        OrvaneGameEventManager::SendEvent(TriggerEvent::FirstEnterStage, played.maxReachedStage);
}

void ORVGame::AbilityFade(float fadeValue, float duration) {
    _dimming.Kill();
    if (_abilityFade) _dimming = FadeTo(*_abilityFade, fadeValue, duration);
}

// --- The hero comes

void ORVGame::RoleMove() {
    constexpr float wakingSeconds = 1.5f;
    if (_stageType == eStageType::Stone || _isCoroutine) return;

    if (std::exchange(_isRush, false)) {
        ORVSound::PlaySingleSound("yinxiao_juese_chongsheng_02");
        ShowRushReward();
        MainController::Instance()->ForceSaveUserData();
    }

    if (std::exchange(_isRebirthing, false)) {
        ORVSound::PlaySingleSound("yinxiao_juese_chongsheng_02");
        After(wakingSeconds, [this] { ShowRebirthReward(); }).Of(*this);
    } else if (!_walkIn.IsRunning()) {
        _walkIn = Walk({.way = 5.2f, .seconds = 1.75f}).OnComplete([this] { OnArrival(); });
    }
}

Tween ORVGame::Walk(Stroll stroll) {
    RoleEntity& hero = *_roleEntity;
    hero.SetDirection(ToTheRight);
    hero._updateLock = true;
    hero.SetAnimation(eState::Move, {.timeScale = stroll.firstPace, .force = true});
    hero.RefreshOrder();
    ORVSound::PlaySingleSound("yinxiao_juese_yidong");

    // What the hero was doing before may end on the way, and unlock it or turn it round.
    return MoveXTo(hero.GetNode(), hero.GetPosition().x + stroll.way, stroll.seconds)
        .Ease(Ease::Linear)
        .OnUpdate([this] {
            _roleEntity->_updateLock = true;
            _roleEntity->SetDirection(ToTheRight);
            _roleEntity->SetAnimation(eState::Move);
        });
}

void ORVGame::OnArrival() {
    _roleEntity->LetGo();
    _roleEntity->SetAnimation(eState::Idle, {.force = true});

    auto player = PlayerDataController::Instance();
    if (!player->Option().shopOpened) {
        player->ShopOpenCheck();
        HudKeys::Instance()->RefreshDailyRwdBtn();
    }
    bool staysOnAWave = _stageType == eStageType::Wave && !_isCoroutine;
    if (staysOnAWave && IsRebirthLessonDue()) {
        ShowKey(HudKeys::Instance()->buttonRebirthRoot, /*isShown=*/true);
        if (Utils::IsFarEnoughForRebirth())
            player->AddDialogueHistory(Dialogue::Rebirth);  // it would tell him to come so far
        else
            TutorialController::StartDialogue(Dialogue::Rebirth);
    }
    if (!player->Option().monsterCardOpened) player->MonsterCardOpenCheck();
    player->MateOpenCheck();
}
}
