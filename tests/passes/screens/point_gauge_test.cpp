#include "passes/screens/point_gauge.h"
#include "data/save/events/biweekly_event_data_set.h"
#include "data/save/shop/vip_info.h"

#include "data/save/shop/season_points.h"
#include "data/tables/spec_data_controller.h"
#include "support/loyal_player.h"
#include "ui/game_ui_controller.h"
#include "ui/ui_power_text.h"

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

    EXPECT_TRUE(PlayUntil([] { return !IsShown("vipPointUI"); }, .5));
    EXPECT_TRUE(IsShown("_profileButton")) << "For a frame the corner was empty.";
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

TEST_F(PointGauges, TellEachDeedByItselfWhateverWindowIsOpen) {
    using enum eBiweeklyEventPassPointRewardType;
    BiweeklyEventPassData& pass = StartEventPass();
    GameUIController::UpdateBiWeeklyPoint(None, 1);
    Open(DialogType::DialogShop);
    Utils::AddSeasonPoint(eSeasonTaskType::Gem, 1200);
    for (int piece = 0; piece < 3; ++piece) {
        ++pass._obscuredChestPoint;
        GameUIController::UpdateBiWeeklyPoint(EquipmentSummon, 1);
    }
    PlayFor(.02);
    Utils::AddSeasonPoint(eSeasonTaskType::GhostCage);

    const std::pair<std::string, const char*> turns[] = {
        {ToLocalizedString("season_pass_task_8", "1,200"), "+72"},
        {"Event: " + ToLocalizedString("biweekly_point_reward_type_3"), "+3"},
        {ToLocalizedString("season_pass_task_11", 1), "+20"}};
    for (const auto& [deed, gained] : turns) {
        ASSERT_TRUE(PlayUntil([&] { return TextAt("taskText") == deed; }, 4)) << TextAt("taskText");
        EXPECT_TRUE(PlayUntil([&] { return TextAt("increasedText") == gained; }, 1)) << TextAt("increasedText");
    }
    PlayFor(3);
    EXPECT_FALSE(IsShown("increasedText"));
}

TEST_F(PointGauges, ComeAgainIfSomethingHasTakenTheirPlaceTooSoon) {
    auto rise = [] {
        UIPowerText::UpdateLatestRoleForce();
        UIPowerText::Instance()->LastValue -= 5;
        UIPowerText::Show();
    };
    for (const auto& takePlace :
         {std::function(rise), std::function([] { GameUIController::ShowRewardAlert("", {}); })}) {
        Save().GetVipInfo().AddPoint(20);
        PlayFor(.5);
        EXPECT_TRUE(IsShown("vipPointUI"));
        takePlace();
        PlayFor(.5);
        EXPECT_FALSE(IsShown("vipPointUI"));

        ASSERT_TRUE(PlayUntil([] { return IsShown("vipPointUI"); }, 3));
        PlayFor(1.6);
        takePlace();
        PlayFor(4);
        EXPECT_FALSE(IsShown("vipPointUI")) << "it was read";
    }
}

TEST_F(PointGauges, StayWhenADrawBeginsAndOnlyTheNextAwaitsItsEnd) {
    bool& isDrawPlaying = BiweeklyEventDataSet::OfPlayer().isPlaying;
    Save().GetVipInfo().AddPoint(20);
    PlayFor(.5);
    isDrawPlaying = true;
    PlayFor(.1);
    Save().GetVipInfo().AddPoint(7);  // the prize
    PlayFor(1);
    EXPECT_EQ(TextAt("vipPointUI/increasedText"), "+20");
    PlayFor(2);
    EXPECT_FALSE(IsShown("vipPointUI"));

    isDrawPlaying = false;
    PlayFor(1.5);
    EXPECT_EQ(TextAt("vipPointUI/increasedText"), "+7");
}

TEST_F(PointGauges, CoverNeitherTitlesNorTabsNorWhatThePlayerOwns) {
    auto coversNothing = [] {
        Rect gauge = AreaOnScreen(Find("vipPointUI"));
        for (const char* path : {"_title", "_tabs", "_counters"})
            for (const Node* other : FindAll(path)) EXPECT_FALSE(AreaOnScreen(*other).Meets(gauge)) << path;
    };
    using enum DialogType;
    for (DialogType window : {DialogShop, DialogRole, DialogWorldMap, DialogSeasonPass, DialogDungeonPreset}) {
        SCOPED_TRACE(NameOf(window));
        Open(window);
        Save().GetVipInfo().AddPoint(1);
        PlayFor(.5);
        coversNothing();
        DialogManager::Instance()->CloseAll();
    }
}

TEST_F(PointGauges, LeaveThePressOfTheirFirstMomentToWhatTheyHaveCovered) {
    Vec2 profile = AreaOnScreen(Find("_profileButton")).Centre();
    for (bool isMeant : {false, true}) {
        Save().GetVipInfo().AddPoint(20);
        PlayFor(isMeant ? .6 : .2);
        ClickAt(profile);
        EXPECT_EQ(DialogManager::IsOpened(DialogType::DialogNickname), !isMeant);
        DialogManager::Instance()->CloseAll();
        PlayFor(4);
    }
}

TEST_F(PointGauges, FillTheChestWithAllThatIsEarnedBehindTheLastStep) {
    SeasonPassInfo& pass = Save().GetSeasonPassInfo();
    pass._obscuredStep = pass.GetSeasonPassSpecCnt() - 2;
    pass._obscuredCnt = pass.GetSeasonPassSpecData(pass._obscuredStep)->condition - 5;
    GameUIController::AddSeasonPassPoint(eSeasonTaskType::None, 0);
    PlayFor(.6);
    Click("seasonPassPointUI");

    Utils::AddSeasonPoint(eSeasonTaskType::Return);
    PlayFor(1.2);
    EXPECT_EQ(TextAt("seasonPassPointUI/increasedText"), "+20");
    EXPECT_EQ(TextAt("seasonPassPointUI/pointValueText"), "15/500");
    EXPECT_EQ(TextAt("seasonPassPointUI/jewelText"), "+30");

    pass.AddCnt(500 - 15, eSeasonTaskType::Rush, 1);
    EXPECT_EQ(pass._jewelChest, 30);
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
