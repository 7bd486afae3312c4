/*
 * Plays the biweekly event's dialog as a player would, clicking through its tabs and letting game
 * time run, then compares the screen with the saved event data. The fixture saves a started game,
 * and the tests go on from there; a test that needs another day restarts the game at that date.
 * Draws, notices and purchases take game time, so the pauses between a click and its check are
 * part of what is tested. State() is the event data that the dialog, the pass, the board and the
 * shop rules share.
 */
#include "events/biweekly/screens/dialog_event.h"
#include "data/save/player_data.h"

#include "core/languages.h"
#include "core/main_controller.h"
#include "core/timer.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/stores/data_folder.h"
#include "equipment/merging.h"
#include "events/biweekly/event_pass_rules.h"
#include "events/biweekly/event_shop_rules.h"
#include "events/biweekly/screens/dialog_event_game_billboard_reset.h"
#include "events/biweekly/screens/dialog_event_pass_buy.h"
#include "mates/collection/mate_merging.h"
#include "mates/collection/purification.h"
#include "offline/store.h"
#include "rewards/reward_payments.h"
#include "shop/iap_controller.h"
#include "stage/orv_game.h"
#include "support/played_game.h"
#include "support/screen_faults.h"

namespace Orvane {
namespace {
using namespace std::chrono_literals;
using enum eBiweeklyEventUIState;
// FirstDate lies 15 hours before a midnight, so the event covers the rest of that day and 13 full
// days and ends on a midnight too. The next event follows on it: tests that play after EventEnd
// find a new one open.
constexpr DateTime FirstMidnight = FirstDate + 15h, EventEnd = FirstMidnight + 13 * 24h;

// The tests reach everything through State(), the dialogs and the clock, so the helpers here hold
// only the steps that have an order to keep.
class EventHub : public PlayedGame {
protected:
    void SetUp() override {
        StartGame();
        Save().GetPlayerData()._bestStageObscured = 300;
        // Saved at once, because some tests call StartGame again without saving first and still
        // need this stage.
        Save().Save();
    }

    static BiweeklyEventDataSet& State() { return BiweeklyEventDataSet::OfPlayer(); }

    static bool IsOpen() { return DialogManager::IsOpened(DialogType::DialogEvent); }

    // Closes whatever a step before has left open, such as a reward, so the hub is built afresh
    // from the present data. The tab is forced rather than clicked, which works from any state;
    // the returned node serves for Find and FaultsOf.
    static Node& OpenAt(eBiweeklyEventUIState tab) {
        DialogManager::Instance()->CloseAll();
        auto& hub = static_cast<DialogEvent&>(Open(DialogType::DialogEvent));
        hub.ForceMoveTab(tab);
        PlayFor(.2);
        return hub.GetNode();
    }

    // Gives the store's sheet time to appear before the click and the delivery time to arrive
    // after it. A purchase has to be started by the caller.
    static void Agree() {
        PlayFor(.3);
        Click("StoreSheet/_yes");
        PlayFor(.3);
    }

    // The save comes first, so that what a test has put into State() is carried over; the date is
    // set before StartGame so that the game starts on it.
    void StartAt(DateTime date) {
        Save().Save();
        options.date = date;
        StartGame();
    }

