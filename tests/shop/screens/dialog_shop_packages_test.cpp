/*
 * Plays the shop's package page and the events' own shops as a player would, and compares what the
 * screens promise with what the save holds afterwards. The first fixture finds a product's key,
 * scrolls to it, clicks, agrees in the store and closes the rewards. The two built on it take a
 * snapshot of the player's goods, read the promise from the cell, buy, and compare the difference.
 * The promise has to be read before the click, because a purchase may redraw or remove the cell.
 */
#include "core/dates.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "core/timer.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "events/biweekly/screens/dialog_event.h"
#include "events/biweekly/screens/dialog_event_pass_buy.h"
#include "events/biweekly/screens/dialog_event_shop_item_part.h"
#include "events/screens/event_view_base.h"
#include "events/screens/view_item_event_package.h"
#include "inbox/post_handler.h"
#include "offline/store.h"
#include "rewards/screens/dialog_reward.h"
#include "rewards/screens/part_reward.h"
#include "rewards/special_package_system.h"
#include "shop/iap_controller.h"
#include "shop/package_purchases.h"
#include "shop/product_buy.h"
#include "shop/screens/dialog_shop.h"
#include "shop/screens/package_root_info.h"
#include "shop/screens/part_product.h"
#include "shop/screens/product_price.h"
#include "shop/screens/ui_grow_up_package.h"
#include "shop/step_package.h"
#include "shop/timed_packages.h"
#include "support/played_game.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
namespace {
using namespace std::chrono_literals;
using Texts = std::vector<std::string>;

class ShopPackages : public PlayedGame {
protected:
    static ShopProduct& Shop() { return Save().GetShopProduct(); }

    static auto& Bag() { return Save().GetEquipmentInventory().itemList; }

    static const ShopSpecData& Row(std::string_view pid) {
        return *SpecDataController::Instance()->GetShoptSpecData(pid);
    }

    void SetUp() override {
        StartWithoutMonsters();

        Save().Option().shopOpened = true;
        Open(DialogType::DialogShop);
        ShowPackages();
    }

    // Called again after a test has changed the save by hand, so that the page is drawn from the
    // new values.
    static void ShowPackages() {
        DialogShop::Instance()->SetPage(DialogShop::Page::Packages);
        PlayFor(.1);
    }

    static void RollAndClick(Node& key) {
        // Lists can lie within lists, so every scroll view above the key is moved, from the
        // innermost outwards.
        for (Node* node = &key; node; node = node->Parent())
            if (auto* list = node->Find<ScrollView>()) list->Reveal(key);

        constexpr double longestGauge = 10;  // the points of the last purchase may still be shown over it
        // A key that is in view can still be covered, and a click would then not reach it.
        EXPECT_TRUE(PlayUntil([&] { return WhyUnreachable(key).empty(); }, longestGauge));
        Click(key);
    }

    // The null result is an answer in itself: tests use it to show that a product is not on sale.
    // The key is looked up anew each time, as a purchase may rebuild the page.
    static Node* BuyKeyOf(std::string_view pid) {
        for (Node* key : FindAll("DialogShop/_btnBuy"))
            if (key->FindAbove<PartProduct>()->Spec()->pid == pid) return key;
        return nullptr;
    }

    static void AgreeInStore() {
        PlayFor(.4);
        Click("StoreSheet/_yes");
    }

    static void TakeRewards() {
        // Closing one reward can bring up the next that waited behind it, so this goes on until a
        // tenth of a second passes with none open.
        for (PlayFor(.1); DialogManager::IsOpened(DialogType::DialogReward); PlayFor(.1)) {
            auto& dialog = *DialogManager::Instance()->GetDialog<DialogReward>(DialogType::DialogReward);
            // The assertion leaves only this helper, not the test that called it.
            ASSERT_TRUE(PlayUntil([&] { return dialog.IsFxEnd(); }));
            dialog.Close();
        }
    }

    static void Buy(std::string_view pid) {
        ASSERT_TRUE(BuyKeyOf(pid)) << pid;
        RollAndClick(*BuyKeyOf(pid));
        AgreeInStore();
        TakeRewards();
    }

