#include "passes/screens/part_clover.h"
#include "data/save/player_data.h"

#include "stage/screens/hud_keys.h"
#include "stats/clover_stat_system.h"
#include "stats/role_stat_system.h"
#include "support/loyal_player.h"

namespace Orvane {
namespace {
class CloverCells : public LoyalPlayer {
protected:
    static Clover& Clovers() { return Save().GetPlayerData().clover; }
};

TEST_F(CloverCells, OneIsFreeAndGivesItsStatUntilItsTimeIsUp) {
    float gold = HeroStat().stage_gold_add_per;
    Open(DialogType::DialogCloverBuff);
    HudKeys::Instance()->isCloverFree = true;

    Click("DialogCloverBuff/_cells[2]/_btn");
    Click("DialogCloverBuff/_cells[0]/_btn");
    PlayFor(1);
    EXPECT_FALSE(Utils::IsCloverActive(CloverSlot::Attack));
    EXPECT_GT(HeroStat().stage_gold_add_per, gold);
    EXPECT_TRUE(TextAt("DialogCloverBuff/_cells[2]/_txtTime").starts_with("29:5"));

    Clovers().SetBuffEndTime(CloverSlot::Gold, 2);
    PlayFor(4);
    EXPECT_EQ(Clovers().GetBuffEndTimeSeconds(CloverSlot::Gold), 0);
    EXPECT_EQ(HeroStat().stage_gold_add_per, gold);
}

TEST_F(CloverCells, TheFifthRisesToAFasterSpeedThatThePlayerMayChange) {
    constexpr int expOfSecondLevel = 3000, anHour = 3600;
    Clovers().cloverEndTimeSecondsList.fill(anHour);
    Save().GetPlayerData().gameSpeedIdx = 0;
    Clovers().AddExp(CloverSlot::GameSpeed, expOfSecondLevel);
    Open(DialogType::DialogCloverBuff);

    Click("DialogCloverBuff/_cells[4]/_btn");
    Click("DialogCloverBuff/_cells[4]/_btn");
    EXPECT_EQ(Clovers().GetLevel(CloverSlot::GameSpeed), 2);
    EXPECT_FLOAT_EQ(Utils::GetTimeScaleGameSpeed(), 1.2f);

    Click("DialogCloverBuff/_goRightBtn");
    Click("DialogCloverBuff/_goRightBtn");
    EXPECT_EQ(TextAt("DialogCloverBuff/_cells[4]/_txtStatValue"), "x1.4");
    Click("DialogCloverBuff/_goLeftBtn");
    EXPECT_FLOAT_EQ(Utils::GetTimeScaleGameSpeed(), 1.2f);
}
}
}
