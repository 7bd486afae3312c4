#include "rush_rules.h"

#include "abilities/ability_formulas.h"
#include "core/chance.h"
#include "core/dates.h"
#include "core/main_controller.h"
#include "core/timer.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "events/season_event_system.h"
#include "missions/task_system.h"
#include "orv_game.h"
#include "rewards/reward_payments.h"
#include "stage_formulas.h"
#include "stats/bonuses.h"
#include "stats/role_stat_system.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
int Option(std::string_view key) { return SpecDataController::GetOptionValue(key); }

// A sum stops at what a reward can hold.
void AddTo(int& sum, uint64_t amount) { sum = Plus(sum, int(std::min<uint64_t>(amount, INT_MAX))); }

void CountRush() {
    ++PlayerDataController::Instance()->GetGamePlayData().rushCount;
    if (auto hud = GameUIController::Instance()) hud->OnRushButtonClicked.Raise();
    MainController::Instance()->GetTaskSystem().OnRushCountAdded.Raise(1);
    MainController::EventSystem().OnRushCountAdded.Raise(1);
}
}

int Utils::GetRushMaxCnt() {
    return Option("RUSH_MAX_CNT") + ToWhole<int>(Mastery(MasteryNode::RushCharges)) + HeroStat().rush_add_cnt;
}

int Utils::GetRushStageCnt() {
    return Option("RUSH_STAGE") + ToWhole<int>(Relic(RelicEffect::RushStages)) +
           ToWhole<int>(Mastery(MasteryNode::RushStages)) + HeroStat().rush_add_stage;
}

int Utils::GetRushCoolTime() {
    int saved = ToWhole<int>(Relic(RelicEffect::RushChargeSeconds)) +
                ToWhole<int>(Mastery(MasteryNode::RushChargeSeconds)) + ToWhole<int>(HeroStat().rush_cooltime);
    return std::max(Option("RUSH_COOL_TIME") - saved, 1);
}

bool Utils::RollFreeRush() { return Happens(Relic(RelicEffect::FreeRushChance)); }

int Utils::UpdateRushCool() {
    PlayerData& data = PlayerDataController::Instance()->GetPlayerData();
    int interval = GetRushCoolTime();
    auto start = TryConvertStringToDateTime(data.rushCoolStartTime);
    if (!start) return interval;

    int elapsed = ToWhole<int>(-Timer::GetRemained(*start));
    if (elapsed < interval) return Minus(interval, elapsed);

    // What is left over of an interval is dropped.
    data.rushCnt = std::min(Plus(data.rushCnt, elapsed / interval), GetRushMaxCnt());
    data.rushCoolStartTime = Timer::TimeString();
    return interval;
}

RushFlight RushFlight::Begin() {
    auto player = PlayerDataController::Instance();
    PlayerData& data = player->GetPlayerData();
    if (data.rushCnt >= Utils::GetRushMaxCnt()) data.rushCoolStartTime = Timer::TimeString();

    RushFlight flight{._startStage = player->GetStage(), ._changeStageCnt = player->GetStage()};
    flight.Extend(RushKind::Paid);
    return flight;
}

bool RushFlight::IsAtBestStage() const { return _changeStageCnt >= PlayerDataController::Instance()->GetBestStage(); }

void RushFlight::Extend(RushKind kind) {
    bool isPaid = kind == RushKind::Paid;
    if (isPaid) ++_chargesUsed;
    ++_rushCnt2;
    CountRush();

    for (int left = Utils::GetRushStageCnt(); left > 0 && !IsAtBestStage(); --left) {
        AddSpoilsOf(_changeStageCnt++);
        ++(isPaid ? _normalRush : _bonusRush);
    }
}

int RushFlight::ChargesLeft() const { return PlayerDataController::Instance()->GetPlayerData().rushCnt - _chargesUsed; }

void RushFlight::Settle() {
    PlayerData& data = PlayerDataController::Instance()->GetPlayerData();
    data.rushCnt -= std::exchange(_chargesUsed, 0);

    RewardDatas spoils{{.itemType = eItemType::Gold, .cnt = std::exchange(_rushGold, 0)},
                       {.itemType = eItemType::AbilityPoint, .cnt = std::exchange(_rushAbility, 0)}};
    for (RewardData& reward : spoils) Utils::RewardPayments(reward, "RushReward", "Rush");

    data.exp = Plus(data.exp, std::exchange(_rushExp, 0));
}

void RushFlight::AddSpoilsOf(uint64_t stage) {
    if (ORVGame::IsBossStage(stage)) {
        AddTo(_rushGold, Utils::BOSS_GOLD_FACTOR * Utils::GetWaveGold(stage));
        AddTo(_rushAbility, Utils::GetAbilityPoint());
        AddTo(_rushExp, Utils::GetHeroExp(Option("BOSS_EXP")));
    } else {
        int monsters = Utils::GetWaveMonsterCnt(stage);
        AddTo(_rushGold, monsters * Utils::GetWaveGold(stage));
        AddTo(_rushExp, Utils::GetHeroExp(monsters * Option("MONSTER_EXP")));
    }
}
}