    static RewardDatas GoodsIn(const Node& panel) {
        std::vector<PartReward*> cells;
        panel.CollectBelow(cells);

        RewardDatas goods;
        // The panel also holds cells that are switched off, and what they carry is not on offer.
        for (PartReward* cell : cells)
            if (cell->IsActive()) goods.push_back(cell->Data());
        return goods;
    }

    static Texts TextsOf(std::string_view path) {
        Texts texts;
        for (Node* node : FindAll(path)) texts.push_back(node->Find<Text>()->Shown());
        return texts;
    }
};

TEST_F(ShopPackages, StepsPayOnceEachAndTheSecondLevelPackageFollowsTheFirst) {
    Save().GetPlayerData().obscuredlevel = 35;
    ShowPackages();
    PlayFor(.5);
    std::vector<float> bar;
    for (Node* segment : FindAll("_levelPackRoots/_segment")) bar.push_back(segment->Find<Image>()->fill);
    // Level 35 fills three of the six steps and half of the fourth.
    EXPECT_EQ(bar, (std::vector<float>{1, 1, 1, .5f, 0, 0}));
    EXPECT_FALSE(BuyKeyOf("package_level_2"));
    EXPECT_FALSE(BuyKeyOf("package_card_point")) << "the cards are still locked";

    int64_t before = Gems();
    // The step is reached but the package is not bought yet, so the click must pay nothing.
    RollAndClick(Find("PartLevelPack[1]/_button"));
    EXPECT_EQ(Gems(), before);

    Buy("package_level");
    // Step 1 pays its 300 gems on the first click and nothing on the second. Step 3 is only half
    // reached and pays nothing, so the total is the same after all three clicks.
    for (int step : {1, 1, 3}) {
        RollAndClick(Find(fmt::format("PartLevelPack[{}]/_button", step)));
        TakeRewards();
        EXPECT_EQ(Gems(), before + 300) << step;
    }

    EXPECT_EQ(TextsOf("_txtAllReceiveGemCnt"), Texts{"600"});
    // The first press collects the 600 that were left, 900 in all, and the second finds nothing
    // more to pay.
    for (int press = 0; press < 2; ++press) {
        RollAndClick(Find("_goAllReceiveBtn"));
        TakeRewards();
        EXPECT_EQ(Gems(), before + 900);
    }

    Save().GetPlayerData().obscuredlevel = 60;
    RollAndClick(Find("_goAllReceiveBtn"));
    TakeRewards();
    // Level 60 completes the remaining steps, which bring another 1900 gems. Only with all six
    // taken does the second package come on sale.
    EXPECT_EQ(Gems(), before + 2800);
    EXPECT_TRUE(BuyKeyOf("package_level_2"));
    EXPECT_FALSE(IsShown("_goAllReceiveBtn"));
}

TEST_F(ShopPackages, TicketsCanBeTakenAsSoonAsTheirStageIsReachedBehindTheWindow) {
    Save().Option().monsterCardOpened = true;
    Shop()._cardPackPurchased = 1;
    DialogShop::Instance()->LevelPackRefresh(/*tween=*/false);
    EXPECT_EQ(TextsOf("_txtAllReceiveGemCnt"), Texts{"0"});

    // No redraw is asked for after this, so the amount has to follow the change of stage by
    // itself.
    Save().SetStage(300);
    EXPECT_EQ(TextsOf("_txtAllReceiveGemCnt"), Texts{"100"});
}

TEST_F(ShopPackages, AnEndedPeriodWaitsForThePurchaseThatIsUnderWay) {
    Shop()._randPackId1 = Row("package_costume_1").id;
    ShowPackages();
    int costume = Shop()._randPackCostumeId;

    RollAndClick(*BuyKeyOf("package_costume_1"));
    // The period ends while the store sheet is open. A new roll now would replace the costume that
    // is being paid for, so the clock has to stand at zero until the answer comes.
    Shop()._randPackEndTime = Utils::ConvertDateTimeToString(Timer::Time() - 1s);
    PlayFor(1.5);
    EXPECT_EQ(TextsOf("_txtPackEndTime"), Texts{"00:00:00"});

    AgreeInStore();
    PlayFor(.1);
    EXPECT_TRUE(Save().GetSkinDataSet().IsHaveSkin(costume));
    // The texts have a fixed width, so comparing them as strings also compares the times. The
    // margin allows for the moments played since the new period began.
    EXPECT_GE(TextsOf("_txtPackEndTime"), Texts{"19:59:58"});
}

TEST_F(ShopPackages, ACostumeThatIsDeliveredLateIsNotLostToTheNextPeriod) {
    constexpr int gradeA = 3;
    auto countOwned = [] {
        return std::ranges::count_if(SpecDataController::Instance()->GetSkinSpecDatas(gradeA),
                                     [](auto* costume) { return Save().GetSkinDataSet().IsHaveSkin(costume->id); });
    };

    Shop()._randPackId1 = Row("package_costume_1").id;
    ShowPackages();
    int shown = Shop()._randPackCostumeId;

    RollAndClick(*BuyKeyOf("package_costume_1"));
    // Keeps the grant from reaching the disk, so the costume is delivered at the start two days
    // later, when its period is long over. It must still be the one that was shown.
    MainController::Instance()->StopSave = true;
    AgreeInStore();
    options.date = FirstDate + 48h;
    StartGame();
    EXPECT_TRUE(Save().GetSkinDataSet().IsHaveSkin(shown));

    // The next period has rolled one of another grade.
    auto before = countOwned();
    Shop().ResetPackTime();
    // The current roll is now of a grade that this package does not sell. The purchase must still
    // add a costume of its own grade, and countOwned counts no other.
    TimedPackages::RandoCostume(gradeA + 1, /*force=*/true);
    Utils::ProductBuy("package_costume_1");
    EXPECT_EQ(countOwned(), before + 1);
}

TEST_F(ShopPackages, ASlotIsRefilledWithNothingThatCannotBeGiven) {
    Utils::ProductBuy("pacakage_eq");
    EXPECT_EQ(Shop()._randPackId1, Row("package_start").id);
    EXPECT_NE(Shop()._randPackId2, Row("pacakage_eq").id) << "also without a cell, as after a start";

    Shop()._randPackId1 = 0;
    Shop()._randPackId2 = Row("package_costume_1").id;
    std::set<int> drawn;
    // The draws are random, so 200 of them are made to let each possible id turn up. Comparing the
    // whole set shows both that nothing unfit is drawn and that nothing fit is left out.
    for (int draw = 0; draw < 200; ++draw) drawn.insert(TimedPackages::GetRandomPack(1));
    EXPECT_EQ(drawn, (std::set{34, 36, 40, 41, 42, 43}));

    constexpr int gradeA = 3;
    // With each costume of the grade owned there is nothing left for the package to give, so it
    // may not be offered although the slot still names it.
    for (const SkinSpecData* costume : SpecDataController::Instance()->GetSkinSpecDatas(gradeA))
        Save().GetSkinDataSet().AddSkin(costume->id);
    ShowPackages();
    EXPECT_FALSE(BuyKeyOf("package_costume_1"));
}

TEST_F(ShopPackages, StepsUpAreBoughtInTheirOrderWithTheChoiceOnShow) {
    RollAndClick(Find("UIStepUpPackage/_tabs[1]"));
    RollAndClick(*BuyKeyOf("package_step_up_2"));
    EXPECT_EQ(TextsOf("alertText"), Texts{ToLocalizedString("ui_alert_need_to_purchase_previous_product_first")});
    // The alert has to come before the order: no purchase may be under way for a step that is out
    // of turn.
    EXPECT_FALSE(IAPController::IsBuying());

    RollAndClick(Find("UIStepUpPackage/_tabs[0]"));
    Buy("package_step_up_1");
    EXPECT_TRUE(IsShown("goPurchased"));

    RollAndClick(Find("UIStepUpPackage/_tabs[1]"));
    RollAndClick(Find("UIStepUpPackage/buttonLeft"));
    RollAndClick(*BuyKeyOf("package_step_up_2"));
    PlayFor(.4);
    // Calls the purchase off in the open sheet. The choice made with the arrow must outlast that,
    // as the next purchase is made with it.
    Press(Key::Escape);
    EXPECT_EQ(TextsOf("_txtKind"), Texts{"Ring"}) << "also after a purchase that was called off";

    int shown = GoodsIn(Find("UIStepUpPackage")).back().itemIdx;
    Buy("package_step_up_2");
    EXPECT_EQ(Bag().back()->id, shown);
    EXPECT_EQ(GoodsIn(Find("UIStepUpPackage")).back().itemIdx, shown) << "what was bought stays on show";

    // Leaves the page first, so that the packages are opened afresh with the level past the last
    // step.
    DialogShop::Instance()->SetPage(DialogShop::Page::Goods);
    Save().GetGamePlayData().stepUpPackageLevel = 5;
    ShowPackages();
    EXPECT_FALSE(IsShown("UIStepUpPackage"));
}

TEST_F(ShopPackages, AStoreOnlyChoiceIsMadeInItsPopupAndSoldOnce) {
    size_t before = Bag().size();
    RollAndClick(*BuyKeyOf("google_only_package_eq"));
    PlayFor(.5);
    // Each choice is moved on by one, so the purchase is not made with the untouched defaults.
    for (Node* arrow : FindAll("DialogSpecialPackage/_btnRight")) Click(*arrow);
    Click("DialogSpecialPackage/_purchaseButton");
    AgreeInStore();
    TakeRewards();

    EXPECT_EQ(Bag().size(), before + 2);
    EXPECT_FALSE(BuyKeyOf("google_only_package_eq"));
    EXPECT_TRUE(BuyKeyOf("google_only_package_mate"));
}

TEST_F(ShopPackages, WhatDoesNotFitIntoTheBagWaitsInTheMail) {
    auto& mails = Save().GetPlayerData().localPostList;
    mails.clear();
    while (Bag().size() < EquipmentInventory::Capacity - 2) Bag().push_back(std::make_shared<EquipmentItem>(1, 1, 0));

    Buy("pacakage_eq");
    PostHandler::Instance()->Claim(mails.at(0));
    EXPECT_EQ(std::ssize(Bag()), EquipmentInventory::Capacity);
    // There was room for two pieces. The rest of the package lies in three mails, and a claim
    // while the bag is full leaves its mail where it is.
    EXPECT_EQ(mails.size(), 3u);

    // Makes room for exactly one piece by removing an old one from before the end, so that the
    // claimed piece can be recognised as the last.
    Bag().erase(Bag().end() - 10);
    PostHandler::Instance()->Claim(mails.at(0));
    EXPECT_EQ(mails.size(), 2u);
    EXPECT_EQ(RewardData::From(*Bag().back()).itemIdx, 19);
    EXPECT_EQ(RewardData::From(*Bag().back()).grade, 3);

    // So it is with what an event sells.
    Save().GetPlayerData()._bestStageObscured = 400;
    Utils::ProductBuy("event_shop_pieces_1");
    EXPECT_EQ(std::ssize(Bag()), EquipmentInventory::Capacity);
    // The bag was full again, so the event's pieces add three mails to the two that were left.
    EXPECT_EQ(mails.size(), 5u);
}

TEST(GrowUpPackage, CountsDaysAndOnItsLastDaySeconds) {
    constexpr int hoursAndMinutes = 3 * 3600 + 7 * 60, day = 86400;
    // From a day upwards the minutes are dropped: one day, three hours and seven minutes read "01d
    // 03h". Below a day the seconds appear.
    EXPECT_EQ(UIGrowUpPackage::WriteTimeLeft(day + hoursAndMinutes), "01d 03h");
    EXPECT_EQ(UIGrowUpPackage::WriteTimeLeft(hoursAndMinutes + 9), "03h 07m 09s");
}

// --- Every product

using Amounts = std::map<std::string, int64_t>;

// Joins the three ways in which a currency is met: the part of a row's key_name that names it, the
// type of a reward cell, and the purse in the save. The name is also the key in Amounts.
const std::tuple<const char*, eItemType, CurrencyType> purses[] = {
    {"gold", eItemType::Gold, CurrencyType::GOLD},
    {"gem", eItemType::Jewel, CurrencyType::GEM},
    {"eqScroll", eItemType::EnhanceScroll, CurrencyType::EQUIPMENT_STONE},
    {"abilityStone", eItemType::AbilityPoint, CurrencyType::ABILITY_STONE},
    {"relicStone", eItemType::Stone, CurrencyType::REINFORCE_STONE},
    {"cardPoint1", eItemType::CardPoint1, CurrencyType::CARD_POINT_1},
    {"cardPoint2", eItemType::CardPoint2, CurrencyType::CARD_POINT_2},
    {"cardPoint3", eItemType::CardPoint3, CurrencyType::CARD_POINT_3},
    {"transcendenceDice", eItemType::TranscendenceDice, CurrencyType::TRANSCENDENCE_DICE}};

class EveryProduct : public ShopPackages {
protected:
    // A snapshot by name. Mailed tickets and days are entered only when there are some, and a
    // missing name reads as 0 in the comparison.
    static Amounts Holdings() {
        Amounts held{{"pieces", std::ssize(Bag())},
                     {"mates", std::ssize(Save().GetAllMates())},
                     {"vip", Save().GetAccumulatedVipPoint()},
                     {"ladders", Shop()._levelPackPurchase + Shop()._levelPackPurchase2 + Shop()._cardPackPurchased},
                     {"pass", Save().GetSeasonPassInfo()._obscuredPayed}};
        for (auto [name, type, currency] : purses) held[name] = int64_t(Save().GetCurrency(currency));

        for (const auto& mail : Save().GetPlayerData().localPostList)
            if (mail.item_type == "cardPoint3") held["mailed tickets"] += mail.item_count;
        if (const GamePlayData& record = Save().GetGamePlayData(); record.GrowUpPackageEnabled())
            held["days"] =
                std::chrono::round<std::chrono::days>(record.GrowUpPackageExpireDate() - Timer::Time()).count();
        return held;
    }

