/*
 * Puts a save into a given state, lets Offers::EnrollDue look at it, and compares what then runs.
 * State is shared through Save(), the purse in the file store and System(), whose CurrentActivated
 * list holds the running offers that Check reads back by name. The later tests add what holds an
 * offer back or ends it: idle mode, open dialogs, dungeons, dialogues and elapsed time.
 */
#include "offers/due_offers.h"
#include "data/save/player_data.h"

#include "data/tables/dialogues.h"
#include "dungeons/dungeon_entry.h"
#include "missions/screens/ui_element_tutorial.h"
#include "missions/tutorial_controller.h"
#include "stage/orv_game.h"
#include "support/offered_player.h"
#include "ui/screens/safe_mode_controller.h"

namespace Orvane {
namespace {
using namespace std::chrono_literals;
using std::chrono::days;

class DueOffers : public OfferedPlayer {
protected:
    void SetUp() override { StartWithoutMonsters(); }

    // What runs after a check, by the ends of the products' names.
    static std::string Check() {
        // An open dialog holds new offers back, and the previous check may have opened one, so the
        // screen is cleared first.
        DialogManager::Instance()->CloseAll();
        Offers::EnrollDue();

        std::string running;
        // std::size counts the closing zero too, which gives 13 for the 12 characters and so skips
        // the next underscore as well: special_pack_gem_1 becomes gem_1. Names are joined without
        // a separator, so an expected single name also proves that nothing else runs.
        for (const auto& offer : System().CurrentActivated) running += offer->_id.substr(std::size("special_pack"));
        return running;
    }

    // Each begins when the one before it has been bought.
    static std::string CheckUntilNoneIsDue() {
        std::string offers;
        for (std::string next = Check(); !next.empty(); next = Check()) {
            offers += (offers.empty() ? "" : ", ") + next;
            // Stands for the purchase. Without it the next check would find the same offer still
            // running and the loop would not end. Index 0 exists here because next is not empty.
            System().CurrentActivated.at(0)->interacted = true;
        }
        return offers;
    }

    static void FillPurse(int cents) {
        FileStore().SetText("store_purchases", fmt::format(R"({{"cents":{}}})", cents));
    }

