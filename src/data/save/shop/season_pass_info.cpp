#include "season_pass_info.h"

#include "core/timer.h"
#include "data/save/ended_periods.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/save/stored_values.h"
#include "data/tables/spec_data_controller.h"
#include "data/tables/table_rewards.h"
#include "engine/base/numbers.h"

namespace Orvane {
namespace {
constexpr std::string_view kind = "season pass";

// One that was bought while the clock ran ahead holds now, or next if this month's is bought already.
void TakeBoughtAhead(SeasonPassInfo& pass) {
    int next = pass._lastSeason + 1;
    bool wasBought = std::exchange(pass._obscuredPayed, 1);
    if (wasBought && EndedPeriods::Find(kind, next).empty())
        EndedPeriods::Keep(kind, next, ToJson(SeasonPassInfo{._obscuredPayed = 1}));
}

int MostJewelSteps() { return SpecDataController::Instance()->GetOptionValue("SEASON_PASS_JEWEL_CHEST_MAX_LEVEL"); }
}

// A season is a month.
int Utils::NowSeason() {
    int start = SpecDataController::Instance()->GetOptionValue("SEASON_START_DATE_YYYYMMDD");
    std::chrono::year_month_day now(std::chrono::floor<std::chrono::days>(Timer::Time()));
    int years = static_cast<int>(now.year()) - start / 10000;
    int months = static_cast<int>(static_cast<unsigned>(now.month())) - start / 100 % 100;
    return years * 12 + months + 1;
}

std::span<const SeasonPassSpecData* const> SeasonPassInfo::GetSeasonPassSpecDatas() {
    if (int season = Utils::NowSeason(); !_lastSeason && season >= 1) ResetSeason(season);
    auto steps = SpecDataController::Instance()->GetSeasonPassSpecDatas(_lastSeason);

    // The step is an index into these rows, and the save or the table may have changed.
    _obscuredStep = std::max(_obscuredStep, 0);
    if (!steps.empty()) _obscuredStep = std::min(_obscuredStep, static_cast<int>(steps.size()));
    return steps;
}

const SeasonPassSpecData* SeasonPassInfo::GetSeasonPassSpecData(int step) {
    auto steps = GetSeasonPassSpecDatas();
    if (step < 0 || steps.empty()) return nullptr;
    if (step < std::ssize(steps)) return steps[step];

    _obscuredStep = static_cast<int>(steps.size());
    return steps.back();
}

int SeasonPassInfo::GetNextNeedPointForJewelStep(int) {
    return SpecDataController::Instance()->GetOptionValue("SEASON_PASS_JEWEL_NEED_EXP");
}

int SeasonPassInfo::GetJewelReward(int) {
    return SpecDataController::Instance()->GetOptionValue("SEASON_PASS_JEWEL_REWARD_AMOUNT");
}

void SeasonPassInfo::AddCnt(int points, eSeasonTaskType type, int taskValue) {
    auto player = PlayerDataController::Instance();
    bool isFull = _obscuredStep >= GetSeasonPassSpecCnt() && _jewelStep >= MostJewelSteps();
    if (isFull || !player->IsSeasonPassOpen()) return;
    player->OnUpdateSeasonPass.Raise(type, taskValue);
    _obscuredCnt = Plus(_obscuredCnt, points);
    ProcessLevelUp();
    ProcessJewelLevelUp();
    player->OnUpdateSeasonPass.Raise(type, taskValue);
}

void SeasonPassInfo::ProcessLevelUp() {
    auto steps = GetSeasonPassSpecDatas();
    while (_obscuredStep < std::ssize(steps) && _obscuredCnt >= steps[_obscuredStep]->condition)
        _obscuredCnt -= steps[_obscuredStep++]->condition;
}

void SeasonPassInfo::ProcessJewelLevelUp() {
    int steps = GetSeasonPassSpecCnt();
    if (steps == 0 || _obscuredStep < steps) return;
    int need = GetNextNeedPointForJewelStep(_jewelStep);
    while (_jewelStep < MostJewelSteps() && _obscuredCnt >= need) {
        _obscuredCnt -= need;
        _jewelChest = Plus(_jewelChest, GetJewelReward(_jewelStep++));
    }
}

void SeasonPassInfo::ResetSeason(int season) {
    bool wasBought = _obscuredPayed == 1, isPutBack = season < _lastSeason;
    // Who buys one gets steps with it. Without any it was only lent to a month that a wrong clock has named.
    if (wasBought && _obscuredStep > 0) MailWhatWaits();
    // What a clock from before the first season has let a player buy holds in the one that he begins with.
    if (!EndedPeriods::Turn(kind, _lastSeason, season, *this) && _lastSeason > 0) *this = {};
    _lastSeason = season;
    ProcessLevelUp();
    if (isPutBack && wasBought) TakeBoughtAhead(*this);
    PlayerDataController::Instance()->OnUpdateSeasonPass.Raise(eSeasonTaskType::None, -1);
}

void SeasonPassInfo::MailWhatWaits() {
    std::vector<TableReward> rewards;
    auto take = [&](std::vector<int>& claimed, int step, const std::string& word, int number) {
        if (IsListed(claimed, step)) return;
        claimed.push_back(step);
        rewards.push_back({word, number});
    };

    auto steps = SpecDataController::Instance()->GetSeasonPassSpecDatas(_lastSeason);
    for (int step = 0; step < std::ssize(steps) && step <= _obscuredStep; ++step) {
        take(_freeRewarded, step, steps[step]->free_reward, steps[step]->GetFreeReward());
        take(_payedRewarded, step, steps[step]->payed_reward, steps[step]->GetPayedReward());
    }
    if (_jewelChest > 0) rewards.push_back({"gem", std::exchange(_jewelChest, 0)});
    PlayerDataController::Instance()->GetPlayerData().MailRewards(rewards, "season_pass_end_reward");
}
}