    // The number in a text of the cell; 0 without such a text.
    static int64_t Read(const Node& cell, std::string_view name) {
        for (Node* node : FindAll(name)) {
            if (!node->IsIn(cell)) continue;

            std::string digits = node->Find<Text>()->Shown();
            // Keeps the digits alone, so "1,200" becomes 1200 and words or signs around the number
            // do not matter.
            std::erase_if(digits, [](char letter) { return letter < '0' || letter > '9'; });
            return ToNumber(digits);
        }
        return 0;
    }

    static int MatesIn(int box) { return SpecDataController::Instance()->GetCageSpec(box)->GetRerwardCnt(true); }

    // Builds the expected change from what the cell shows, so a wrong text on the screen fails as
    // surely as a wrong grant. Pieces and mates of a plain draw have no reward cells, and for
    // those the table's row is used.
    static Amounts PromiseOf(const ShopSpecData& row, const Node& cell) {
        Amounts promise{{"vip", Read(cell, "_txtVip")},
                        {"mailed tickets", Read(cell, "cntRewards")},
                        {"days", Read(cell, "desc")},
                        {"ladders", cell.name.find("_goBuyBtn") != std::string::npos}};
        // A price in gems is a loss, so it is taken off before any gems among the goods are added.
        if (row.price_type == "gem") promise["gem"] -= Read(cell, "_txtPrice");
        if (row.product_type == "eq") promise["pieces"] = row.reward;
        if (row.product_type == "cage") promise["mates"] = MatesIn(Utils::BoxReward(row.item_1).itemIdx);

        RewardDatas goods = GoodsIn(cell);
        for (auto [name, type, currency] : purses) {
            if (row.key_name.find(name) != std::string::npos) promise[name] += Read(cell, "_txtRewardCnt");
            for (const RewardData& good : goods) promise[name] += good.itemType == type ? good.cnt : 0;
        }
        for (const RewardData& good : goods) {
            if (good.itemType == eItemType::Eq) ++promise["pieces"];
            if (good.itemType == eItemType::Cage) promise["mates"] += good.cnt * MatesIn(good.itemIdx);
        }
        return promise;
    }

