/*
 * Grants products directly, with no order or store sheet between, and checks what they put into
 * the save. A test first sets the state that the grant reads, such as the choices and rolls in
 * ShopProduct, then calls ProductBuy and compares purses, bag, mates and records. New pieces and
 * mates are looked for at the end of their lists, so the checks rely on the grant appending them.
 * The reward dialogs matter only where a test waits for one.
 */
#include "shop/product_buy.h"
#include "data/save/player_data.h"

#include "core/main_controller.h"
#include "core/timer.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "missions/task_system.h"
#include "rewards/screens/dialog_reward.h"
#include "rewards/screens/part_reward.h"
#include "shop/equipment_draws.h"
#include "shop/package_purchases.h"
#include "support/played_game.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
namespace {
using namespace std::chrono_literals;

class ProductGrant : public PlayedGame {
protected:
    void SetUp() override { StartGame(); }

    static ShopProduct& Shop() { return Save().GetShopProduct(); }

    static auto& Bag() { return Save().GetEquipmentInventory().itemList; }

    // Taking the lines also empties the list, so a call counts only what was reported since the
    // one before it.
    int CountReports(std::string_view event) {
        return int(std::ranges::count_if(program->services.TakeTold(),
                                         [&](const std::string& line) { return line.find(event) != line.npos; }));
    }
};

TEST_F(ProductGrant, EachCurrencyGoesIntoItsOwnPurse) {
    using enum CurrencyType;
    for (auto [pid, currency] : {std::pair{"gem3", GEM},
                                 {"special_pack_gem_1", GEM},
                                 {"gold2", GOLD},
                                 {"eqScroll3", EQUIPMENT_STONE},
                                 {"abilityStone1", ABILITY_STONE},
                                 {"relicStone2", REINFORCE_STONE},
                                 {"cardPoint1", CARD_POINT_1},
                                 {"cardPoint3", CARD_POINT_3}}) {
        uint64_t before = Save().GetCurrency(currency);
        Utils::ProductBuy(pid);
        EXPECT_EQ(Save().GetCurrency(currency) - before, SpecDataController::Instance()->GetShoptSpecData(pid)->reward)
            << pid;
    }
    // The points are part of the grant itself and do not wait for the reward dialogs, none of
    // which has been closed here.
    EXPECT_EQ(Save().GetAccumulatedVipPoint(), 50 + 10) << "before any dialog is closed";
    // Product ids are matched with their case, and an unknown one throws instead of quietly giving
    // nothing.
    EXPECT_THROW(Utils::ProductBuy("Gem3"), std::runtime_error);
}

TEST_F(ProductGrant, TheOddsShownAreTheOddsDrawn) {
    std::map<int, int> rolls;
    // Each roll from 1 to 1000 is tried once, so the counts are exact chances in thousandths and
    // need no random sample. They add up to 1000: 550 + 300 + 120 + 25 + 5.
    for (int roll = 1; roll <= 1000; ++roll) ++rolls[Utils::GetDrawnGrade(roll)];

    EXPECT_EQ(rolls, (std::map<int, int>{{1, 550}, {2, 300}, {3, 120}, {4, 25}, {5, 5}}));
    for (auto [grade, count] : rolls) EXPECT_EQ(Utils::GetDrawChance(grade), count);
}

TEST_F(ProductGrant, ADrawThatTheBagCannotHoldIsNeitherPaidNorReported) {
    Save().SetCurrency(CurrencyType::GEM, 1000);
    while (Bag().size() < 993) Bag().push_back(std::make_shared<EquipmentItem>(1, 1, 0));

    // The first draw takes the bag from 993 to 998 pieces and the gems from 1000 to 675. The
    // second would need room for five more, so it must leave both as they are and report nothing.
    for (int reports : {1, 0}) {
        Utils::ProductBuy("eqDraw2");
        EXPECT_EQ(Bag().size(), 998u);
        EXPECT_EQ(Gems(), 675u);
        EXPECT_EQ(CountReports("draw_times_5"), reports);
    }
}

TEST_F(ProductGrant, TheFirstDrawHasItsFivePiecesAndNoSixth) {
    std::vector<int> series;
    for (const RewardData& piece : Utils::GetFirstDraw()) series.push_back(piece.itemIdx);
    // Compared as a vector, so the order of the pieces counts as well as their number.
    EXPECT_EQ(series, (std::vector{2, 4, 13, 16, 25}));
}

TEST_F(ProductGrant, APackageGivesWhatTheShopHasRolled) {
    constexpr int gradeA = 3, series = 14;
    // Both rolls are set by hand, so the outcome does not depend on chance.
    int costume = SpecDataController::Instance()->GetSkinSpecDatas(gradeA).back()->id;
    Shop()._randPackCostumeId = costume;
    Shop()._randPackEquipmentId = series;
    uint64_t gems = Gems();

    Utils::ProductBuy("package_costume_1");
    EXPECT_TRUE(Save().GetSkinDataSet().IsHaveSkin(costume));
    // The roll is used up by the purchase, so the same costume cannot be handed out from it again.
    EXPECT_EQ(Shop()._randPackCostumeId, 0);
    EXPECT_EQ(Gems(), gems + 300);

    Utils::ProductBuy("package_smith");
    EXPECT_EQ(RewardData::From(*Bag().back()).itemIdx, series);
    EXPECT_EQ(RewardData::From(*Bag().back()).grade, 4);
}

TEST_F(ProductGrant, BoxesWaitBehindTheRewardThatIsShownAndLeaveOtherGoodsAlone) {
    int counted = 0;
    auto heard = MainController::Instance()->GetTaskSystem().OnPurificationCountAdded.Subscribe(
        [&](int boxes) { counted += boxes; });
    // The cells are counted only after the dialog's effect has ended, as they may still be
    // appearing before that.
    auto cellsShown = [] {
        EXPECT_TRUE(PlayUntil([] { return IsShown("DialogReward") && Find<DialogReward>("DialogReward").IsFxEnd(); }));
        return FindAll("DialogReward/NamedReward").size();
    };

    Utils::ProductBuy("gold1");
    RewardData box = Utils::BoxReward("mateCage1299");
    // Mates, mileage and the count of opened boxes are in place at once, while the screen still
    // shows the single cell of the gold. Closing that brings up the next reward with seven cells,
    // which fits six mates and the jewels that were passed in with the boxes.
    Utils::MateBoxOpen({{.itemType = eItemType::Jewel, .cnt = 5}, box, box});
    EXPECT_EQ(Save().GetAllMates().size(), 6u);
    EXPECT_EQ(Save().GetMateMilage(), 2 * SpecDataController::GetOptionValue("PET_MILAGE_POINT_GRADE_2"));
    EXPECT_EQ(counted, 2);
    EXPECT_EQ(cellsShown(), 1u);

    Find<DialogReward>("DialogReward").Close();
    EXPECT_EQ(cellsShown(), 7u);
    EXPECT_EQ(Find<Image>("_mateCage").picture, GameResourceController::GetBoxIcon("box_0_2_open"));
}

TEST_F(ProductGrant, TheMatePackageIsOfferedPastItsStageUntilItIsBought) {
    using enum Utils::MatePackageState;
    // The limit itself does not count: stage 150 is not enough, 151 is.
    Save().GetPlayerData()._bestStageObscured = 150;
    EXPECT_EQ(Utils::GetMatePackageState(), NotOffered);
    Save().GetPlayerData()._bestStageObscured = 151;
    EXPECT_EQ(Utils::GetMatePackageState(), Offered);

    Utils::ProductBuy("package_mate");
    EXPECT_EQ(Utils::GetMatePackageState(), Bought);
    EXPECT_EQ(Save().GetAccumulatedVipPoint(), 100);
}

TEST_F(ProductGrant, TimedPackagesAddUpAndCountToday) {
    GamePlayData& record = Save().GetGamePlayData();
    // Cut to whole seconds, since the expiry is compared for equality and a fraction of a second
    // would break that.
    DateTime now = Moment(std::chrono::floor<std::chrono::seconds>(Timer::Time()));
    Utils::ProductBuy("package_grow_up_1");
    Utils::ProductBuy("package_grow_up_2");
    // The second package extends the time that the first one gave, so both together reach ten days
    // from now.
    EXPECT_EQ(record.GrowUpPackageExpireDate(), now + 10 * 24h);

    size_t mails = Save().GetPlayerData().localPostList.size();
    Utils::ProductBuy("package_daily_card_point_2");
    // The record keeps midnights, not the moment of purchase: bought on the 5th, it expires with
    // the start of the 11th, six days later. The first day's mail comes with the purchase.
    EXPECT_TRUE(record.cardDailyPackDatePurchasedTimeStrings[1].starts_with("2026/01/05 00:00:"));
    EXPECT_TRUE(record.cardDailyPackDateExpireTimeStrings[1].starts_with("2026/01/11 00:00:"));
    EXPECT_EQ(Save().GetPlayerData().localPostList.size(), mails + 1);
}

TEST_F(ProductGrant, WhatWasChosenIsWhatComes) {
    using Place = EquipmentItem::eEquipType;
    constexpr int sword = 1, armor = 6;
    auto placeOf = [](const EquipmentItem& piece) {
        return Place(
            SpecDataController::Instance()->GetEquipmentGroupSpecData(RewardData::From(piece).itemIdx)->eq_type);
    };

    Shop().eqSpPack2 = {sword, armor};
    Utils::ProductBuy("special_pack_eq_2");
    // Pieces come in the order of the choices, so the sword is the last but one and the armor the
    // last.
    EXPECT_EQ(Bag().end()[-2]->weaponClass, eWeaponClass::Greatsword);
    EXPECT_EQ(placeOf(*Bag().back()), Place::Armor);
    EXPECT_EQ(RewardData::From(*Bag().back()).grade, 5);

    Shop().mateSpPack1 = {3};
    Utils::ProductBuy("special_pack_mate_1");
    EXPECT_EQ(Save().GetAllMates().back()->Area(), 3);
    EXPECT_EQ(Save().GetAllMates().back()->grade, 5);

    constexpr int step = 3, lastOfNineKinds = 8;
    // The third entry of this step's reward holds the nine kinds to choose from. The choice is an
    // index from zero, so 8 picks the last of them, the ring.
    EXPECT_EQ(Utils::ParseStepUpPackageReward(step, std::nullopt)[2].size(), 9u);
    // The level already stands past the step that is granted next. A step that arrives late must
    // not set it back, as the last check shows.
    Save().GetGamePlayData().stepUpPackageLevel = 4;
    Save().GetGamePlayData().stepSelected[step] = lastOfNineKinds;
    Utils::ProductBuy("package_step_up_3");
    EXPECT_EQ(placeOf(*Bag().back()), Place::Rings);
    EXPECT_EQ(Save().GetGamePlayData().stepUpPackageLevel, 4);
}
}
}
