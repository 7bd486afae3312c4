/*
 * Works the offer dialog as a player does and holds the game to what the dialog shows. A typical
 * test puts an offer up, reads its texts or lists, goes through the store sheet with Buy and
 * compares the growth of the save with what it read. The promise has to be read first, because Buy
 * ends by closing the dialogs. Others cover a refused purchase, one delivered without the dialog,
 * and closing by Escape.
 */
#include "offers/screens/dialog_special_package.h"
#include "data/save/player_data.h"

#include "core/languages.h"
#include "core/texts.h"
#include "data/tables/spec_data_controller.h"
#include "engine/stores/data_folder.h"
#include "offers/due_offers.h"
#include "rewards/screens/part_reward.h"
#include "shop/product_buy.h"
#include "support/offered_player.h"
#include "support/screen_faults.h"

namespace Orvane {
namespace {
using enum SpecialPackageType;

class OfferDialog : public OfferedPlayer {
protected:
    static void PressBuy() {
        Click("DialogSpecialPackage/_purchaseButton");
        PlayFor(.3);
    }

    // Goes on once the offer is gone from the screen, which shows that the purchase was delivered,
    // and then closes whatever it has opened. A failed ASSERT leaves this function and not the
    // calling test.
    static void Buy() {
        PressBuy();
        Click("StoreSheet/_yes");
        ASSERT_TRUE(PlayUntil([] { return !IsOffering(); }, 5));
        PlayFor(.5);
        DialogManager::Instance()->CloseAll();
    }

    static std::string Number(int64_t number) { return Utils::GetThousandCommaText(number); }

    // The series or the mates that a selector lists.
    static std::vector<int> Listed(size_t selector) {
        std::vector<int> ids;
        for (Node* cell : FindAll(fmt::format("DialogSpecialPackage/_selectRects[{}]/_cellRewards", selector)))
            ids.push_back(cell->Find<PartReward>()->Data().itemIdx);
        return ids;
    }
};

TEST_F(OfferDialog, GemsAreThoseThatWereShown) {
    StartWithoutMonsters();
    Save().GetPlayerData()._bestStageObscured = 60;
    for (auto type : {Gem1, Gem2, Gem3, Gem4, Gem5, Gem6, Gem7}) {
        SCOPED_TRACE(NameOf(type));
        Offer(type);
        std::string gems = TextAt("DialogSpecialPackage/_txtRewardCnt"),
                    points = TextAt("DialogSpecialPackage/_vipPoint");
        int64_t gemsBefore = Save().GetCurrency(CurrencyType::GEM), pointsBefore = Save().GetAccumulatedVipPoint();

        Buy();
        EXPECT_EQ(Number(Save().GetCurrency(CurrencyType::GEM) - gemsBefore), gems);
        EXPECT_EQ("+" + Number(Save().GetAccumulatedVipPoint() - pointsBefore), points);
        EXPECT_FALSE(System().IsActiveSpecialPack(type));
    }
}

TEST_F(OfferDialog, EachPickBringsOneOfWhatItsSelectorLists) {
    StartWithoutMonsters();
    for (auto type : {Equipment1, Equipment2, Mate1, Mate2, GoogleOnlyEq, GoogleOnlyMate}) {
        SCOPED_TRACE(NameOf(type));
        SpecialPackageSystem::OpenSpecialPackage(type);
        PlayFor(.3);

        std::vector<std::vector<int>> promised;
        // Buying is tried before each pick, so with two selectors it is refused with none and
        // again with one chosen. The first selector is picked by its left arrow and the second by
        // its right, which covers both.
        for (size_t selector = 0; selector < FindAll("DialogSpecialPackage/_selectRects").size(); ++selector) {
            PressBuy();
            ASSERT_FALSE(IsShown("StoreSheet/_yes")) << "a pick is missing";

            Click(
                *FindAll(selector == 0 ? "DialogSpecialPackage/_btnLeft" : "DialogSpecialPackage/_btnRight")[selector]);
            promised.push_back(Listed(selector));
        }
        // Also catches a panel without selectors, for which the loop above would have checked
        // nothing.
        ASSERT_EQ(promised.size(), type == Equipment1 || type == Mate1 ? 1u : 2u);

        auto& pieces = Save().GetEquipmentInventory().itemList;
        auto& mates = Save().GetAllMates();
        // What is new is found by position: entries from the old size on are those the purchase
        // added, and the one at i must come from the list of selector i.
        size_t piecesBefore = pieces.size(), matesBefore = mates.size();
        Buy();

        std::vector<std::pair<int, int>> got;
        for (size_t i = piecesBefore; i < pieces.size(); ++i) got.emplace_back(pieces[i]->id, pieces[i]->grade);
        for (size_t i = matesBefore; i < mates.size(); ++i) got.emplace_back(mates[i]->id, mates[i]->grade);
        ASSERT_EQ(got.size(), promised.size());
        for (size_t i = 0; i < got.size(); ++i) {
            EXPECT_EQ(std::ranges::count(promised[i], got[i].first), 1);
            EXPECT_EQ(got[i].second, 5);
        }
    }
}

TEST_F(OfferDialog, VipPointsLeadToTheLevelOnTheShield) {
    StartWithoutMonsters();
    Save().GetPlayerData()._bestStageObscured = 60;
    Save().GetVipInfo()._obscuredVip = 2;

    for (const Offers::VipJump& jump : Offers::VipJumps()) {
        SCOPED_TRACE(NameOf(jump.type));
        Save().OnUpdateVipStats.Raise();
        // Each purchase raises the level to where the next jump falls due, so the jumps have to be
        // taken in their order.
        Offers::EnrollDue();
        PlayFor(.3);
        EXPECT_FALSE(DialogManager::IsOpened(DialogType::DialogVip));
        EXPECT_EQ(IsShown("DialogSpecialPackage/_goTailRoot"), jump.afterVip % 4 == 0) << "that is when the tail grows";
        // Three cells for each level gained: a jump over two levels has six.
        EXPECT_EQ(FindAll("DialogSpecialPackage/_cells").size(), 3u * (jump.afterVip - jump.beforeVip));
        std::string promised = TextAt("DialogSpecialPackage/_afterIconVip/_txtVip");

        Press(Key::Escape);
        Click("_goVipBtn");
        PlayFor(.5);
        EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogVip));