    static void ExpectGains(Amounts promise, Amounts before, const ShopSpecData& row) {
        // Runs over everything held, not only what was promised, so a gain that no text announced
        // fails too.
        for (auto [name, amount] : Holdings()) {
            if (name == "vip" && row.price_type != "iap") continue;  // spent gems bring some of their own
            EXPECT_EQ(amount - before[name], promise[name]) << name;
        }
    }

    // Some products are on show only in a certain state, which is set here. A timed package is put
    // into the first slot, and the other slot and the costume roll are cleared. The second level
    // package needs the six steps of the first one taken.
    static Node* BringOnShow(const ShopSpecData& row) {
        if (row.product_type == "timePack" && row.id != TimedPackages::MatePackage) {
            Shop()._randPackId1 = row.id;
            Shop()._randPackId2 = Shop()._randPackCostumeId = 0;
        }
        if (row.pid == "package_level_2") Shop()._levelPackStep = {1, 2, 3, 4, 5, 6};

        for (auto page : {DialogShop::Page::Draws, DialogShop::Page::Goods, DialogShop::Page::Packages}) {
            DialogShop::Instance()->SetPage(page);
            PlayFor(.05);
            if (Node* key = BuyKeyOf(row.pid)) return key;
        }
        return nullptr;
    }

    static void BuyFromItsCell(const ShopSpecData& row) {
        Node* key = BringOnShow(row);
        ASSERT_TRUE(key) << "it has no cell";

        // A package is read as a whole panel, since its reward cells lie outside the part with the
        // key. Other products are read from their own cell.
        auto* panel = key->FindAbove<PackageRootInfo>();
        const Node& cell = panel ? panel->GetNode() : key->FindAbove<PartProduct>()->GetNode();
        Amounts before = Holdings(), promise = PromiseOf(row, cell);
        RewardDatas goods = panel ? GoodsIn(cell) : RewardDatas{};
        // New pieces are appended, so the first piece of this purchase will stand at this index.
        size_t place = Bag().size();

        RollAndClick(*key);
        if (row.price_type == "iap") AgreeInStore();
        if (DialogManager::IsOpened(DialogType::DialogCurruncyConsume)) {
            PlayFor(.3);
            Click("DialogCurruncyConsume/_ok");
        }
        ExpectGains(promise, before, row);

        // A package shows the very things that it gives.
        for (const RewardData& good : goods) {
            if (good.itemType == eItemType::Skin) EXPECT_TRUE(Save().GetSkinDataSet().IsHaveSkin(good.itemIdx));
            if (good.itemType != eItemType::Eq) continue;

            // The index moves on only for equipment, so the pieces are matched with the equipment
            // cells in the order shown, whatever lies between them.
            RewardData got = RewardData::From(*Bag().at(place++));
            EXPECT_EQ(std::pair(got.itemIdx, got.grade), std::pair(good.itemIdx, good.grade));
        }
    }

