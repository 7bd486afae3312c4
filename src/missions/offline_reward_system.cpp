#include "offline_reward_system.h"

#include "abilities/ability_formulas.h"
#include "analytics/outside_services.h"
#include "core/dates.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "core/timer.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/ui/user_interface.h"
#include "screens/dialog_offline_progress.h"
#include "stage/orv_game.h"
#include "stage/screens/progress_root_wave.h"
#include "stage/stage_formulas.h"
#include "stats/role_stat_system.h"
#include "ui/dialog_manager.h"

namespace Orvane {
namespace {
int Option(std::string_view key) { return SpecDataController::GetOptionValue(key); }

void CancelReminders() {
    OutsideServices::Get().localNotifications.Cancel(LocalNotification::BestStageNear);
    OutsideServices::Get().localNotifications.Cancel(LocalNotification::BestStageReached);
}

// The hero's own bonus raises everything, that of the key only gold and ability stones.
OfflineReward WithBonus(OfflineReward reward) {
    float own = 1 + HeroStat().offline_ad_add_reward_per * .01f;
    float ofKey = float(Option("OFFLINE_BONUS_PER")) / 100;

    reward.exp = ToWhole<int>(own * float(reward.exp));
    reward.gold = ToWhole<uint64_t>(ofKey * double(reward.gold) * own);
    reward.abilityPoint = ToWhole<uint64_t>(ofKey * double(reward.abilityPoint) * own);
    return reward;
}
}

void OfflineRewardSystem::InitializeSystem() {
    _input.push_back(Touches::Get().onPress.Subscribe([this](Vec2, Node*, bool) { OnInput(); }));
    _input.push_back(UserInterface::Get().keyboard.onPress.Subscribe([this](Key) { OnInput(); }));
    CancelReminders();
    ProcessReward();
}

void OfflineRewardSystem::UpdateSystem(bool force) {
    if (!IsRewardInProgress() && !IsLeftStanding()) NoteThatPlayerIsHere();
    if (!IsOpen()) return;

    if (DialogManager::IsOpened(DialogType::DialogOfflineProgress)) ProcessReward();
    if (!force && float(updateCount++) <= Utils::GetOfflineStageSec()) return;

    updateCount = 0;
    ScheduleReminders();
}

void OfflineRewardSystem::OnInput() {
    if (IsLeftStanding()) OnResume();
    _lastInput = GameClock::Get().RealNow();
}

bool OfflineRewardSystem::IsLeftStanding() const {
    constexpr double patience = 60;
    return GameClock::Get().scale.Current() == 0 && GameClock::Get().RealNow() - _lastInput > patience;
}

void OfflineRewardSystem::OnLeave() {
    // A machine that has slept tells of its leaving only as it wakes: the time away is not to be wiped then.
    if (TimeAway() < MIN_TIME_FOR_PROCESS_OFFLINE_PROGRESS) UpdateSystem(/*force=*/true);
}

// The dialog stops the battle and may lead to another stage. In the air and between two stages all touches may be
// locked until the battle has gone on, so it waits for a run.
Task<> OfflineRewardSystem::OnResume() {
    if (!IsOpen() || TimeAway() < MIN_TIME_FOR_PROCESS_OFFLINE_PROGRESS) co_return;
    if (IsRewardInProgress()) co_return ProcessReward();

    bool wasAwaitingRun = IsAwaitingRun();
    _unoffered = TimeAway();
    if (wasAwaitingRun) co_return;

    co_await Until(ORVGame::IsPlaying);
    NoteThatPlayerIsHere();
    _unoffered = {};
    ProcessReward();
}

bool OfflineRewardSystem::IsOpen() {
    auto mission = PlayerDataController::Instance()->GetCurrentMission();
    return mission && mission->step >= Option("MIN_MISSION_STEP_FOR_OFFLINE_PROGRESS");
}

// What is played before the time away is offered is no part of it.
void OfflineRewardSystem::NoteThatPlayerIsHere() const {
    PlayerDataController::Instance()->GetPlayerData().lastLoginTimeStr =
        Utils::ConvertDateTimeToString(Timer::Time() - _unoffered);
}

std::chrono::milliseconds OfflineRewardSystem::TimeAway() {
    const std::string& lastSeen = PlayerDataController::Instance()->GetPlayerData().lastLoginTimeStr;
    DateTime now = Timer::Time();
    return now - Utils::TryConvertStringToDateTime(lastSeen).value_or(now);
}

// --- The reward

void OfflineRewardSystem::ProcessReward() {
    if (!IsOpen() || TimeAway() < MIN_TIME_FOR_PROCESS_OFFLINE_PROGRESS) return;

    auto dialogs = DialogManager::Instance();
    auto* dialog = dialogs ? dialogs->GetDialog<DialogOfflineProgress>(DialogType::DialogOfflineProgress) : nullptr;
    if (!dialog) return;

    // Nobody has looked yet whether a package has ended.
    PlayerDataController::Instance()->GetGamePlayData().CheckGrowUpPackageTime();
    MainController::Instance()->GetRoleStatSystem().UpdateCachedValue(/*isForceUpdate=*/false);

    _waiting = Compute(TimeAway());
    dialog->SetData(*_waiting);
    if (!dialog->IsOpened()) dialog->Open();
}

OfflineReward OfflineRewardSystem::Compute(std::chrono::milliseconds away) {
    auto player = PlayerDataController::Instance();
    std::chrono::duration<double> counted = std::min<std::chrono::milliseconds>(away, LongestTime);
    OfflineReward reward{.stageBefore = player->GetStage(),
                         .isMaxReached = away >= LongestTime,
                         .elapsedTime = std::chrono::floor<std::chrono::seconds>(counted),
                         .secondPerStage = Utils::GetOfflineStageSec()};

    auto stageAfter = [&](std::chrono::duration<double> time) {
        return reward.stageBefore + ToWhole<uint64_t>(time.count() / reward.secondPerStage);
    };
    uint64_t end = stageAfter(counted);
    reward.stageAfter = std::min(end, std::max(player->GetBestStage(), reward.stageBefore));

    // A package that still runs is in all figures. One that has ended meanwhile counts for the time that it ran.
    const GamePlayData& record = player->GetGamePlayData();
    DateTime left = Timer::Time() - away;
    DateTime packageEnd = record.GrowUpPackageEnabled() ? left : std::max(left, record.LastGrowUpPackageEnd());
    uint64_t endWithPackage = stageAfter(packageEnd - left);
    const GrowUpEffect package = GamePlayData::EffectOfGrowUpPackage(), none;

    int monsterExp = Option("MONSTER_EXP"), bossExp = Option("BOSS_EXP");
    uint64_t bossStones = Utils::GetAbilityPoint();
    double exp = 0;
    for (uint64_t stage = reward.stageBefore; stage < end; ++stage) {
        // Beyond his best stage the hero stays where he is, and meets no more bosses.
        bool advances = stage <= reward.stageAfter;
        bool meetsBoss = advances && stage % Utils::WAVE_BOSS_INTERVAL == 0;
        int monsters = Utils::GetWaveMonsterCnt(stage);
        const GrowUpEffect& effect = stage < endWithPackage ? package : none;

        reward.gold = Plus(reward.gold, Utils::GetWaveGoldWith(effect, std::min(stage, reward.stageAfter)) * monsters);
        exp += effect.exp * float(meetsBoss ? bossExp : monsterExp * monsters);
        if (meetsBoss) reward.abilityPoint += bossStones;
    }
    reward.exp = Utils::GetHeroExp(ToWhole<int>(exp));
    return reward;
}

int OfflineRewardSystem::BonusPercent() {
    return ToWhole<int>(HeroStat().offline_ad_add_reward_per) + Option("OFFLINE_BONUS_PER");
}

OfflineReward OfflineRewardSystem::Pay(Claim claim) {
    OfflineReward reward = std::exchange(_waiting, std::nullopt).value();
    if (claim == Claim::Bonus) reward = WithBonus(reward);
    NoteThatPlayerIsHere();

    auto player = PlayerDataController::Instance();
    player->GetPlayerData().exp = Plus(player->GetExp(), reward.exp);
    ORVGame::Instance()->AddExp(0);  // the levels
    player->AddGold(reward.gold);
    player->AddAbilityStone(reward.abilityPoint, claim == Claim::Bonus ? "offline_reward_ad" : "offline_reward");
    player->SetStage(reward.stageAfter);
    player->AppendSave();
    // The end of the wave that runs would count for the new stage. After a start none runs yet, and the first needs no
    // banner.
    bool hasAdvanced = reward.stageAfter > reward.stageBefore;
    if (hasAdvanced && !ORVGame::IsPlaying())
        ORVGame::Instance()->RefreshTempBgIdx();
    else if (hasAdvanced && ORVGame::StageType() == eStageType::Wave)
        ORVGame::Instance()->EnterStage(eStageType::Wave);

    if (auto bar = ProgressRootWave::Instance()) bar->RefreshUI();
    if (auto mission = player->GetCurrentMission()) mission->OnUpdateCurrentValue();
    return reward;
}

// --- Reminders

void OfflineRewardSystem::ScheduleReminders() {
    constexpr int soonest = 120, ahead = 300;  // seconds
    auto player = PlayerDataController::Instance();
    auto stagesToGo = int64_t(player->GetBestStage()) - int64_t(player->GetStage());
    float seconds = Utils::GetOfflineStageSec() * float(stagesToGo);

    CancelReminders();
    LocalNotificationService& reminders = OutsideServices::Get().localNotifications;
    if (seconds > soonest + ahead)
        reminders.Schedule(LocalNotification::BestStageNear, ToWhole<int>(seconds) - ahead,
                           ToLocalizedString("offline_progess_15"));
    if (seconds > soonest)
        reminders.Schedule(LocalNotification::BestStageReached, ToWhole<int>(seconds),
                           ToLocalizedString("offline_progess_14"));
}
}
