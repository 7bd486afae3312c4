// Out of a stage: forward after a clear, back after a failure.
#include "analytics/game_event_manager.h"
#include "analytics/orv_network.h"
#include "analytics/thinking_analytice_custom.h"
#include "battle/orv_entity.h"
#include "core/chance.h"
#include "core/event_manager.h"
#include "core/main_controller.h"
#include "data/save/events/biweekly_pass_points.h"
#include "data/save/game_play_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/dialogues.h"
#include "data/tables/spec_data_controller.h"
#include "events/season_event_system.h"
#include "missions/tutorial_controller.h"
#include "orv_game.h"
#include "screens/defeat_words.h"
#include "screens/progress_root_wave.h"
#include "stats/bonuses.h"
#include "stats/cc_type.h"
#include "stats/role_stat_system.h"
#include "ui/dialog_manager.h"
#include "ui/screens/safe_mode_controller.h"

namespace Orvane {
namespace {
constexpr uint64_t FastKillStages = 5;

void ReportProgress(uint64_t stage) {
    ThinkingAnalyticeCustom::Stage_Progress();
    if (stage == 13) ThinkingAnalyticeCustom::Stage_Progress13();
    if (stage == 41) ThinkingAnalyticeCustom::Stage_Progress41();
    if (stage == 60) ThinkingAnalyticeCustom::Stage_Progress60();
    ORVNetwork::StepCheck(int64_t(stage));
}

void CelebrateFastKill() {
    OrvaneGameEventManager::SendEvent(UIEvent::BossJump);
    if (!PlayerDataController::Instance()->CheckDialogueHistory(Dialogue::Leap))
        TutorialController::StartDialogue(Dialogue::Leap);

    auto panel = ProgressRootWave::Instance();
    if (!panel) return;

    panel->emphasizeIncrease = true;
    After(3, [panel] { panel->RefreshUI(); }).Real().Of(*panel);
}

bool RollStageSkip() {
    return Utils::Happens(Relic(RelicEffect::StageSkipChance) + Mastery(MasteryNode::StageSkipChance));
}

// Who knows no rebirth yet never falls below the safe stage.
uint64_t StageAfterDrop() {
    auto player = PlayerDataController::Instance();
    auto stage = int64_t(player->GetStage());
    int64_t safeStage = SpecDataController::GetOptionValue("NOT_STAGE_DOWN_LIMIT");
    if (stage <= safeStage) return stage;

    int64_t lowest = player->CheckDialogueHistory(Dialogue::Rebirth) ? 1 : std::max<int64_t>(safeStage, 1);
    return std::max(stage - SpecDataController::GetOptionValue("DEATH_DOWN_STAGE_CNT"), lowest);
}

// With a relic's buff. The hero loses all buffs when he rises.
Routine ConsoleHeroAfter(Started rebuild) {
    co_await EndOf(rebuild);
    float share = Relic(RelicEffect::AttackPerByTopSkins) * .01f;
    ORVGame::Hero()->_ccEntity->PushBuff(
        {._rNo = 77777, ._ccType = eCCType::DamagePerUp, ._duration = 10, ._value1 = share});
}

bool IsNovice() {
    return PlayerDataController::Instance()->GetLevel() <
           SpecDataController::GetOptionValue("NOVICE_GUIDE_DIALOG_LEVEL_THRESHOLD");
}
}

// --- Clear

Task<> ORVGame::StageClear(WaveClearInfo waveClearInfo) {
    constexpr float secondsUntilReward = .8f, secondsUntilNext = .5f;

    auto player = PlayerDataController::Instance();
    if (_stageType == eStageType::Relics && waveClearInfo.IsBonus && player->GetEnhanceStage() < _diff)
        player->SetEnhanceStage(_diff);
    EndPlay();

    // Both in real time, which the death of a boss does not slow down.
    DungeonClearReward(_stageType, secondsUntilReward);
    if (_stageType != eStageType::Wave) player->SaveIfAllowed();  // or a crash now would take what was won
    CancelAfterClear();
    _afterClear = After(secondsUntilNext, [=, this] { AfterClear(waveClearInfo.FadeEffect); }).Real().Of(*this);

    if (_stageType == eStageType::Wave) co_await AdvanceStage(waveClearInfo);
}

Task<> ORVGame::AdvanceStage(WaveClearInfo waveClearInfo) {
    auto player = PlayerDataController::Instance();
    ReportProgress(player->GetStage());
    MainController::EventSystem().OnStageClearCountAdded.Raise(1);  // the tasks count no stages
    if (waveClearInfo.IsBossWave) Utils::TryAddBiweeklyPassPoint(eBiweeklyEventPassPointRewardType::WaveBossClear);

    // A skip happens only below the best stage, so it never leads more than one beyond it.
    uint64_t advance = 1;
    if (waveClearInfo.IsBossWave && waveClearInfo.ElapsedBossTime < HeroStat().boss_fast_kill_jump) {
        CelebrateFastKill();
        advance = FastKillStages;
    } else if (player->GetStage() < player->GetBestStage() && RollStageSkip()) {
        advance = 2;
    }
    _endedStage = player->GetStage();
    co_await player->AddStage(advance);
}

void ORVGame::AfterClear(bool standsStill) {
    if (IsChanging()) return;
    _afterClear = After(1, [this] {
                      if (!IsChanging()) EnterStage(eStageType::Wave);
                  }).Of(*this);

    if (standsStill || _roleEntity->IsDeath()) {
        _roleEntity->_updateLock = true;
        _roleEntity->SetAnimation(eState::Idle, {.force = true});
    } else {
        _walkOn = Walk({.way = 3.5f, .seconds = 1.5f, .firstPace = .7f});
    }
}

void ORVGame::CancelAfterClear() { _afterClear.Kill(); }

// --- Failure

Task<> ORVGame::OnFailStage(eStageType stageType, std::string reason) {
    if (_isCoroutine || IsChanging()) co_return;

    BreakOffFight();
    if (auto idleScreen = SafeModeController::Instance()) idleScreen->SetDie();

    // The rebuild reads the stage only later, so it finds the one that the hero has dropped to.
    co_await EnterStage(eStageType::Wave);
    if (stageType == eStageType::Wave)
        LoseWave(reason);
    else
        ReportDungeonEnd(stageType, reason);

    // Only now, for a lost wave leads to another stage. Who leaves by himself knows why.
    if (!_defeat || reason == FailReason::Exit) co_return;
    auto stage = Utils::GetThousandCommaText(PlayerDataController::Instance()->GetStage());
    _defeat->Find<DefeatWords>()->Tell(reason, stageType == eStageType::Wave
                                                   ? ToLocalizedString("defeat_advice", stage)
                                                   : ToLocalizedString("defeat_advice_dungeon"));
}

void ORVGame::GiveUpRun() {
    if (_stageType == eStageType::Wave) return;

    BreakOffFight();
    ReportDungeonEnd(_stageType, FailReason::Exit);
}

void ORVGame::BreakOffFight() {
    _roleEntity->_ccEntity->AllReset();
    for (const auto& enemy : ORVEntity::Instance()->_enemyTeamList)
        if (enemy) enemy->_protected = true;  // from what is still in the air
}

void ORVGame::LoseWave(const std::string& reason) {
    if (Relic(RelicEffect::AttackPerByTopSkins) != 0) life.Start([this] { return ConsoleHeroAfter(_rebuild); });

    auto player = PlayerDataController::Instance();
    _endedStage = player->GetStage();
    GameEventManager::StageFailed(_endedStage, reason);
    player->SetStage(StageAfterDrop());
    RefreshTempBgIdx();  // a way back needs no banner

    int failures = ++player->GetGamePlayData().wavefailCount;
    After(1, [failures] {
        OrvaneGameEventManager::SendEvent(TriggerEvent::DungeonFail, failures);
        TutorialController::RemindAgain(failures);
    });
    CountNoviceFailure(reason);
}

void ORVGame::CountNoviceFailure(const std::string& reason) {
    if (IsNovice() && (reason == FailReason::PlayerDead || reason == FailReason::TimeOut)) {
        ++MainController::Instance()->session.StageFailCount;
        int timeout = SpecDataController::GetOptionValue("NOVICE_STAGE_FAIL_COUNT_TIMEOUT");
        life.Start([this, timeout] { return NovicePlayerDeadTimer(timeout); });
    }
    life.Start([this] { return ShowNoviceGuide(); });
}

// A finger that is down when he falls is lifted first; keys that steer may stay down. If it is lifted in a boss's
// fight, the guide is left to his next fall.
Routine ORVGame::ShowNoviceGuide() {
    co_await Until([] { return !DialogManager::IsPlayerPressing(); });

    int& failures = MainController::Instance()->session.StageFailCount;
    bool isDue = failures >= SpecDataController::GetOptionValue("NOVICE_STAGE_FAIL_COUNT_THRESHOLD");
    bool isInAFight = IsPlaying() && !IsAtRest();
    if (!isDue || isInAFight || DialogManager::IsPlayerBusy()) co_return;

    failures = 0;
    DialogManager::Instance()->Open(DialogType::DialogNoviceGuide);
}

// Forgets one failure after so many seconds, unless the guide has wiped them all by then.
Routine ORVGame::NovicePlayerDeadTimer(int timeout) {
    for (int second = 0; MainController::Instance()->session.StageFailCount > 0; ++second) {
        if (second >= timeout) {
            --MainController::Instance()->session.StageFailCount;
            co_return;
        }
        co_await Seconds(1);
    }
}
}
