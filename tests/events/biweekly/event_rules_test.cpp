#include "core/dates.h"
#include "core/timer.h"
#include "data/save/player_data.h"
#include "data/tables/spec_data_controller.h"
#include "events/biweekly/event_board_rules.h"
#include "events/biweekly/event_daily_rules.h"
#include "events/biweekly/event_pass_rules.h"
#include "events/event_reward_base.h"
#include "support/running_game.h"

namespace Orvane {
namespace {
using namespace std::chrono_literals;
constexpr int EquipmentEvent = 1, MateEvent = 2;

struct BiweeklyRules : RunningGame {
    BiweeklyRules() {
        Play();
        Data()._bestStageObscured = 300;
        Schedule({Run(1, MateEvent, -1h, 300h)});
    }

    static BiweeklyEventSpecData Run(int id, int kind, std::chrono::seconds from, std::chrono::seconds to) {
        return {id, kind, Utils::ConvertDateTimeToString(Timer::Time() + from),
                Utils::ConvertDateTimeToString(Timer::Time() + to)};
    }

    bool Schedule(std::vector<BiweeklyEventSpecData> calendar) {
        ChangeTables([&](GameSpec& spec) { spec.spec_biweekly_event = calendar; });
        return State().CheckNowOpenedEvent();
    }

    static BiweeklyEventDataSet& State() { return BiweeklyEventDataSet::OfPlayer(); }