    static void Forget() {
        System().CurrentActivated.clear();
        System().Expired.clear();
        Save().GetGamePlayData().specialPackageHistories.clear();
    }
};

TEST_F(DueOffers, EachComesAtItsMoment) {
    struct Moment {
        int bestStage = 1, vipLevel = 0, prizes = 0, boxes = 0, passStep = 0, passPaid = 0, purchases = 0;
        const char* offers = "";
    };

    // The rows stand around limits: best stage 400 brings nothing, 401 brings gem_1 and 402
    // nothing again; 20 pass steps bring the season pass after 4 purchases but not after 5, nor
    // once the pass is paid.
    const Moment moments[] = {
        {.bestStage = 400},
        {.bestStage = 700},
        {.bestStage = 401, .offers = "gem_1"},
        {.bestStage = 402},  // it has left the list
        {.vipLevel = 2, .offers = "vip_4"},
        {.vipLevel = 4},
        {.vipLevel = 5, .offers = "vip_8"},
        {.vipLevel = 10, .offers = "vip_12_new"},
        {.prizes = 1, .boxes = 3, .offers = "eq_1"},
        {.prizes = 2, .boxes = 8, .offers = "eq_1, eq_2, mate_1"},
        {.boxes = 9, .offers = "mate_1, mate_2"},
        {.passStep = 19},
        {.passStep = 20, .purchases = 4, .offers = "season_pass"},
        {.passStep = 20, .purchases = 5},
        {.passStep = 20, .passPaid = 1},
    };

    PlayerData& save = Save().GetPlayerData();
    for (const Moment& moment : moments) {
        Forget();
        save._bestStageObscured = moment.bestStage;
        save.vipInfo._obscuredVip = moment.vipLevel;
        save.gamePlayData.equipmentMileageRewardedCountNew = moment.prizes;
        save.gamePlayData.mateOpenCnt = moment.boxes;
        save.seasonPassInfo._obscuredStep = moment.passStep;
        save.seasonPassInfo._obscuredPayed = moment.passPaid;
        save.profile.payCount = moment.purchases;

        EXPECT_EQ(CheckUntilNoneIsDue(), moment.offers) << &moment - moments;
    }
}

TEST_F(DueOffers, WaitUntilThePlayerCanPay) {
    Save().GetPlayerData()._bestStageObscured = 401;
    FillPurse(98);
    EXPECT_EQ(Check(), "");
    FillPurse(99);
    EXPECT_EQ(Check(), "gem_1");

    FillPurse(1799);
    Offer(SpecialPackageType::Equipment1);
    FillPurse(0);
    ComeBackAfter(days(4) + 1min);
    EXPECT_EQ(Check(), "");
    FillPurse(1799);
    EXPECT_EQ(Check(), "eq_1");
    // The check with the empty purse must not use up a return, so the count stands at 1 after eq_1
    // has come back once.
    EXPECT_EQ(System().CurrentActivated.at(0)->showCount, 1);
}

TEST_F(DueOffers, WaitUntilThePlayerIsAwakeAndHasLeftTheMenus) {
    Save().GetGamePlayData().mateOpenCnt = 4;
    SafeModeController::Instance()->OnSafeModeControllerTouch(true);
    Offers::EnrollDue();
    SafeModeController::Instance()->OnSafeModeControllerTouch(false);

    Open(DialogType::DialogExit);
    Offers::EnrollDue();
    EXPECT_FALSE(IsOffering());

    Press(Key::Escape);
    // No check is called here: closing the dialog must lead the game to make one by itself within
    // two seconds.
    EXPECT_TRUE(PlayUntil(IsOffering, 2));
}

TEST_F(DueOffers, ComeAsAStageBeginsUnlessItsBossIsNew) {
    Save().GetGamePlayData().mateOpenCnt = 4;
    auto enter = [](uint64_t stage) {
        Save().SetStage(stage);
        ORVGame::Instance()->EnterStage(eStageType::Wave);
        // Lets the change of stage get under way first; otherwise IsPlaying could still be true of
        // the stage being left.
        PlayFor(1);
        ASSERT_TRUE(PlayUntil(ORVGame::IsPlaying, 10));
        PlayFor(.1);
    };

    Save().GetPlayerData()._bestStageObscured = 15;
    enter(15);
    EXPECT_FALSE(IsOffering());
    enter(14);
    EXPECT_TRUE(IsOffering());
}

TEST_F(DueOffers, WaitUntilAFlightOrASideDungeonIsOver) {
    Save().GetGamePlayData().mateOpenCnt = 4;
    ORVGame::Instance()->EnterStage(eStageType::Wave);
    DungeonEntry::StartDungeon(SideDungeon::Gold, 0, eDungeonEnterType::Normal);
    PlayFor(1);
    EXPECT_EQ(Check(), "") << "the entry has locked all touches";
    ASSERT_TRUE(PlayUntil([] { return ORVGame::StageType() == eStageType::Gold && ORVGame::IsPlaying(); }, 10));
    EXPECT_EQ(Check(), "");

    ORVGame::Instance()->Rebirth();
    PlayFor(5);
    EXPECT_EQ(Check(), "");
    ASSERT_TRUE(PlayUntil(ORVGame::IsPlaying, 20));
    EXPECT_EQ(Check(), "mate_1");
}

TEST_F(DueOffers, WaitUntilADialogueIsOver) {
    Save().GetGamePlayData().mateOpenCnt = 4;
    TutorialController::StartDialogue(Dialogue::Clovers);
    PlayFor(.5);
    EXPECT_EQ(Check(), "");

    ASSERT_TRUE(PlayUntil(UIElementTutorial::IsTalking, 15));
    TutorialController::Instance()->CloseFocus();
    EXPECT_EQ(Check(), "mate_1");
}

TEST_F(DueOffers, TickDownOverARestartAndGoAway) {
    Offer(SpecialPackageType::Gem6);
    Click("DialogSpecialPackage/_close");
    EXPECT_EQ(TextAt("specialPackageGroupTransform/subText"), "12,000");

    // The offer runs for 20 hours. Coming back 30 seconds before its end leaves less than that,
    // and the prefix accepts 20 to 29 seconds, so the start may take up to ten.
    ComeBackAfter(20h - 30s);
    EXPECT_FALSE(IsOffering());
    EXPECT_TRUE(TextAt("specialPackageGroupTransform/remainedTimeText").starts_with("00:00:2"));

    PlayFor(30);
    EXPECT_EQ(Keys(), 0u);
    Offer(SpecialPackageType::Gem6);
    EXPECT_FALSE(IsOffering());
}

TEST_F(DueOffers, OneThatRanOutComesBackThreeTimesAndOneOfAFamilyAtATime) {
    Offer(SpecialPackageType::Equipment1);
    Offer(SpecialPackageType::Equipment2);
    ComeBackAfter(days(4) - 1h);
    EXPECT_EQ(Check(), "");

    // Each round waits out another four days. eq_1 takes its three returns first, and eq_2 has its
    // turn once those are used up, since two of one family do not run together.
    for (const char* expected : {"eq_1", "eq_1", "eq_1", "eq_2"}) {
        ComeBackAfter(days(4) + 1min);
        EXPECT_EQ(Check(), expected);
    }

    // It runs on its saved record, so that a purchase ends it.
    EXPECT_EQ(System().CurrentActivated.at(0), Save().GetGamePlayData().GetSpecialPackageHistory("special_pack_eq_2"));
}

TEST_F(DueOffers, NoVipLevelIsSoldThatHasBeenReached) {
    Save().GetVipInfo()._obscuredVip = 2;
    EXPECT_EQ(Check(), "vip_4");
    // The field counts from zero, so 3 is VIP 4: the running vip_4 would sell a level already held
    // and gives way to vip_6.
    Save().GetVipInfo()._obscuredVip = 3;
    EXPECT_EQ(Check(), "vip_6");
}

TEST_F(DueOffers, TheIdleScreenShowsThreeAndWakesAtATap) {
    using enum SpecialPackageType;
    for (auto type : {Gem1, Mate1, Mate2, Equipment1, Vip4}) Offer(type);
    EXPECT_TRUE(IsShown("DialogSpecialPackage/_imgGems")) << "the first stays on show";
    Press(Key::Escape);
    EXPECT_EQ(Keys(), 5u);

    SafeModeController::Instance()->OnSafeModeControllerTouch(true);
    PlayFor(.1);
    auto keys = FindAll("_content/SpecialPackageTeam/_button");
    ASSERT_EQ(keys.size(), 3u);

    Click(*keys[1]);
    PlayFor(.3);
    EXPECT_FALSE(SafeModeController::Instance()->IsSafeModeController());
    EXPECT_EQ(TextAt("DialogSpecialPackage/_title"), "A great mate");
}
}
}