    // Its popup is not the shop's: the store is asked as that would, and the row is the promise.
    static void BuyFromTheStore(const ShopSpecData& row) {
        // The popup would have stored these choices, and the grant reads them from the save. The
        // numbers of entries match the one or two pieces or mates expected below.
        Shop().eqSpPack1 = Shop().mateSpPack1 = {1};
        Shop().eqSpPack2 = Shop().mateSpPack2 = {2, 3};
        // An owned pass could not show a gain, so it is taken away first and the purchase must
        // bring it from 0 to 1.
        Save().GetSeasonPassInfo()._obscuredPayed = 0;

        Amounts before = Holdings(), promise{{"vip", Utils::GetVipPoints(row)}, {"gem", row.reward}};
        int choices = row.pid.ends_with("_1") ? 1 : 2;
        if (row.pid.find("_eq") != std::string::npos) promise["pieces"] = choices;
        if (row.pid.find("_mate") != std::string::npos) promise["mates"] = choices;
        if (row.pid.ends_with("season_pass")) promise["pass"] = 1;

        IAPController::Instance()->BuyProduct(row.pid, {}, {});
        AgreeInStore();
        ExpectGains(promise, before, row);
    }
};

TEST_F(EveryProduct, PutsIntoTheSaveWhatItPromised) {
    Save().Option().monsterCardOpened = true;
    Save().GetPlayerData()._bestStageObscured = 151;
    // Enough for the rows that are paid in gems, so no purchase fails for want of them.
    Save().SetCurrency(CurrencyType::GEM, 100'000);
    Save().OnUpdateVipStats.Raise();
    PlayFor(1.5);

    // The store-only gems come before the offers, whose VIP points would take the badges away.
    std::vector<ShopSpecData> rows = SpecDataController::Instance()->GetShoptSpecDatas();
    auto hasCell = [](const ShopSpecData& row) {
        return row.pid.starts_with("google_only_package_gem") ||
               (row.product_type != "special_pack" && row.product_type != "pass");
    };
    // The partition is stable, so within both groups the rows keep the order of the table.
    std::ranges::stable_partition(rows, hasCell);

    for (const ShopSpecData& row : rows) {
        if (row.product_type == "event") continue;  // sold on the events' own screens

        SCOPED_TRACE(row.pid);
        hasCell(row) ? BuyFromItsCell(row) : BuyFromTheStore(row);
        TakeRewards();
    }

    ShowPackages();
    for (const char* soldOut : {"UIStepUpPackage", "_googlePackageRoots", "cardPointDailyPack/_btnBuy"})
        EXPECT_FALSE(IsShown(soldOut)) << soldOut;
    EXPECT_EQ(TextsOf("remainDays"), Texts(3, "6 days"));
}

class EveryEventProduct : public EveryProduct {
protected:
    // Hides the base's snapshot and adds the events' purses to it. The call is bound by class, so
    // the base's ExpectGains would still use the shorter one; BuyFrom therefore makes the
    // comparison itself.
    static Amounts Holdings() {
        Amounts held = EveryProduct::Holdings();
        const SeasonEventData& spring = *Save().GetSeasonEventData().spring;
        held["dice"] = spring.eventDice;
        held["coins"] = spring.eventCoin;
        held["mileage"] = spring.eventMileage;
        held["tokens"] = BiweeklyEventDataSet::OfPlayer()._obscuredCurrency;
        return held;
    }

    static std::string PurseOf(eItemType type) {
        using enum eItemType;
        if (Utils::IsRandomEquipment(type)) return "pieces";
        if (Utils::IsRandomMate(type)) return "mates";

        const std::map<eItemType, std::string> names{
            {Jewel, "gem"}, {SeasonEventDice, "dice"}, {EventCoin, "coins"}, {BiweeklyEventCurrency, "tokens"}};
        // An unlisted type throws here, so a new kind of reward cannot pass unnoticed.
        return names.at(type);
    }

    static void BuyFrom(const Node& cell) {
        Amounts before = Holdings();
        // The cells name their VIP text in two ways. Read gives 0 for the name that is absent, so
        // the sum is the one that is there.
        Amounts promise{{"vip", Read(cell, "textVip") + Read(cell, "_textVip")}, {"mileage", Read(cell, "_mileage")}};
        for (const RewardData& good : GoodsIn(cell)) promise[PurseOf(good.itemType)] += good.cnt;

        std::vector<Node*> keys;
        // The key's name depends on the kind of cell and on how it is paid. Exactly one may be
        // found, or it would be unclear which purchase is tested.
        for (const char* name : {"_buy", "_take", "_buttonAd", "_buttonIAP", "_buttonBuy"})
            std::ranges::copy_if(FindAll(name), std::back_inserter(keys), [&](Node* key) { return key->IsIn(cell); });
        ASSERT_EQ(keys.size(), 1u);

        RollAndClick(*keys[0]);
        // Only what is paid in the store opens its sheet; for the rest the click is the whole
        // purchase.
        if (IAPController::IsBuying()) AgreeInStore();
        TakeRewards();

        for (auto [name, amount] : Holdings()) EXPECT_EQ(amount - before[name], promise[name]) << name;
    }

    template <class Cell> static void BuyAllIn(DialogModel& dialog) {
        PlayFor(.3);
        // The cells are gathered before the first purchase, and whether a cell is active is asked
        // only when its turn comes.
        std::vector<Cell*> cells;
        dialog.GetNode().CollectBelow(cells);
        for (Cell* cell : cells)
            if (cell->IsActive()) BuyFrom(cell->GetNode());
    }

    void StartAt(DateTime date) {
        Save().GetPlayerData()._bestStageObscured = 400;
        // The new stage must be on the disk before the restart, which reads the save again. The
        // date is set before it too, so that the game starts at that moment.
        Save().Save();
        options.date = date;
        StartWithoutMonsters();
        PlayFor(1.5);
        // Closes what the start itself may have opened, so that it does not lie over the event.
        DialogManager::Instance()->CloseAll();
    }

    static DialogEvent& OpenEventAt(eBiweeklyEventUIState tab) {
        auto& hub = static_cast<DialogEvent&>(Open(DialogType::DialogEvent));
        hub.ForceMoveTab(tab);
        return hub;
    }
};

TEST_F(EveryEventProduct, PutsIntoTheSaveWhatItsCellPromised) {
    StartAt(FirstDate + 1min);
    DialogModel& fair = Open(DialogType::DialogSeasonSpring);
    Click(fmt::format("DialogSeasonSpring/tabGroup/_tabs[{}]", int(eEventMenuType::PACKAGE) - 1));
    BuyAllIn<ViewItemEventPackage>(fair);
    fair.Close();

    BuyAllIn<DialogEventShopItemPart>(OpenEventAt(eBiweeklyEventUIState::Shop));

    // The next event has the other theme, and sells mates.
    StartAt(FirstDate + 15 * 24h);
    DialogEvent& hub = OpenEventAt(eBiweeklyEventUIState::Shop);
    BuyAllIn<DialogEventShopItemPart>(hub);

    OpenEventAt(eBiweeklyEventUIState::EventPass);
    hub.GetNode().FindBelow<DialogEventPassBuy>()->Open();
    BuyAllIn<DialogEventPassBuy>(hub);
    EXPECT_TRUE(BiweeklyEventDataSet::OfPlayer()._eventPass->IsPayedUser());

    auto isSoldByEvent = [](const ShopSpecData& row) { return row.product_type == "event" && row.price_type == "iap"; };
    constexpr int inBothThemes = 1;
    // The store's count runs on over the restart, so it covers both events. One row is sold in
    // both themes and was bought twice, hence the one added to the number of rows.
    EXPECT_EQ(Store::Sold(),
              std::ranges::count_if(SpecDataController::Instance()->GetShoptSpecDatas(), isSoldByEvent) + inBothThemes);
}

TEST_F(EveryEventProduct, IsRedOnItsKeyWhileThePurseHoldsLess) {
    // Writes the purse straight to the store's file and then plays just over a second, to let the
    // open screens take up the new amount.
    auto fill = [](int cents) {
        FileStore().SetText("store_purchases", fmt::format(R"({{"cents":{}}})", cents));
        PlayFor(1.1);
    };
    auto redPrices = [](bool areRed) {
        std::vector<ProductPrice*> prices;
        GameLoop::Get().Root().CollectBelow(prices);
        // The argument tells whether the price can be paid, so red is the colour for false.
        Color color = GameResourceController::GetPriceColor(!areRed);
        std::set<std::string> shown;
        for (ProductPrice* price : prices)
            if (price->IsActive() && price->Shown().starts_with("$") && price->Style().color == color)
                shown.insert(price->Shown());
        return shown;
    };
    using Prices = std::set<std::string>;

    StartAt(FirstDate + 1min);
    Open(DialogType::DialogShop);
    ShowPackages();
    // A purse of exactly the price is enough: $4.99 is not red at 499 cents, while $9.99 is.
    fill(499);
    EXPECT_EQ(redPrices(false), (Prices{"$0.99", "$1.99", "$2.99", "$3.99", "$4.99"}));
    EXPECT_TRUE(redPrices(true).contains("$9.99"));
    fill(5000);
    EXPECT_EQ(redPrices(true), Prices{});

    auto openFair = [] {
        Open(DialogType::DialogSeasonSpring);
        Click(fmt::format("DialogSeasonSpring/tabGroup/_tabs[{}]", int(eEventMenuType::PACKAGE) - 1));
    };
    auto openPass = [] {
        OpenEventAt(eBiweeklyEventUIState::EventPass).GetNode().FindBelow<DialogEventPassBuy>()->Open();
    };
    // One cent short of the cheapest price, $0.99, so on the screens below every dollar price must
    // be red. Nothing is bought in the loop, so the purse stays that low.
    fill(98);
    for (const auto& [open, prices] : std::vector<std::pair<std::function<void()>, Prices>>{
             {[] { Open(DialogType::DialogSeasonPassBuy); }, {"$9.99"}},
             {[] { SpecialPackageSystem::OpenSpecialPackage(SpecialPackageType::Equipment2); }, {"$31.99"}},
             {openFair, {"$1.99", "$4.99", "$9.99"}},
             {[] { OpenEventAt(eBiweeklyEventUIState::Shop); }, {"$0.99", "$4.99", "$9.99"}},
             {openPass, {"$4.99"}}}) {
        // Prices are gathered from the whole scene, so the last screen has to go before the next
        // one is looked at.
        DialogManager::Instance()->CloseAll();
        open();
        PlayFor(.3);
        EXPECT_EQ(redPrices(true), prices);
        EXPECT_EQ(redPrices(false), Prices{});
    }
}
}
}
