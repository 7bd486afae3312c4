#include "shop/screens/dialog_shop.h"
#include "data/save/player_data.h"

#include "analytics/game_event_manager.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "data/tables/shop_rows.h"
#include "data/tables/spec_data_controller.h"
#include "engine/stores/data_folder.h"
#include "offline/store.h"
#include "rewards/screens/dialog_reward.h"
#include "shop/screens/part_product.h"
#include "stats/role_stat_system.h"
#include "support/played_game.h"
#include "support/screen_faults.h"

namespace Orvane {
namespace {
class ShopDialog : public PlayedGame {
protected:
    static size_t Pieces() { return Save().GetEquipmentInventory().itemList.size(); }

    void Enter(DialogShop::Page page, uint64_t gems) {
        if (!IsRunning()) StartGame();
        Save().Option().shopOpened = true;
        Save().SetCurrency(CurrencyType::GEM, gems);
        Open(DialogType::DialogShop);
        DialogShop::Instance()->SetPage(page);
        PlayFor(.1);
    }

    // Rolls to the cell of that product, and presses one of its buttons.
    static void PressOn(std::string_view pid, const std::string& button = "_btnBuy") {
        for (Node* key : FindAll("DialogShop/" + button)) {
            auto* cell = key->FindAbove<PartProduct>();
            if (!cell || cell->Spec()->pid != pid) continue;

            key->FindAbove<ScrollView>()->Reveal(*key);
            return Click(*key);
        }
        throw std::runtime_error(fmt::format("{} is not on this page", pid));
    }

    static void WaitForReward() {
        ASSERT_TRUE(PlayUntil([] { return IsShown("DialogReward") && Find<DialogReward>("DialogReward").IsFxEnd(); }));
        PlayFor(.5);
    }

    static void TakeReward() {
        WaitForReward();
        Click("DialogReward/_collect");
        PlayFor(.1);
    }