    // The two seconds leave the game time to notice the change of date. Callers start 20 or 30
    // seconds ahead of the date, which keeps the wait short. A failed assertion here leaves this
    // helper, not the test that called it.
    static void PlayPast(DateTime date) {
        ASSERT_TRUE(PlayUntil([=] { return Timer::Time() > date + 2s; }));
    }
};

TEST_F(EventHub, EachDeedOfPlayFillsTheGauge) {
    // One reading takes 1.6 seconds in all: the text is read after 1.2, when the notice stands,
    // and the rest lets it go, so that the next deed's notice is not mixed up with this one.
    auto gauge = [] {
        PlayFor(1.2);
        auto says = [](const char* text) { return Find<Text>(fmt::format("biweeklyPointPassUI/{}", text)).Shown(); };
        std::string shown = says("taskText") + " " + says("increasedText");
        PlayFor(.4);  // until the next deed's turn has come
        return shown;
    };

    // One boss short of ten, so that the single boss wave below completes the count which the
    // notice names.
    State()._eventPass->_bossKillCount = 9;
    ORVGame::Instance()->StageClear({.IsBossWave = true});
    EXPECT_EQ(gauge(), "Event: 10 bosses beaten +10");

    RewardData piece{.itemType = eItemType::Eq, .itemIdx = 1, .grade = 1};
    Utils::RewardPayments(piece, "", "");
    EXPECT_EQ(gauge(), "Event: New equipment +2");

    // With the piece above that makes four equal ones for the merge. Their own notices have to
    // pass first, or the gauge would still speak of new equipment.
    for (int more = 0; more < 3; ++more) Utils::RewardPayments(piece, "", "");
    PlayFor(1.6);
    Merging::AutoUpgrade(Save().GetEquipmentInventory().itemList.back()->equipType, eWeaponClass::None);
    EXPECT_EQ(gauge(), "Event: Equipment merged +5");

    OpenAt(DailyReward);
    Click("_cellArray[0]");
    EXPECT_EQ(gauge(), "Event: Daily gift +30");

    // The last two deeds are played in the event that follows, an hour after EventEnd.
    StartAt(EventEnd + 1h);
    for (int mates = 0; mates < 8; ++mates) Save().AddMate(Mate::Create(/*id=*/1, /*grade=*/1));
    MateMerging::AutoUpgrade(MateMerging::AllAreas, /*presetId=*/1);
    EXPECT_EQ(gauge(), "Event: Mates merged +10");

    auto box = Save().AddMateBox(1201, "");
    // The order matters: a box is started, then finished at once, and only ProcessReward opens it
    // and brings the points.
    Purification::Start(box);
    box->ImmediatePurify();
    Purification::ProcessReward(box);
    EXPECT_EQ(gauge(), "Event: Boxes opened +10");
}

TEST_F(EventHub, TheGaugeTellsNoPrizeAndMissesNoPointAfterAChest) {
    constexpr int pointsReward = 8;
    // Every cell but the first counts as drawn, so the draw can only land on cell 1, which is
    // given the points reward below.
    for (auto& cell : State()._gameBillBoard->_boardList) cell->_isRewarded = cell->_idx != 1;
    *State()._gameBillBoard->GetCell(1) = {._idx = 1, ._tier = 1, ._rewardId = pointsReward};
    // This point's notice runs out within the four seconds. Without that pause the gauge might
    // still be visible for another reason when the draw is checked.
    State()._eventPass->AddPoint(1, PassPoints::Extra);
    PlayFor(4);
    // One draw costs 30.
    State().AddCurrency(30);
    OpenAt(Minigame);
    Click("_pickButton");
    PlayFor(.4);
    // While the draw is running, the gauge must stay hidden: the points are already added, and
    // showing them would give the prize away.
    EXPECT_TRUE(State().isPlaying);
    EXPECT_FALSE(IsShown("biweeklyPointPassUI"));
    ASSERT_TRUE(PlayUntil([] { return !State().isPlaying; }, 5));
    PlayFor(.3);
    EXPECT_TRUE(IsShown("biweeklyPointPassUI"));

    BiweeklyEventPassData& pass = *State()._eventPass;
    // Past the last step the points count for the chest, which here holds enough to be opened with
    // 50 to spare.
    pass._step = int(pass._rewardList.size());
    pass._obscuredChestPoint = EventPassRules::ChestNeed() + 50;
    pass.AddPoint(1, PassPoints::Extra);
    PlayFor(4);
    // Spending lowers the total by a whole ChestNeed, below what the gauge last showed. The gain
    // of 7 after it must still read as +7 and not be lost in the difference.
    pass.SpendChestPoint(EventPassRules::ChestNeed());
    pass.AddPoint(7, PassPoints::Extra);
    PlayFor(2);
    EXPECT_EQ(TextAt("biweeklyPointPassUI/increasedText"), "+7");
}

// Opening the dialog shows only its board.
TEST_F(EventHub, EveryTabAndPanelReadsWellInEveryLanguage) {
    // One date lies in the first event and one in the next, so both themes are read.
    for (DateTime date : {FirstMidnight, EventEnd}) {
        StartAt(date + 25h);
        if (date == EventEnd) {  // its chest is open, with more than a day's
            State()._eventPass->_step = int(State()._eventPass->_rewardList.size());
            State()._eventPass->_obscuredChestPoint = State()._eventPass->_extraChestPoint = 950;
        }
        auto& hub = *OpenAt(Minigame).Find<DialogEvent>();
        hub.ResetPanel().Open();
        hub.PassPanel().Open();
        PlayFor(.5);

        // The language changes under the open dialog. The setting is stored before the texts are
        // updated, and each tab is then moved to again so that it is checked with the new texts.
        for (const KnownLanguage& known : knownLanguages) {
            FileStore().SetInt("lang", int(known.language));
            SpecDataController::UpdateManagedTexts();
            for (eBiweeklyEventUIState tab : {Minigame, DailyReward, EventPass, Shop}) {
                hub.ForceMoveTab(tab);
                EXPECT_EQ(FaultsOf(hub.GetNode()), std::vector<std::string>{}) << known.code;
            }
        }
    }
}

TEST_F(EventHub, ADrawHoldsTheScreenAndSurvivesAKill) {
    // Enough for two draws at 30 each.
    State().AddCurrency(60);
    OpenAt(Minigame);
    Click("_pickButton");
    PlayFor(1);
    // One second into the draw, a second pick, another tab, Escape and a click outside must all be
    // ignored. Had the second pick counted, the later draw could not be paid for.
    Click("_pickButton");
    Click("tabGroup/_tabs[3]");
    Press(Key::Escape);
    ClickAt({0, 940});  // beside the hub
    // About 2.6 seconds after the pick the prize is still not marked; .6 seconds later exactly one
    // cell is.
    PlayFor(1.6);
    EXPECT_TRUE(IsShown("_pickButton"));
    EXPECT_EQ(FindAll("DialogEvent/_iconCheck").size(), 0u);
    PlayFor(.6);
    EXPECT_EQ(FindAll("DialogEvent/_iconCheck").size(), 1u);

    PlayFor(1);
    OpenAt(Minigame);
    Click("_pickButton");
    PlayFor(.1);
    // Restarts a tenth of a second into the second draw, with no save made by the test. Cost and
    // prize must already be stored by then: 60 less twice 30 is 0, and 35 cells less two leave 33.
    StartGame();
    EXPECT_EQ(State()._obscuredCurrency, 0);
    EXPECT_EQ(State()._gameBillBoard->CountUndrawn(), 33);

    OpenAt(Minigame);
    Click("_pickButton");
    EXPECT_TRUE(IsShown("_cellArray")) << "who is too poor is led to the gifts";
}

TEST_F(EventHub, TheLastCellLeadsToAFreeNewBoard) {
    // Cells 1 to 34 are drawn, which leaves only cell 35.
    for (int idx = 1; idx < 35; ++idx) State()._gameBillBoard->SetRewardToBoardList(idx);
    State().AddCurrency(30);
    OpenAt(Minigame);
    Click("_pickButton");
    // With one cell left the draw is short: its reward is up after .8 seconds, where an ordinary
    // draw is still running after 2.6.
    PlayFor(.8);
    EXPECT_TRUE(IsShown("DialogReward"));
    EXPECT_TRUE(IsShown("_buttonReset_Common"));

    PlayFor(8);
    Node& hub = OpenAt(Minigame);
    // Chooses the grand prize of the next board before the reset; its equipment type, 6, is looked
    // up through _grandId afterwards. No currency is left at this point, so the reset has to be
    // free.
    Click("_changeButtonList[8]");
    EXPECT_EQ(FaultsOf(hub), std::vector<std::string>{});
    Click("_buttonReset_Common");
    EXPECT_EQ(SpecDataController::Instance()->GetEquipmentSpecData(State()._gameBillBoard->_grandId)->eq_type, 6);
    EXPECT_EQ(State()._accGameReset, 1);
    EXPECT_FALSE(IsShown("DialogEvent/_iconCheck"));
}

TEST_F(EventHub, MidnightRenewsTheTabThatIsOpen) {
    // Thirty seconds are enough to buy before midnight. The item then shows its timer, and has to
    // be for sale again without the dialog being reopened.
    StartAt(FirstMidnight - 30s);
    OpenAt(Shop);
    Click("_shopItemCell[3]/_buttonIAP");
    Agree();
    OpenAt(Shop);
    EXPECT_TRUE(IsShown("_shopItemCell[3]/_buttonOffTimer"));
    PlayPast(FirstMidnight);
    EXPECT_TRUE(IsShown("_shopItemCell[3]/_buttonIAP"));

    // The first day ends at FirstMidnight, so this is the second day and its gift is cell 1.
    // Unclaimed at the next midnight, it turns into one to be had for an advertisement, and cell 2
    // becomes today's.
    StartAt(FirstMidnight + 24h - 20s);
    OpenAt(DailyReward);
    EXPECT_TRUE(IsShown("_cellArray[1]/_iconToday"));
    PlayPast(FirstMidnight + 24h);
    EXPECT_TRUE(IsShown("_cellArray[1]/_iconAdAble"));
    EXPECT_TRUE(IsShown("_cellArray[2]/_iconToday"));
}

TEST_F(EventHub, TheEndClosesItEvenInADrawAndTheNextEventHasTheOtherTheme) {
    State().AddCurrency(40);
    StartAt(EventEnd - 20s);
    OpenAt(Minigame);
    EXPECT_EQ(TextAt("DialogEvent/ThemeLocalizer"), "Fix-It Party");
    // Leaves cells 2 and 35. With two of them the draw is an ordinary one and lasts longer than
    // the second that remains before the end.
    for (int idx = 1; idx < 35; ++idx)
        if (idx != 2) State()._gameBillBoard->SetRewardToBoardList(idx);

    // Picks within the event's last second, so that the end falls into the draw. The hub must
    // close, yet the prize is still shown and isPlaying is cleared.
    ASSERT_TRUE(PlayUntil([] { return Timer::Time() > EventEnd - 1s; }));
    Click("_pickButton");
    PlayPast(EventEnd);
    EXPECT_FALSE(IsOpen());
    EXPECT_TRUE(IsShown("DialogReward"));
    EXPECT_FALSE(State().isPlaying);
    EXPECT_EQ(Save().GetPlayerData().localPostList.back().item_count, 20);

    OpenAt(Minigame);
    EXPECT_EQ(TextAt("DialogEvent/ThemeLocalizer"), "Lollipop Party");
}

TEST_F(EventHub, AChestThatStaysShutSaysWhy) {
    // At step 1 the chest is not reached yet; at the last step it is, but the points for it are
    // lacking. Each case has its own message.
    for (auto [step, why] : {std::pair{1, "biweekly_chest_closed"},
                             {int(State()._eventPass->_rewardList.size()), "biweekly_chest_need_stone"}}) {
        State()._eventPass->_step = step;
        OpenAt(EventPass);
        Click("_chestCell/_buttonGetReward");
        EXPECT_EQ(Toast(), ToLocalizedString(why));
    }
}

TEST_F(EventHub, ALockedRewardLeadsToThePass) {
    OpenAt(EventPass);
    Click("_stepCells/_payedCell[0]");
    PlayFor(.3);
    // Escape has to close only the buying panel: the next click still needs the tab behind it.
    Press(Key::Escape);
    EXPECT_FALSE(IsShown("_dialogPassBuy"));

    Click("_stepCells/_payedCell[0]");
    PlayFor(.3);
    Click("_dialogPassBuy/_buttonBuy");
    Agree();
    EXPECT_FALSE(IsShown("_dialogPassBuy"));
    EXPECT_FALSE(IsShown("DialogReward"));
    EXPECT_TRUE(IsShown("_buttonPassBenefit"));
    // The purchase itself moves the pass to step 6, so the reward that was locked above can be
    // claimed.
    EXPECT_EQ(State()._eventPass->_step, 6);

    PlayFor(.5);
    Click("_stepCells/_payedCell[0]");
    EXPECT_TRUE(State()._eventPass->GetRewardCellByStep(1)->_isPayedRewarded);
}

TEST_F(EventHub, WhoBuysThePassSeesTheFirstRewardThatItOpens) {
    // Nine steps are reached and every free reward is taken, so what is first to be claimed after
    // the purchase is the payed reward of step 1. The list must stand there for the click to hit
    // it.
    State()._eventPass->_step = 9;
    for (const auto& step : State()._eventPass->_rewardList) step->_isFreeRewarded = true;
    OpenAt(EventPass);
    Click("_buttonPassBuy");
    PlayFor(.3);
    Click("_dialogPassBuy/_buttonBuy");
    Agree();

    PlayFor(.5);
    Click("_stepCells/_payedCell[0]");
    EXPECT_TRUE(State()._eventPass->GetRewardCellByStep(1)->_isPayedRewarded);
}

TEST_F(EventHub, EachProductIsDeliveredOnceAlsoWhenTheStoreReportsItAtTheNextStart) {
    // Product, event currency gained and VIP points gained. The pass comes first, because every
    // round checks that the player owns it.
    const std::tuple<const char*, int, int> currencyAndVip[] = {{"event_pass", 0, 50},
                                                                {"event_shop_coins", 60, 10},
                                                                {"event_shop_pieces_1", 240, 50},
                                                                {"event_shop_feast_1", 480, 100},
                                                                {"event_shop_pieces_2", 240, 50},
                                                                {"event_shop_feast_2", 480, 100}};
    auto owned = [] { return std::pair{State()._obscuredCurrency, int(Save().GetAccumulatedVipPoint())}; };

    // Each product is bought in both ways. The gains are measured against the stock just before,
    // so the rounds may build on one another.
    for (bool isLate : {true, false})
        for (auto [pid, currency, vip] : currencyAndVip) {
            SCOPED_TRACE(pid);
            auto before = owned();
            IAPController::Instance()->BuyProduct(pid, {}, {});
            // Set between the order and its delivery: what is delivered reaches the running game
            // but not the save. The restart then loses it, and the store's report has to bring it
            // back exactly once.
            MainController::Instance()->StopSave = isLate;
            Agree();
            if (isLate) StartGame();

            EXPECT_EQ(owned(), std::pair(before.first + currency, before.second + vip));
            EXPECT_TRUE(Store::Pending().empty());
            EXPECT_TRUE(State()._eventPass->IsPayedUser());
        }
}

TEST_F(EventHub, TheShopsGiftComesOnceUntilItsClockHasRun) {
    auto takeGift = [] {
        auto tables = SpecDataController::Instance();
        EventShopRules::TakeGift(*tables->GetBiweeklyEventShopSpecsByEventId(State()._eventId)[0]);
        return State()._obscuredCurrency;
    };
    // The second try comes too early and adds nothing, so the sum stays at 5.
    for (int tries = 0; tries < 2; ++tries) EXPECT_EQ(takeGift(), 5);
    EXPECT_FALSE(State()._eventShop->IsExistBuyableAdCell());

    StartAt(FirstMidnight + 1h);
    EXPECT_TRUE(State()._eventShop->IsExistBuyableAdCell());
    EXPECT_EQ(takeGift(), 10);

    // The first wait was 16 hours and went over midnight; this one is 21 hours within one date.
    // The gift follows its own clock and not the calendar.
    StartAt(FirstMidnight + 22h);  // the same day
    EXPECT_TRUE(State()._eventShop->IsExistBuyableAdCell());
    EXPECT_EQ(takeGift(), 15);
}
}
}
