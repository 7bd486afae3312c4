/*
 * Puts purchases through the store sheet of a running game and checks that an order is answered
 * once and that its goods reach the save once. An order opens the sheet, the click on it gives the
 * answer, the grant goes into the save, and the purchase stays in the store's pending list until
 * that save is written. A further StartGame within a test stands for a kill and a new start, so
 * what is found after it has come from the disk. The callbacks write to one shared list, in which
 * the order of entries counts.
 */
#include "shop/iap_controller.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/shop/shop_product.h"

#include "core/main_controller.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "engine/stores/data_folder.h"
#include "offline/store.h"
#include "shop/screens/ui_grow_up_package.h"
#include "stage/orv_game.h"
#include "support/played_game.h"
#include "ui/dialog_model.h"

namespace Orvane {
namespace {
class StorePurchase : public PlayedGame {
protected:
    // What one "gem2" adds to the save. Expected totals are the number of sales times these, so
    // five sales make 1500 gems and 100 VIP points.
    static constexpr int PouchGems = 300, PouchVipPoints = 20;

    void SetUp() override { StartGame(); }

    static IAPController& Bridge() { return *IAPController::Instance(); }

    // The return value is BuyProduct's immediate one, false for a refused order, while the outcome
    // arrives in heard. The lambdas copy pid because the answer can come many frames after this
    // call has returned; the fixture they hold only by pointer.
    bool Order(const std::string& pid) {
        return Bridge().BuyProduct(
            pid, [=, this] { heard.push_back(pid + " bought"); },
            [=, this](PurchaseFailureReason reason) { heard.push_back(fmt::format("{} {}", pid, NameOf(reason))); });
    }

    static void Agree() {
        PlayFor(.3);
        Click("StoreSheet/_yes");
    }

