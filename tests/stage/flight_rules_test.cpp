#include "core/dates.h"
#include "core/timer.h"
#include "data/save/player_data.h"
#include "stage/rebirth_rules.h"
#include "stage/rush_rules.h"
#include "stage/stage_formulas.h"
#include "support/hero_with_stats.h"

namespace Orvane {
namespace {
using namespace std::chrono_literals;
using FlightRules = HeroWithStats;

TEST_F(FlightRules, ARebirthStartsAtAShareOfTheRunAndNeverBeyondTheBestStage) {
    Play();
    player->SetStage(1005);
    EXPECT_EQ(Utils::RebirthStartStage(), 1);

    Stat stat = HeroStat();
    stat.rebirth_start_stage_per = 9.9f;
    stat.rebirth_add_stage = 4;
    stats.SetCachedValue(stat);
    EXPECT_EQ(Utils::RebirthStartStage(), 1 + 4 + 90);

    stat.rebirth_add_stage = 2000;
    stats.SetCachedValue(stat);
    EXPECT_EQ(Utils::RebirthStartStage(), 1005);
}

TEST_F(FlightRules, ARushEndsAtTheBestStageAndPaysForMonstersAndBosses) {
    SetOptions({{"RUSH_STAGE", 10}, {"BOSS_EXP", 1000}, {"MONSTER_EXP", 2}});
    Play();
    player->SetStage(22);
    player->SetStage(19);
    Data().GoldFigure = 1e8f;  // as much as far down

    RushFlight flight = RushFlight::Begin();
    EXPECT_EQ(flight._normalRush, 3);
    EXPECT_TRUE(flight.IsAtBestStage());
    EXPECT_EQ(flight._rushGold, 11 * Utils::GetWaveGold(19) + (10 + 12) * Utils::GetWaveGold(20));
    EXPECT_EQ(flight._rushAbility, 10u);
    EXPECT_EQ(flight._rushExp, 1000 + (11 + 12) * 2);

    uint64_t gold = player->GetCurrency(CurrencyType::GOLD), won = flight._rushGold;
    flight.Settle();
    EXPECT_EQ(Data().exp, 1000 + (11 + 12) * 2);
    EXPECT_EQ(player->GetCurrency(CurrencyType::GOLD), gold + won);
}

TEST_F(FlightRules, AFreeRushCostsNoChargeAndNoSumOverflows) {
    SetOptions({{"RUSH_STAGE", 10}, {"BOSS_EXP", INT_MAX}});
    Play();
    player->SetStage(100);
    player->SetStage(1);
    int charges = Data().rushCnt;

    RushFlight flight = RushFlight::Begin();
    flight.Extend(RushKind::Free);
    EXPECT_EQ(flight.ChargesLeft(), charges - 1);
    EXPECT_EQ(flight._normalRush, 10);
    EXPECT_EQ(flight._bonusRush, 10);
    EXPECT_EQ(flight._rushExp, INT_MAX);
}

TEST_F(FlightRules, ChargesComeBackFromTheMomentAFullStockIsUsed) {
    SetOptions({{"RUSH_COOL_TIME", 100}, {"RUSH_MAX_CNT", 5}});
    Play();
    auto begunAgo = [&](auto span) { Data().rushCoolStartTime = Utils::ConvertDateTimeToString(Timer::Time() - span); };

    begunAgo(60s);
    RushFlight::Begin().Settle();
    EXPECT_EQ(Utils::UpdateRushCool(), 100);

    begunAgo(60s);
    RushFlight::Begin();
    EXPECT_EQ(Utils::UpdateRushCool(), 40);

    Data().rushCnt = 1;
    begunAgo(250s);
    EXPECT_EQ(Utils::UpdateRushCool(), 100);
    EXPECT_EQ(Data().rushCnt, 3);

    begunAgo(24h);
    Utils::UpdateRushCool();
    EXPECT_EQ(Data().rushCnt, 5);
}
}
}
