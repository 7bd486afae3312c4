#include "rush_rules.h"

#include "abilities/ability_formulas.h"
#include "core/chance.h"
#include "core/dates.h"
#include "core/timer.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "missions/task_kinds.h"
#include "orv_game.h"
#include "stage_formulas.h"
#include "stats/bonuses.h"
#include "stats/role_stat_system.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
int Option(std::string_view key) { return SpecDataController::GetOptionValue(key); }

void CountRush() {
    ++PlayerDataController::Instance()->GetGamePlayData().rushCount;
    if (auto hud = GameUIController::Instance()) hud->OnRushButtonClicked.Raise();
    CountDeed(&Deeds::OnRushCountAdded);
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
    auto player = PlayerDataController::Instance();
    PlayerData& data = player->GetPlayerData();
    data.rushCnt -= std::exchange(_chargesUsed, 0);

    player->AddGold(std::exchange(_rushGold, 0));
    player->AddAbilityStone(std::exchange(_rushAbility, 0), "RushReward");
    data.exp = Plus(data.exp, std::exchange(_rushExp, 0));
}

void RushFlight::AddSpoilsOf(uint64_t stage) {
    if (ORVGame::IsBossStage(stage)) {
        _rushGold = Plus(_rushGold, Utils::BOSS_GOLD_FACTOR * Utils::GetWaveGold(stage));
        _rushAbility = Plus(_rushAbility, Utils::GetAbilityPoint());
        _rushExp = Plus(_rushExp, Utils::GetHeroExp(Option("BOSS_EXP")));
    } else {
        int monsters = Utils::GetWaveMonsterCnt(stage);
        _rushGold = Plus(_rushGold, monsters * Utils::GetWaveGold(stage));
        _rushExp = Plus(_rushExp, Utils::GetHeroExp(monsters * Option("MONSTER_EXP")));
    }
}
}