    using Texts = std::vector<std::string>;
    Texts heard;
};

TEST_F(StorePurchase, KilledAtAnyMomentLeavesTheGoodsOnceOrTakesNoPrice) {
    int gemsBefore = Gems();
    // Compares with the totals since the test began, not since the last kill, so goods given twice
    // or lost in one round also upset the rounds after it.
    auto killAndCount = [&](int sold) {
        StartGame();
        EXPECT_EQ(Store::Sold(), sold);
        EXPECT_EQ(Gems(), gemsBefore + sold * PouchGems);
        EXPECT_EQ(Save().GetAccumulatedVipPoint(), sold * PouchVipPoints);
        EXPECT_EQ(Save().GetPayCount(), sold);
        EXPECT_TRUE(Store::Pending().empty());
    };

    // The sheet is open but not answered when the kill comes, so no sale may be counted.
    Order("gem2");
    PlayFor(.3);
    killAndCount(0);

    // From the frame of the answer to well after the upload, with the reward still on the screen.
    int sold = 0;
    for (int frames : {0, 1, 2, 5, 120}) {
        SCOPED_TRACE(frames);
        Order("gem2");
        PlayFor(.3);
        // With frames at 0 the restart follows this answer without a frame played between them.
        Find<Button>("StoreSheet/_yes").Click();
        PlayFor(frames * GameLoop::FrameLength);
        killAndCount(++sold);
    }
}

TEST_F(StorePurchase, WhatCouldNotBeSavedIsDeliveredAtTheNextStartAndOnlyThen) {
    int gemsBefore = Gems();
    Order("google_only_package_gem_1");
    // With saving stopped the goods exist only in memory, so the purchase has to stay pending
    // although it was agreed to.
    MainController::Instance()->StopSave = true;
    Agree();
    EXPECT_EQ(Store::Pending().size(), 1u);

    heard.clear();
    // The first start delivers the pending purchase and shows its reward. The second must find
    // nothing left to deliver, so the gems stay at the same 600 above the beginning.
    for (int start = 1; start <= 2; ++start) {
        StartGame();
        PlayFor(.5);
        EXPECT_EQ(IsShown("DialogReward"), start == 1);
        EXPECT_EQ(Gems(), gemsBefore + 600);
        EXPECT_EQ(Save().GetShopProduct()._googleOnlyPackagGem1Purchase, 1);
        EXPECT_TRUE(Store::Pending().empty());
    }
    // The callbacks belong to the run that has ended, so a late delivery must not call them.
    EXPECT_EQ(heard, Texts{});
}

TEST_F(StorePurchase, IsDeliveredOnceThoughTheStoreDidNotHearOfIt) {
    int gemsBefore = Gems();
    Order("gem2");
    Agree();

    // As a kill between the save's spare file and the store's file leaves it; the second order is still to come.
    Purchase delivered{"gem2", Save().GetPlayerData().profile.payments.back().id}, another{"gem2", "another order"};
    // The first entry carries the id of a payment that the save already holds, the second an id it
    // does not know, both for the same product. Only the id tells them apart, so the total is two
    // pouches and not three. The doubled braces are fmt's way of writing single ones.
    FileStore().SetText("store_purchases", fmt::format(R"({{"pending":[{},{}]}})", ToJson(delivered), ToJson(another)));
    StartGame();
    EXPECT_EQ(Gems(), gemsBefore + 2 * PouchGems);
    EXPECT_EQ(Save().GetPayCount(), 2);
    EXPECT_TRUE(Store::Pending().empty());
}

TEST_F(StorePurchase, AGrantThatFailsPaysNothingAndStaysPending) {
    constexpr int bow = 2, noKind = 77;
    AllowErrors("stays pending");
    size_t pieces = Save().GetEquipmentInventory().itemList.size();
    // The first choice can be given and the second cannot, so the grant fails half-way. The
    // unchanged number of pieces below shows that the bow is not left in the bag.
    Save().GetShopProduct().eqSpPack2 = {bow, noKind};

    Order("special_pack_eq_2");
    Agree();
    EXPECT_EQ(heard, Texts{"special_pack_eq_2 Unknown"});
    EXPECT_EQ(Save().GetEquipmentInventory().itemList.size(), pieces);
    EXPECT_EQ(Save().GetPayCount(), 0);
    EXPECT_EQ(Store::Pending().size(), 1u);
}

TEST_F(StorePurchase, AScreenThatFailsDoesNotUndoIt) {
    AllowErrors("the shop's redraw");
    Open(DialogType::DialogShop);
    // Without this part the shop's redraw fails while the grant itself still works.
    DialogManager::Instance()
        ->GetDialog(DialogType::DialogShop)
        ->GetNode()
        .FindBelow<UIGrowUpPackage>()
        ->GetNode()
        .Destroy();

    for (const char* pid : {"gem2", "package_level", "package_mate"}) {
        heard.clear();
        Order(pid);
        Agree();
        EXPECT_EQ(heard, Texts{std::string(pid) + " bought"});
        EXPECT_TRUE(Store::Pending().empty());
    }
    EXPECT_TRUE(log->Has("the shop's redraw failed"));
}

TEST_F(StorePurchase, EachBuyerHearsOfHisOwnPurchaseOnce) {
    Order("gem2");
    EXPECT_FALSE(Order("gem2"));
    Order("gem3");
    // An unknown product is reported as such even while "gem2" waits for its answer, so that check
    // comes before the one for a pending purchase.
    Order("no such thing");
    EXPECT_TRUE(IAPController::IsBuying());

    Agree();
    EXPECT_FALSE(IAPController::IsBuying());

    Bridge().ProcessPurchase({.pid = "gem2"});  // without an order it is delivered, but is no payment
    EXPECT_EQ(Save().GetPayCount(), 1);
    EXPECT_FLOAT_EQ(Save().GetTotalPayment(), 1.99f);

    Bridge().OnInitializeFailed(InitializationFailureReason::PurchasingUnavailable);
    EXPECT_FALSE(Order("gem4"));
    EXPECT_EQ(heard, (Texts{"gem2 ExistingPurchasePending", "gem3 ExistingPurchasePending",
                            "no such thing ProductUnavailable", "gem2 bought", "gem4 PurchasingUnavailable"}));
}

TEST_F(StorePurchase, IsPaidFromAPurseThatFillsByTheDay) {
    struct Visit {
        int day;
        // The text looked for on the sheet. Its closing space makes the match end where the amount
        // ends.
        const char* purse;
        bool isAffordable;
    };

    struct Case {
        const char* purse;  // as it lies on the disk
        std::vector<Visit> visits;
    };

    // The purse gains $0.50 a day up to $50, and a sale takes $0.99. After the sale on day 2 $0.01
    // is left, which six days later is $3.01. Going back to day 3 adds nothing, and neither does
    // the return to day 8, which was counted before. The sale on day 10 leaves $48.02, and day 42
    // adds $1.00, two days' worth and not thirty-two. The last purse lies above the ceiling and is
    // not cut.
    for (const auto& [purse, visits] : std::vector<Case>{
             {"{}",
              {{0, "$0.00 ", false},
               {2, "$1.00 ", true},
               {8, "$3.01 ", true},
               {3, "$2.02 ", true},  // the clock was put back
               {8, "$1.03 ", true},
               {9, "$0.54 ", false},
               {4000, "$50.00 ", true},
               {10, "$49.01 ", true},
               {42, "$49.02 ", true}}},
             // It got a whole month's money on the first day.
             {R"({"cents":201,"filled":"2026-01-05T09:00:00"})", {{30, "$2.01 ", true}, {32, "$2.02 ", true}}},
             {R"({"cents":7000})", {{1, "$70.00 ", true}}},
         }) {
        SCOPED_TRACE(purse);
        FileStore().SetText("store_purchases", purse);
        for (auto [day, left, isAffordable] : visits) {
            SCOPED_TRACE(fmt::format("day {}, {}", day, left));
            options.date = FirstDate + std::chrono::days(day);
            // The purse is written by hand only once for each case, so what a sale has left must
            // come back from the disk at the next visit.
            StartGame();
            int gemsBefore = Gems();
            Order("special_pack_gem_1");
            PlayFor(.3);

            EXPECT_NE(TextAt("StoreSheet/_note").find(left), std::string::npos) << TextAt("StoreSheet/_note");
            EXPECT_EQ(IsShown("StoreSheet/_yes"), isAffordable);
            Click(isAffordable ? "StoreSheet/_yes" : "StoreSheet/_no");
            EXPECT_EQ(Gems(), gemsBefore + (isAffordable ? 500 : 0));
            PlayFor(.3);
        }
    }
}

TEST_F(StorePurchase, TheDevelopersPanelBuysTheProductOfItsButton) {
    int gemsBefore = Gems();
    Prefabs::Get().Make("StoreTestCanvas", &GameLoop::Get().Root());
    ASSERT_TRUE(PlayUntil(ORVGame::IsPlaying));
    PlayFor(1);

    Click("UIIapTest/_cell[1]");
    Agree();
    EXPECT_EQ(Gems(), gemsBefore + PouchGems);
    EXPECT_EQ(Toast(), "支付成功");
}

TEST_F(StorePurchase, PricesKeepTheStoresWayOfWritingThem) {
    struct Case {
        const char *price, *beforeDiscount, *pretty;
    };

    // At a discount of .8 the price is divided by .2 and rounded to whole units: $4.99 gives 24.95
    // and so $25, ₩1,200 gives ₩6,000. The symbol keeps its side, and a text without a number
    // comes back unchanged. The pretty form adds a space after a single leading symbol, but not
    // within US$4.90.
    for (auto [price, beforeDiscount, pretty] : {Case{"$4.99", "$25", "$ 4.99"},
                                                 {"4,99 €", "25 €", "4,99 €"},
                                                 {"₩1,200", "₩6,000", "₩ 1,200"},
                                                 {"US$4.90", "US$25", "US$4.90"},
                                                 {"free", "free", "free"}}) {
        Bridge().OnInitialized({{"gem2", price}});
        EXPECT_EQ(Bridge().GetPriceBeforeDiscount("gem2", .8f), beforeDiscount);
        EXPECT_EQ(IAPController::GetPrettyLocalizedPriceString(price), pretty);
    }
    EXPECT_EQ(Bridge().GetPriceBeforeDiscount("gem3", .8f), std::nullopt);
}
}
}