        Buy();
        // The saved level counts from zero and the shield from one.
        EXPECT_EQ(Number(Save().GetVipLevel() + 1), promised);
        EXPECT_EQ(Keys(), 0u);
    }
}

TEST_F(OfferDialog, ThePassStaysOnOfferAfterANoAndIsOwnedAfterAYes) {
    StartWithoutMonsters();
    Offer(SeasonPass);
    PressBuy();
    Click("StoreSheet/_no");
    PlayFor(.5);
    EXPECT_EQ(Toast(), ToLocalizedString("iap_fail"));
    EXPECT_TRUE(System().IsActiveSpecialPack(SeasonPass));

    // The refusal has left the dialog open, so Buy can press its button again.
    Buy();
    EXPECT_EQ(Save().GetSeasonPassInfo()._obscuredPayed, 1);
    ComeBackAfter(std::chrono::minutes(1));
    EXPECT_EQ(Keys(), 0u);
}

TEST_F(OfferDialog, APurchaseThatArrivesWithoutItsScreenEndsTheOfferToo) {
    StartWithoutMonsters();
    Offer(Gem1);
    Press(Key::Escape);
    ASSERT_EQ(Keys(), 1u);

    Utils::ProductBuy("special_pack_gem_1");
    EXPECT_EQ(Keys(), 0u);
}

TEST_F(OfferDialog, ADetailClosesBeforeItsOfferAndPicksDoNotOutlastIt) {
    StartWithoutMonsters();
    for (auto type : {Equipment1, Mate1}) {
        Offer(type);
        Click("DialogSpecialPackage/_btnRight");
        PlayFor(.1);
        Click("DialogSpecialPackage/_cells[1]");
        EXPECT_TRUE(IsShown("DialogSpecialPackage/_goDetail"));

        Press(Key::Escape);
        // The first Escape has closed just the detail: the dialog and its pick are still there.
        // The second closes the dialog, and opening it anew must show no pick.
        EXPECT_FALSE(Listed(0).empty());
        Press(Key::Escape);
        SpecialPackageSystem::OpenSpecialPackage(type);
        PlayFor(.3);
        EXPECT_TRUE(IsShown("DialogSpecialPackage/_goNonSelect"));
        Press(Key::Escape);
    }
}

TEST_F(OfferDialog, EachPanelReadsWellInEveryLanguage) {
    UseScreen();
    StartWithoutMonsters();
    for (auto type : {Gem7, Equipment2, Mate2, Vip8, SeasonPass}) {
        Offer(type);
        // Makes a pick where the panel has arrows, so that the list is shown too; take(1) does
        // nothing on a panel without any.
        for (Node* arrow : FindAll("DialogSpecialPackage/_btnRight") | std::views::take(1)) Click(*arrow);

        for (const KnownLanguage& known : knownLanguages) {
            FileStore().SetInt("lang", int(known.language));
            SpecDataController::UpdateManagedTexts();
            PlayFor(.05);
            EXPECT_EQ(FaultsOf(Find("DialogSpecialPackage")), std::vector<std::string>{}) << known.code;
        }
        Press(Key::Escape);
    }
}
}
}