    static std::vector<std::string> TextsOf(std::string_view path) {
        std::vector<std::string> texts;
        for (Node* node : FindAll(path)) texts.push_back(node->Find<Text>()->Shown());
        return texts;
    }
};

using Texts = std::vector<std::string>;

TEST_F(ShopDialog, CountsAPressUnderItsProduct) {
    Enter(DialogShop::Page::Draws, 0);
    auto events = GameEventManager::Instance();
    events->eventEnabled = true;

    PressOn("eqDraw1");
    EXPECT_EQ(std::ranges::count(events->buttonInteractionData.datas, "product_eqDraw1",
                                 &ButtonInteractionData::Detail::BUTTON_DESC),
              1);
}

TEST_F(ShopDialog, FollowsTheLanguageThatIsChosenAfterItsFirstVisit) {
    UseScreen();
    using enum DialogShop::Page;
    for (auto page : {Draws, Goods, Packages}) {
        Enter(page, 0);
        for (auto language : {SystemLanguage::German, SystemLanguage::English}) {
            FileStore().SetInt("lang", int(language));
            SpecDataController::UpdateManagedTexts();
            EXPECT_EQ(FaultsOf(Find("DialogShop")), Texts{});
        }
    }
}

TEST_F(ShopDialog, GoodsForGemsAreAskedAboutAndPaidOnce) {
    auto stones = [] { return Save().GetCurrency(CurrencyType::EQUIPMENT_STONE); };
    Enter(DialogShop::Page::Goods, 150);
    uint64_t before = stones();

    PressOn("eqScroll1");
    PlayFor(.3);
    Click("DialogCurruncyConsume/_close");
    EXPECT_EQ(Gems(), 150);

    for (int attempt = 0; attempt < 2; ++attempt) {
        PressOn("eqScroll1");
        PlayFor(.3);
        Click("DialogCurruncyConsume/_ok");
        if (attempt == 0) TakeReward();

        EXPECT_EQ(Gems(), 50);
        EXPECT_EQ(stones(), before + 500);
    }
    EXPECT_EQ(Toast(), ToLocalizedString("local_17"));
}

TEST_F(ShopDialog, WhoeverClicksOnWhereHeHasTakenWhatHeBoughtBuysNothingElse) {
    StartGame();
    Save().SetStage(200);
    const std::pair<const char*, float> purchases[] = {{"eqDraw1", 0}, {"cage1", 1}};  // and how far the page is rolled
    for (auto [pid, position] : purchases) {
        Enter(DialogShop::Page::Draws, 10'000);
        Find("DialogShop/Draws").FindAbove<ScrollView>()->SetPosition(position);
        PressOn(pid);
        WaitForReward();
        uint64_t left = Gems();
        Rect take = AreaOnScreen(Find("DialogReward/_collect"));
        for (int clicks = 0; clicks < 5; ++clicks) {
            ClickAt({take.Centre().x, take.y + 12});
            PlayFor(.7);
        }
        EXPECT_EQ(Gems(), left) << pid;
        DialogManager::Instance()->CloseAll();
    }

    Enter(DialogShop::Page::Goods, 10'000);
    PressOn("eqScroll1");
    PlayFor(.3);
    Rect agree = AreaOnScreen(Find("DialogCurruncyConsume/_ok"));
    Click("DialogCurruncyConsume/_ok");
    WaitForReward();
    EXPECT_FALSE(agree.Meets(AreaOnScreen(Find("DialogReward/_collect"))));
}

TEST_F(ShopDialog, DrawsGoOnFromTheRewardUntilTheGemsAreGone) {
    Enter(DialogShop::Page::Draws, 2 * 1200 + 10);
    size_t before = Pieces();

    PressOn("eqDraw3");
    WaitForReward();
    EXPECT_EQ(Gems(), 1210);
    EXPECT_EQ(TextsOf("currencyButtons/currencyValue"), (Texts{"325", "1,200"}));

    Rect largest = AreaOnScreen(Find("currencyButtons[1]"));
    Click("currencyButtons[1]");
    WaitForReward();
    EXPECT_EQ(Pieces(), before + 40);
    EXPECT_EQ(Save().GetEquipmentMilage(), 40);
    EXPECT_EQ(TextsOf("currencyButtons/currencyValue"), (Texts{"70", "325"}));
    for (Node* smaller : FindAll("currencyButtons")) EXPECT_FALSE(AreaOnScreen(*smaller).Meets(largest));
    PlayFor(1);
    ClickAt(largest.Centre());
    EXPECT_TRUE(IsShown("DialogReward")) << "else his next click would buy what lies behind it";

    Vec2 tooDear = AreaOnScreen(Find("currencyButtons[0]")).Centre();
    Click("currencyButtons[0]");
    PlayFor(.15);
    ClickAt(tooDear);  // the second half of a double click
    PlayFor(.5);
    EXPECT_EQ(Gems(), 10);
    EXPECT_FALSE(IsShown("DialogReward"));
    EXPECT_TRUE(IsShown("FreeGems")) << "he is led to the gems";
}

TEST_F(ShopDialog, AKeyThatTakesNoClickYetLooksLikeThat) {
    Enter(DialogShop::Page::Draws, 1000);
    PressOn("eqDraw1");
    WaitForReward();
    Click("currencyButtons[0]");
    WaitForReward();
    for (bool isReady : {false, true}) {
        EXPECT_EQ(Find<Button>("currencyButtons[0]").LooksGrey(), !isReady);
        ClickAt(AreaOnScreen(Find("currencyButtons[0]")).Centre());
        EXPECT_EQ(Gems(), 1000 - (isReady ? 3 : 2) * 70);
        PlayFor(1.5);
    }
}

TEST_F(ShopDialog, ADoubleClickOnARewardBuysNothingBehindIt) {
    Enter(DialogShop::Page::Draws, 1000);
    Vec2 price;
    auto hear = Touches::Get().onPress.Subscribe([&](Vec2 at, Node*, bool) { price = at; });
    PressOn("eqDraw2");
    hear.End();
    WaitForReward();
    uint64_t left = Gems();

    ClickAt(price);
    EXPECT_FALSE(IsShown("DialogReward"));
    PlayFor(.15);
    ClickAt(price);
    EXPECT_EQ(Gems(), left);

    PlayFor(.7);
    ClickAt(price);
    EXPECT_LT(Gems(), left) << "no price lies there";
}

TEST_F(ShopDialog, WhatIsFreeOpensWithTheFirstVipLevelAndThenWaitsByItsKind) {
    Enter(DialogShop::Page::Goods, 0);
    PressOn("gem1ad");
    EXPECT_EQ(Gems(), 0);
    EXPECT_EQ(Toast(), ToLocalizedString("alert_unlock_stage", 35));
    EXPECT_EQ(TextsOf("FreeGems/_txtTimer"), Texts{"Stage 35"});
    EXPECT_FALSE(IsShown("_goVip")) << "a purchase brings no VIP points yet";

    Save().GetPlayerData()._bestStageObscured = 35;
    Save().OnUpdateVipStats.Raise();
    PlayFor(1.5);
    PressOn("gem1ad");
    PlayFor(.1);
    EXPECT_GE(TextAt("FreeGems/_txtTimer"), "05:59:59");
    TakeReward();
    PressOn("gem1ad");
    EXPECT_EQ(Gems(), 20);
    EXPECT_EQ(Toast(), ToLocalizedString("shop_ad_time_wait"));

    size_t before = Pieces();
    DialogShop::Instance()->SetPage(DialogShop::Page::Draws);
    PressOn("eqDrawAd");
    EXPECT_EQ(Pieces(), before + 1);

    DialogShop::Instance()->SetPage(DialogShop::Page::Goods);
    EXPECT_TRUE(IsShown("_goVip"));
}

TEST_F(ShopDialog, TheOddsAreToldAndABoxIsBoughtFromItsPopup) {
    Enter(DialogShop::Page::Draws, 300);
    EXPECT_FALSE(IsShown("Boxes"));
    Click("_showChances");
    PlayFor(.2);
    EXPECT_EQ(TextsOf("_eqSummonInfo/_txtPer"), (Texts{"0.5%", "2.5%", "12%", "30%", "55%"}));

    Press(Key::Escape);
    EXPECT_FALSE(IsShown("_eqSummonInfo"));

    Save().GetPlayerData()._bestStageObscured = 151;
    DialogShop::Instance()->UpdateView();
    PressOn("cage1", "_btnDetail");
    PlayFor(.2);
    double all = 0;
    for (const std::string& chance : TextsOf("_cageDetail/_txtPer")) all += std::stod(chance);
    EXPECT_NEAR(all, 100, .2);

    Click("_cageDetail/_buy");
    EXPECT_EQ(Gems(), 0);
    EXPECT_EQ(Save().GetAllMates().size(), 3u);
}

TEST_F(ShopDialog, TheStoreAsksOnceAndItsNoBuysNothing) {
    Enter(DialogShop::Page::Goods, 0);
    PressOn("gem2");
    PlayFor(.4);
    EXPECT_EQ(TextAt("StoreSheet/_price"), "$1.99");

    Press(Key::Escape);
    PlayFor(.1);
    EXPECT_EQ(Toast(), ToLocalizedString("iap_fail"));
    EXPECT_EQ(Gems(), 0);

    PressOn("gem2");
    PlayFor(.4);
    Click("StoreSheet/_yes");
    EXPECT_EQ(Gems(), 300);
    EXPECT_EQ(Store::Sold(), 1);
}

TEST_F(ShopDialog, AHurriedSecondClickOnTheStoresSheetPressesNothingBelow) {
    Enter(DialogShop::Page::Goods, 0);
    for (const char* key : {"StoreSheet/_no", "StoreSheet/_yes"}) {
        SCOPED_TRACE(key);
        PressOn("gem2");
        PlayFor(.4);
        Vec2 place = AreaOnScreen(Find(key)).Centre();
        for (int clicks = 0; clicks < 2; ++clicks) {
            ClickAt(place);
            PlayFor(.2);
        }
        PlayFor(.5);
        EXPECT_FALSE(IsShown("StoreSheet"));
        EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogShop));
    }
    EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogReward));
}

TEST_F(ShopDialog, TheTopBarsCountersLeadToTheirShelves) {
    Enter(DialogShop::Page::Draws, 0);
    for (auto [counter, shelf] : {std::pair{0, 1}, {1, 0}}) {
        Click(fmt::format("_counters[{}]/_add", counter));
        PlayFor(.6);
        EXPECT_NEAR(AreaOnScreen(Find(fmt::format("_shelves[{}]", shelf))).Top(), AreaOnScreen(Find("_scroll2")).Top(),
                    1);
    }
}
}
}
