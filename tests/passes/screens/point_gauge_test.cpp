#include "passes/screens/point_gauge.h"
#include "data/save/events/biweekly_event_data_set.h"
#include "data/save/shop/vip_info.h"

#include "data/save/shop/season_points.h"
#include "data/tables/spec_data_controller.h"
#include "stage/game_controller.h"
#include "support/loyal_player.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
class PointGauges : public LoyalPlayer {
protected:
    // All steps are done, so that points go to its chest.
    static BiweeklyEventPassData& StartEventPass() {
        BiweeklyEventDataSet& event = Save().GetBiweeklyEventDataSet();
        event._eventId = 1;
        event._eventPass = std::make_shared<BiweeklyEventPassData>();
        event._eventPass->_step = int(SpecDataController::Instance()->GetBiweeklyEventPassSpecsByEventId(1).size());
        return *event._eventPass;
    }
};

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

TEST_F(PointGauges, DoNotComeLateAsIfTheyWereAboutTheWindowThatHasOpened) {
    Open(DialogType::DialogShop);
    Save().GetVipInfo().AddPoint(20);
    PlayFor(7);
    Open(DialogType::DialogCurruncyConsume);
    PlayFor(1);
    EXPECT_FALSE(IsShown("vipPointUI"));

    DialogManager::Instance()->CloseAll();
    PlayFor(1);
    EXPECT_TRUE(IsShown("vipPointUI"));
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

TEST_F(PointGauges, NameNoDeedForThePointsOfSeveral) {
    using enum eBiweeklyEventPassPointRewardType;
    BiweeklyEventPassData& pass = StartEventPass();
    auto earn = [&](eBiweeklyEventPassPointRewardType deed) {
        GameUIController::UpdateBiWeeklyPoint(deed, 1);
        ++pass._obscuredChestPoint;
        GameUIController::UpdateBiWeeklyPoint(deed, 1);
    };

    Open(DialogType::DialogShop);
    Utils::AddSeasonPoint(eSeasonTaskType::Gem, 1200);
    Utils::AddSeasonPoint(eSeasonTaskType::GhostCage);
    for (auto deed : {EquipmentSummon, MateCageOpen}) earn(deed);
    DialogManager::Instance()->CloseAll();
    for (const char* gauge : {"seasonPassPointUI", "biweeklyPointPassUI"}) {
        ASSERT_TRUE(PlayUntil([gauge] { return IsShown(gauge); }, 4));
        EXPECT_EQ(TextAt(std::string(gauge) + "/taskText"), "");
    }

    PlayFor(1.5);
    earn(MateCageOpen);
    PlayFor(1.5);
    EXPECT_EQ(TextAt("biweeklyPointPassUI/taskText"), ToLocalizedString("biweekly_event_pass_point_earned_by") +
                                                          ToLocalizedString("biweekly_point_reward_type_5"));
}

TEST_F(PointGauges, RiseAboveTheKeysThatThePlayerHasPutInTheirPlace) {
    const auto& keys = GameController::Instance()->_tsRealBtnList;
    keys[1]->SetScale(1.5f);
    keys[2]->SetWorldPosition(keys[1]->WorldPosition() + Vec2{0, 300});
    Save().GetVipInfo().AddPoint(20);
    PlayFor(1);

    ASSERT_TRUE(IsShown("vipPointUI"));
    for (const auto& key : keys) EXPECT_FALSE(AreaOnScreen(*key).Meets(AreaOnScreen(Find("vipPointUI"))));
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
    BiweeklyEventPassData& pass = StartEventPass();
    auto showWith = [&](int chestPoints) {
        pass._obscuredChestPoint = chestPoints;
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
