/*
 * Pays rewards of many types through Utils::RewardPayments in a running game, then compares the
 * records it returns with what the player now owns. Funnel starts the game and shortens the call.
 * The records can differ from the request: a random type comes back as the piece that was drawn,
 * and a count may turn into as many records.
 */
#include "rewards/reward_payments.h"
#include "data/save/cards/monster_card.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/events/biweekly_event_data_set.h"
#include "data/save/events/season_events.h"
#include "data/save/growth/skin_data_set.h"
#include "data/save/mates/mate.h"
#include "data/save/mates/mate_box_item.h"
#include "data/tables/spec_data_controller.h"

#include "core/timer.h"
#include "stats/role_stat_system.h"
#include "support/running_game.h"

namespace Orvane {
namespace {
struct Funnel : RunningGame {
    Funnel() { Play(); }

    // Takes the reward by value, so what a payment writes into its record is lost here; a test
    // that needs it calls RewardPayments with a variable of its own.
    RewardDatas Pay(RewardData reward) { return Utils::RewardPayments(reward, "gem2", "Shop"); }

    auto& Bag() { return player->GetEquipmentInventory().itemList; }
};

TEST_F(Funnel, EachCurrencyReachesItsOwnBalance) {
    std::string reason;
    auto heard = player->OnGetJewel.Subscribe([&](GemChange gems) { reason = gems.where + " " + gems.category; });
    const std::pair<eItemType, CurrencyType> currencies[] = {
        {eItemType::Gold, CurrencyType::GOLD},
        {eItemType::Jewel, CurrencyType::GEM},
        {eItemType::Stone, CurrencyType::REINFORCE_STONE},
        {eItemType::EnhanceScroll, CurrencyType::EQUIPMENT_STONE},
        {eItemType::AbilityPoint, CurrencyType::ABILITY_STONE},
        {eItemType::CardPoint1, CurrencyType::CARD_POINT_1},
        {eItemType::CardPoint2, CurrencyType::CARD_POINT_2},
        {eItemType::CardPoint3, CurrencyType::CARD_POINT_3},
        {eItemType::TranscendenceDice, CurrencyType::TRANSCENDENCE_DICE},
    };
    for (auto [type, currency] : currencies) {
        uint64_t before = player->GetCurrency(currency);
        // A count of -1 pays nothing, so the balance grows by 70 alone.
        Pay({.itemType = type, .cnt = -1});
        EXPECT_EQ(Pay({.itemType = type, .cnt = 70}).at(0).cnt, 70);
        EXPECT_EQ(player->GetCurrency(currency), before + 70) << int(type);
    }
    // Of these currencies the gems raise the event; the word paid for arrives with iap_ in front,
    // next to the category.
    EXPECT_EQ(reason, "iap_gem2 Shop");
}

TEST_F(Funnel, ARandomSeriesIsDrawnIntoTheCallersRecord) {
    // Series 1000 asks for a random one. The draw, 1 to 27, is written back into the caller's
    // record, so the same variable would not draw a second time.
    RewardData reward{.itemType = eItemType::Eq, .itemIdx = 1000, .grade = 4};
    RewardDatas paid = Utils::RewardPayments(reward, "", "");

    EXPECT_TRUE(reward.itemIdx >= 1 && reward.itemIdx <= 27);
    EXPECT_EQ(paid.at(0).itemIdx, reward.itemIdx);
    EXPECT_TRUE(Bag().back()->id == reward.itemIdx && Bag().back()->grade == 4);
}

TEST_F(Funnel, EarnedEquipmentIsKeptEvenByAFullBag) {
    // Fills the bag exactly to its limit, counting what it already holds, so that the three pieces
    // below lie past it, from index Capacity on.
    Pay({.itemType = eItemType::RandomEquipmentB, .cnt = EquipmentInventory::Capacity - int(Bag().size())});
    RewardData earned{.itemType = eItemType::RandomEquipmentA, .cnt = 3};
    RewardDatas paid = Utils::RewardPayments(earned, "chest", "Dungeon");

    ASSERT_EQ(paid.size(), 3u);
    for (int i = 0; i < 3; ++i) {
        auto& item = *Bag().at(EquipmentInventory::Capacity + i);
        EXPECT_EQ(std::tuple(paid[i].itemType, paid[i].itemIdx, paid[i].grade, paid[i].cnt),
                  std::tuple(eItemType::Eq, item.id, 3, -1));
        EXPECT_EQ(item.grade, 3);
    }
}

TEST_F(Funnel, MatesAreDrawnFromTheirRegion) {
    EXPECT_EQ(Pay({.itemType = eItemType::RandomMate, .itemIdx = 2, .cnt = 20, .grade = 3}).size(), 20u);
    // Holds for the whole list because the player starts without mates, as the 21 at the end
    // confirms: 20 and 1, nothing for the count 0 or the region 77.
    for (auto& mate : player->GetAllMates()) EXPECT_TRUE(mate->Area() == 2 && mate->grade == 3);

    EXPECT_EQ(Pay({.itemType = eItemType::RandomMateB, .cnt = 1}).at(0).grade, 2);
    EXPECT_TRUE(Pay({.itemType = eItemType::RandomMateB, .cnt = 0}).empty());
    EXPECT_TRUE(Pay({.itemType = eItemType::RandomMate, .itemIdx = 77, .cnt = 1, .grade = 3}).empty());
    EXPECT_EQ(player->GetAllMates().size(), 21u);
}

TEST_F(Funnel, BoxesCardsCostumesAndVipPointsArrive) {
    constexpr int withoutVip = 1, with20Vip = 2;  // rows of the shop
    // The points are read out of the text of the row: vip_20 gives 20, gem_30 gives none, and with
    // the 5 below that makes 25.
    ChangeTables([](GameSpec& spec) {
        spec.spec_shop = {{.id = withoutVip, .kr = "gem_30"}, {.id = with20Vip, .kr = "vip_20"}};
    });
    Pay({.itemType = eItemType::Package, .itemIdx = withoutVip});
    Pay({.itemType = eItemType::Package, .itemIdx = with20Vip});
    Pay({.itemType = eItemType::VipPoint, .cnt = 5});
    EXPECT_EQ(player->GetAccumulatedVipPoint(), 25);

    Pay({.itemType = eItemType::Cage, .itemIdx = 9999, .cnt = 4});
    EXPECT_EQ(player->GetAllMateBoxes().size(), 4u);

    auto& card = tables->GetMonsterCardSpecDatas().back();
    Pay({.star = card.star, .itemType = eItemType::MonsterCard, .itemIdx = card.monster_type, .grade = card.grade});
    // Compares addresses: the card must lead to this very row of the table.
    EXPECT_EQ(player->GetMonsterCards().at(0)->Spec(), &card);

    Pay({.itemType = eItemType::Skin, .itemIdx = 7});
    EXPECT_TRUE(player->GetSkinDataSet().IsHaveSkin(7));
    EXPECT_EQ(main->GetRoleStatSystem().Value().attack_damage_per, tables->GetSkinSpecData(7)->stat_value_1);
}

TEST_F(Funnel, EventRewardsArePaidOnlyWhileTheirEventRuns) {
    // Without an end date the event does not run, so the first round leaves all at 0; the second
    // then shows the counts of one round.
    auto& spring = *(player->GetSeasonEventData().spring = std::make_shared<SeasonEventData>(SeasonEventData{.id = 1}));
    auto payAll = [&] {
        Pay({.itemType = eItemType::SeasonEventDice, .cnt = 2});
        Pay({.itemType = eItemType::EventCoin, .cnt = 3});
        Pay({.itemType = eItemType::EventMileage, .cnt = 4});
        Pay({.itemType = eItemType::BiweeklyEventCurrency, .cnt = 5});
        Pay({.itemType = eItemType::BiweeklyEventPoint, .cnt = 6});
        return std::tuple(spring.eventDice, spring.eventCoin, spring.eventMileage,
                          player->GetBiweeklyEventDataSet()._obscuredCurrency);
    };
    EXPECT_EQ(payAll(), std::tuple(0u, 0u, 0, 0));

    spring.endDate = Timer::Time() + std::chrono::days(1);
    SetOptions({{"BIWEEKLY_EVENT_UNLOCK_STAGE", 0}});
    EXPECT_EQ(payAll(), std::tuple(2u, 3u, 4, 5));
}
}
}