    static BiweeklyEventGameBillboardData& Board() { return *State()._gameBillBoard; }
};

TEST_F(BiweeklyRules, AnEventEndsOnceAndMailsWhatIsLeft) {
    int changes = 0;
    auto heard = State().OnEventStateChange.Subscribe([&] { ++changes; });
    State().AddCurrency(7);
    Data().localPostList.clear();

    EXPECT_TRUE(Schedule({Run(1, MateEvent, 0s, 1s), Run(2, MateEvent, -1h, 1h)}));
    EXPECT_EQ(changes, 0);

    for (int check = 0; check < 2; ++check) EXPECT_FALSE(Schedule({Run(1, MateEvent, -1h, 0s)}));
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(State()._id, -1);
    EXPECT_EQ(State()._obscuredCurrency, 0);

    EXPECT_TRUE(Schedule({Run(2, EquipmentEvent, 0s, 1h)}));
    EXPECT_EQ(State()._curEventThemeType, eBiweeklyThemeType::Stone);
    EXPECT_FALSE(Board().CheckNeedReset());
    ASSERT_EQ(Data().localPostList.size(), 1u);
    EXPECT_EQ(Data().localPostList[0].item_count, 14);
    EXPECT_EQ(State().EndOfDay(), State().EventSpecData()->event_end);
}

TEST_F(BiweeklyRules, ABoughtPassMailsWhatWaitsAndSwapsItsCurrency) {
    for (bool isBought : {false, true}) {
        Schedule({Run(isBought ? 3 : 1, MateEvent, -1h, 1h)});
        BiweeklyEventPassData& pass = *State()._eventPass;
        if (isBought) pass.ConvertToPayedUser();
        pass._step = 30;
        pass._obscuredChestPoint = 250;
        for (int step = 1; step <= 28; ++step)
            for (bool isFree : {false, true}) pass.SetRewardToCellList(isFree, step);

        Data().localPostList.clear();
        Schedule({Run(isBought ? 3 : 1, MateEvent, -1h, 0s)});
        std::map<std::string, int> mailed;
        for (const auto& mail : Data().localPostList) mailed[mail.item_type] += mail.item_count;
        std::map<std::string, int> expected;
        if (isBought) expected = {{"random_mate_a", 1}, {"random_mate_ss", 1}, {"gem", 2 * (30 + 2 * 20)}};
        EXPECT_EQ(mailed, expected);
    }
}

TEST_F(BiweeklyRules, AClockBeforeAllEventsTakesNothing) {
    State().AddCurrency(7);
    State()._eventPass->ConvertToPayedUser();

    EXPECT_FALSE(Schedule({Run(1, MateEvent, 1h, 300h)}));
    State().InitializeData();
    EXPECT_TRUE(Schedule({Run(1, MateEvent, -1h, 300h)}));
    EXPECT_EQ(State()._obscuredCurrency, 7);
    EXPECT_TRUE(State()._eventPass->IsPayedUser());
    EXPECT_EQ(State()._curEventThemeType, eBiweeklyThemeType::Firefly);
}

TEST_F(BiweeklyRules, DaysAreCountedFromTheStartAndPayOnce) {
    using enum EventDailyRules::DayState;
    auto states = [] { return std::pair{EventDailyRules::StateOf(1), EventDailyRules::StateOf(2)}; };
    Schedule({Run(1, MateEvent, -23h, 300h)});
    EXPECT_EQ(states(), std::pair(Today, Ahead));
    Schedule({Run(1, MateEvent, -24h, 300h)});
    EXPECT_EQ(states(), std::pair(Missed, Today));

    for (int day : {2, 2, 3})
        EventDailyRules::GetReward({.id = day, .event_currency_count = 30}, {.itemType = eItemType::Jewel, .cnt = 1});
    EXPECT_EQ(State()._obscuredCurrency, 30);
    EXPECT_EQ(State()._eventPass->_obscuredPoint, 30);
    EXPECT_TRUE(State()._dailyReward->IsExistRewardableCell());
}

TEST_F(BiweeklyRules, ThePassPaysReachedStepsOnceAndThenThreeChestsADay) {
    using namespace EventPassRules;
    auto& pass = *State()._eventPass;
    const auto& second = *tables->GetBiweeklyEventPassSpecsByEventId(MateEvent)[1];
    auto claimTwice = [&] {
        for (Side side : {Side::Free, Side::Payed, Side::Free, Side::Payed}) GetReward(second, side);
        return std::exchange(State()._obscuredCurrency, 0);
    };
    EXPECT_EQ(claimTwice(), 0);
    pass.AddPoint(60, PassPoints::Extra);
    EXPECT_EQ(claimTwice(), 10);
    pass.ConvertToPayedUser();
    EXPECT_EQ(claimTwice(), 20);

    EXPECT_EQ(GetChestState(), ChestState::Closed);
    pass.AddPoint(28 * 60 + 450, PassPoints::Earned);
    pass.AddPoint(1, PassPoints::Earned);  // beyond the day's chests
    for (int tries = 0; tries < 4; ++tries) OpenChest();
    EXPECT_EQ(State()._obscuredCurrency, 3 * 20);
    EXPECT_EQ(pass._obscuredChestPoint, 150);
    EXPECT_EQ(GetChestState(), ChestState::UsedUp);
}

TEST_F(BiweeklyRules, WhatIsBoughtOrDrawnFillsChestsOnTopOfThoseThatADayOfPlayBrings) {
    auto& pass = *State()._eventPass;
    pass._step = 30;
    auto open = [] {
        for (int tries = 0; tries < 9; ++tries) EventPassRules::OpenChest();
        return std::exchange(State()._obscuredCurrency, 0) / EventPassRules::ChestReward();
    };
    auto playADay = [&] {
        int chests = 0;
        pass._chestDueDate = "2020/01/02 00:00:00";
        for (int deed = 0; deed < 50; ++deed) {
            pass.AddPoint(10, PassPoints::Earned);
            chests += open();
        }
        return chests;
    };
    EXPECT_EQ(playADay(), 3);
    pass.AddPoint(300, PassPoints::Extra);
    pass.AddPoint(30, PassPoints::Extra);
    EXPECT_EQ(open(), 3);
    EXPECT_EQ(playADay(), 3);
    EXPECT_EQ(pass._obscuredChestPoint, 30);

    pass.AddPoint(370, PassPoints::Extra);  // waits for tomorrow
    EXPECT_EQ(playADay(), 3 + 4);
    EXPECT_EQ(pass._obscuredChestPoint, 0);
    EXPECT_EQ(EventPassRules::GetChestState(), EventPassRules::ChestState::UsedUp);

    pass._chestRewardCount = 0;
    pass.AddPoint(300, PassPoints::Earned);
    pass.AddPoint(300, PassPoints::Extra);
    for (int chest = 0; chest < 3; ++chest) EventPassRules::OpenChest();
    EXPECT_EQ(playADay(), 3 + 3 + 3) << "what was bought has waited in the place of the next day's";
}

TEST_F(BiweeklyRules, EveryCellOfABoardIsDrawnOnceAndPaysWhatItShowed) {
    for (int kind : {EquipmentEvent, MateEvent}) {
        Schedule({Run(10 + kind, kind, -1h, 300h)});
        std::map<int, int> uses;
        std::map<int, RewardData> shown;
        for (const auto& cell : Board()._boardList) {
            if (cell->_tier == 1) ++uses[cell->_rewardId];
            shown[cell->_idx] = EventBoardRules::PrizeAt(cell->_idx).value();
        }
        for (auto [prize, count] : uses) EXPECT_TRUE(count == 3 || count == 4) << prize;
        EXPECT_EQ(shown[0].grade, 5);

        State().AddCurrency(36 * 30);
        while (auto drawn = EventBoardRules::Draw()) {
            RewardData expected = shown.at(drawn->idx);
            shown.erase(drawn->idx);
            if (expected.itemIdx == 0) continue;
            EXPECT_EQ(drawn->paid.at(0).itemIdx, expected.itemIdx);
        }
        EXPECT_TRUE(shown.empty());
        EXPECT_EQ(State()._obscuredCurrency, 30);
    }
}

TEST_F(BiweeklyRules, TheDrawFollowsTheWeightsAndCostsNothingWithoutAny) {
    auto weigh = [&](float grand, float rare) {
        ChangeTables([&](GameSpec& spec) {
            for (auto& row : spec.spec_biweekly_event_minigame)
                row.probability = row.reward_tier == 3 ? grand : row.reward_tier == 2 ? rare : 0;
            spec.spec_biweekly_event = {Run(1, MateEvent, -1h, 300h)};
        });
    };
    weigh(4, 1);
    std::map<int, int> hits;
    for (int draw = 0; draw < 2000; ++draw) ++hits[EventBoardRules::GetRandomIdx().value()];
    EXPECT_EQ(hits.size(), 5u);
    EXPECT_NEAR(hits[0], 1000, 100);

    weigh(0, 0);
    State().AddCurrency(30);
    EXPECT_FALSE(EventBoardRules::Draw());
    EXPECT_EQ(State()._obscuredCurrency, 30);
}

TEST_F(BiweeklyRules, EachChoiceOfGrandPrizeGivesItsKind) {
    auto grand = [](int choice) {
        return EventBoardRules::DetermineGrandInfo(eBiweeklyEventGrandRewardType(choice))->id;
    };
    const std::pair<int, int> typeAndClass[] = {{1, 1}, {1, 2}, {1, 3}, {1, 4}, {2, 0}, {3, 0}, {4, 0}, {5, 0}, {6, 0}};
    for (int choice = 0; auto [type, weaponClass] : typeAndClass) {
        auto* row = tables->GetEquipmentSpecData(grand(choice++));
        EXPECT_EQ(row->eq_type, type);
        EXPECT_TRUE(weaponClass == 0 || row->eq_class == weaponClass);
    }
    for (int region = 1; region <= 3; ++region) EXPECT_EQ(tables->GetMateSpecData(grand(8 + region))->region, region);
}

TEST_F(BiweeklyRules, VipPointsAreKeptByThePaymentAndCountOnceAfterTheShow) {
    VipInfo& vip = player->GetVipInfo();
    RewardDatas paid = EventRewardBase::GetRewardFromList({{.itemType = eItemType::VipPoint, .cnt = 3}});
    EXPECT_EQ(std::pair(vip._obscuredPoint, vip._accumulatedPoint), std::pair(3, 3));

    EventRewardBase::ShowRewardFromList(paid);
    EXPECT_EQ(std::pair(vip._obscuredPoint, vip._accumulatedPoint), std::pair(3, 3));
}
}
}
