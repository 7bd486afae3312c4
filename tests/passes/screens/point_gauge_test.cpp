#include "passes/screens/point_gauge.h"
#include "data/save/events/biweekly_event_data_set.h"
#include "data/save/shop/vip_info.h"

#include "data/save/shop/season_points.h"
#include "data/tables/spec_data_controller.h"
#include "support/loyal_player.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
using PointGauges = LoyalPlayer;

TEST_F(PointGauges, RunThroughEveryLevelPassedAndGo) {
    EXPECT_FALSE(IsShown("vipPointUI"));
    Save().GetVipInfo().AddPoint(100 + 150 + 30);

    for (const char* level : {"VIP 1", "VIP 2", "VIP 3"}) {
        PlayFor(.45);
        EXPECT_EQ(TextAt("vipPointUI/fromText"), level);
    }
    PlayFor(2);
    EXPECT_EQ(TextAt("vipPointUI/increasedText"), "+280");
    EXPECT_EQ(TextAt("vipPointUI/pointValueText"), "30/250");

    PlayFor(.5);
    EXPECT_FALSE(IsShown("vipPointUI"));
}

TEST_F(PointGauges, EndOnTheLatestGainAlsoWhenSentAway) {
    Save().GetVipInfo().AddPoint(900);
    PlayFor(.3);
    Save().GetVipInfo().AddPoint(7);
    PlayFor(2);
    EXPECT_EQ(TextAt("vipPointUI/increasedText"), "+7");
    EXPECT_EQ(TextAt("vipPointUI/fromText"), "VIP 5");

    Save().GetVipInfo().AddPoint(1500);
    PlayFor(.3);
    Click("vipPointUI");
    EXPECT_EQ(TextAt("vipPointUI/pointValueText"), "7/1,300");
    PlayFor(1.1);
    EXPECT_FALSE(IsShown("vipPointUI"));
}

TEST_F(PointGauges, ComeOneAfterTheOtherOnceNoWindowIsOpen) {
    Open(DialogType::DialogShop);
    Save().GetVipInfo().AddPoint(20);
    Utils::AddSeasonPoint(eSeasonTaskType::Return);
    PlayFor(1);
    for (const char* gauge : {"vipPointUI", "seasonPassPointUI"}) EXPECT_FALSE(IsShown(gauge));

    DialogManager::Instance()->CloseAll();
    PlayFor(2);
    EXPECT_TRUE(IsShown("vipPointUI"));
    EXPECT_FALSE(IsShown("seasonPassPointUI"));

    PlayFor(1);
    EXPECT_FALSE(IsShown("vipPointUI"));
    EXPECT_TRUE(IsShown("seasonPassPointUI"));
}

TEST_F(PointGauges, RiseBelowBoughtGoodsAndComeAgainIfHardlySeen) {
    auto lowerEdge = [] { return AreaOnScreen(Find("vipPointUI")).y; };
    GameUIController::ShowReward(eRewardDialogType::Shop, "", "", {{.itemType = eItemType::Jewel, .cnt = 1}});
    Save().GetVipInfo().AddPoint(20);
    PlayFor(.5);
    ASSERT_TRUE(IsShown("vipPointUI"));
    float belowGoods = lowerEdge();

    DialogManager::Instance()->Close(DialogType::DialogReward);
    PlayFor(1.5);
    EXPECT_EQ(TextAt("vipPointUI/increasedText"), "+20");
    EXPECT_GT(lowerEdge(), belowGoods);

    Open(DialogType::DialogShop);
    DialogManager::Instance()->CloseAll();
    PlayFor(1);
    EXPECT_FALSE(IsShown("vipPointUI"));
}

TEST_F(PointGauges, NameAllThatWasSpentWhileAWindowWasOpen) {
    GameUIController::ShowReward(eRewardDialogType::Shop, "", "", {{.itemType = eItemType::Jewel, .cnt = 1}});
    for (int draw = 0; draw < 3; ++draw) Utils::AddSeasonPoint(eSeasonTaskType::Gem, 1200);
    CloseReward();
    PlayFor(1.5);
    EXPECT_EQ(TextAt("seasonPassPointUI/taskText"), ToLocalizedString("season_pass_task_8", "3,600"));

    Utils::AddSeasonPoint(eSeasonTaskType::Gem, 50);
    PlayFor(1.5);
    EXPECT_EQ(TextAt("seasonPassPointUI/taskText"), ToLocalizedString("season_pass_task_8", 50));
}

TEST_F(PointGauges, CountOnlyWhatWasEarnedOnTheWayIntoTheChest) {
    SeasonPassInfo& pass = Save().GetSeasonPassInfo();
    pass._obscuredStep = pass.GetSeasonPassSpecCnt() - 1;
    pass._obscuredCnt = pass.GetSeasonPassSpecDatas().back()->condition - 5;
    GameUIController::AddSeasonPassPoint(eSeasonTaskType::None, 0);
    PlayFor(.1);

    Utils::AddSeasonPoint(eSeasonTaskType::Return);
    PlayFor(1.5);
    EXPECT_EQ(TextAt("seasonPassPointUI/increasedText"), "+20");
    EXPECT_EQ(TextAt("seasonPassPointUI/pointValueText"), "15/500");
    EXPECT_EQ(TextAt("seasonPassPointUI/jewelText"), "+30");
}

TEST_F(PointGauges, ShowTheEventsChestsFillButNotOpen) {
    BiweeklyEventDataSet& event = Save().GetBiweeklyEventDataSet();
    event._eventId = 1;
    event._eventPass = std::make_shared<BiweeklyEventPassData>();
    event._eventPass->_step = int(SpecDataController::Instance()->GetBiweeklyEventPassSpecsByEventId(1).size());

    auto showWith = [&](int chestPoints) {
        event._eventPass->_obscuredChestPoint = chestPoints;
        GameUIController::UpdateBiWeeklyPoint(eBiweeklyEventPassPointRewardType::WaveBossClear, 1);
        PlayFor(2);
    };
    int need = SpecDataController::GetOptionValue("BIWEEKLY_EVENT_PASS_CHEST_NEED_POINT");
    showWith(need + 1);
    showWith(1);
    EXPECT_FALSE(IsShown("biweeklyPointPassUI"));

    showWith(need + 3);
    EXPECT_EQ(TextAt("biweeklyPointPassUI/increasedText"), fmt::format("+{}", need + 2));
    EXPECT_EQ(TextAt("biweeklyPointPassUI/pointValueText"), fmt::format("3/{}", need));
}
}
}
