// Rankings of the players who share a server.
#include "backend/commands.h"
#include "core/texts.h"
#include "data/save/growth/skin_data_set.h"
#include "data/tables/spec_data_controller.h"
#include "engine/ui/puppet_view.h"
#include "inbox/post_handler.h"
#include "rankings/ranking_data_controller.h"
#include "support/moody_server.h"

namespace Orvane {
namespace {
class Rankings : public MoodyServer {
protected:
    // Adds the difference in unsigned arithmetic, so the stage asked for must not lie below the
    // current one. The short play lets the game react before a test looks.
    static void FightUpTo(uint64_t stage) {
        auto player = PlayerDataController::Instance();
        player->AddStage(stage - player->GetStage());
        PlayFor(.3);
    }

    void StartAs(int player) {
        // Each call goes one folder deeper, so the next player does not pick up the save of the
        // one before.
        options.data += "/next";
        options.seed = player;
        StartGame();
        _stillBattle = GameClock::Get().scale.Ask(TimePriority::Pause, 0);
    }

    void Leave() { _stillBattle.reset(); }

    void StartOn(int day) {
        // A step is 25 hours, so each day starts an hour later on the clock than the last: day 10
        // lies 225 hours on, 9 days and 9 hours.
        options.date = FirstDate + std::chrono::hours(25) * (day - 1);
        StartGame();
        PlayFor(1);
    }

    static size_t Mails() { return PostHandler::Instance()->GetPosts().size(); }

private:
    std::optional<TimeScale::Hold> _stillBattle;
};

TEST_F(Rankings, ListThoseWhoShareTheServerAndNobodyElse) {
    StartAs(1);
    NetRequestSetNickname::Request({}, "<size=400>Anna" + std::string(5000, 'a'));
    // The 70 is the mark for the second player, who must stand behind it with 60 and ahead of it
    // with 80.
    NetPostRankingScore::Request(70, /*weapon=*/99, {-1, 123456});
    PlayFor(.3);
    Leave();

    StartAs(2);
    FightUpTo(49);
    PlayerDataController::Instance()->SetStage(55);
    PlayFor(.3);
    EXPECT_EQ(asked["/command/rank/setGlobalScore"], 1);

    FightUpTo(59);
    EXPECT_FALSE(IsShown("ButtonNewbieRanking"));
    FightUpTo(60);
    EXPECT_EQ(TextAt("ButtonNewbieRanking/_txtRank"), "2");

    DialogManager::Instance()->CloseAll();
    Click("ButtonNewbieRanking/_button");
    PlayFor(.5);
    // Ten letters of the tag, two of the name and three dots make 15: the name is cut, and its
    // markup counts as plain letters instead of blowing up the row.
    EXPECT_EQ(TextAt("_rankers[0]/_txtName"), "<size=400>An...");
    EXPECT_EQ(Find<Text>("_rankers[0]/_txtName").CountLetters(), 15);
    EXPECT_TRUE(IsShown("_rankers[2]/_goVacant"));
    EXPECT_EQ(TextAt("_myRow/_txtStage"), "60");
    EXPECT_EQ(TextAt("_txtStatus"), ToLocalizedString("ranking_nobody_else"));

    FightUpTo(80);
    // The key follows a new stage with a delay, hence up to 65 seconds. Two requests for the list
    // by now mean that a look at it need not fetch it anew.
    EXPECT_TRUE(PlayUntil([] { return TextAt("ButtonNewbieRanking/_txtRank") == "1"; }, 65));
    EXPECT_EQ(asked["/command/rank/getGlobalList"], 2);
    Leave();
}

TEST_F(Rankings, HaveNoPlaceBeforeStage50) {
    StartAs(1);
    Open(DialogType::DialogRankingGlobal);
    EXPECT_TRUE(PlayUntil([] { return IsShown("_myRow"); }, LongestWait));
    EXPECT_EQ(TextAt("_myRow/_txtRank"), "–");
    EXPECT_TRUE(IsShown("_rankers[0]/_goVacant"));
    EXPECT_EQ(TextAt("_txtStatus"), ToLocalizedString("ranking_room_left"));
    Leave();
}

TEST_F(Rankings, AfterAWeekTheKeyGoesAndTheUploadedSaveCounts) {
    StartAs(1);
    FightUpTo(60);
    PlayerDataController::Instance()->SetStage(300);
    PlayerDataController::Instance()->Save();
    PlayFor(.3);
    Leave();

    options.date = FirstDate + std::chrono::days(8);
    StartGame();
    PlayFor(1);
    EXPECT_FALSE(IsShown("ButtonNewbieRanking/_button"));

    PlayFor(61);
    const auto* hat = SpecDataController::Instance()->GetSkinSpecDatas(int(eWeaponClass::Greatsword), 2).front();
    Save().GetSkinDataSet().SetEqSkinIdxList(hat->weapon_type, hat->type, hat->id);
    Open(DialogType::DialogRankingGlobal);
    // At least, not exactly, 300: the battle is not held in this second game and may go on.
    EXPECT_GE(ToNumber(TextAt("_myRow/_txtStage")), 300);
    EXPECT_TRUE(Find<PuppetView>("_rankers[0]/_skeleton")
                    .PictureOf("head")
                    .ends_with(fmt::format("head_{}", hat->spine_skin_name)));
}

TEST_F(Rankings, ADayPaysThoseWhoHadAPlaceAsItEnded) {
    using std::chrono::days;
    // A start 90 seconds before a day ends, with up to 200 seconds of play, lets the day end in
    // the running game.
    constexpr std::chrono::seconds aMoment(90);
    StartAs(1);
    Leave();

    options.date = FirstDate + days(2);
    StartGame();
    FightUpTo(60);
    PostHandler::Instance()->UpdatePosts();
    PlayFor(1);
    EXPECT_EQ(Mails(), 0u);

    options.date = FirstDate + days(3) - aMoment;
    StartGame();
    EXPECT_TRUE(PlayUntil([] { return Mails() == 1; }, 200));

    options.date = FirstDate + days(7) - aMoment;
    StartGame();
    Open(DialogType::DialogRanking);
    EXPECT_TRUE(PlayUntil([] { return !DialogManager::IsOpened(DialogType::DialogRanking); }, 200));
}

TEST_F(Rankings, PayOnAfterAWrongClockAndALostServer) {
    StartOn(1);
    StartOn(10);
    EXPECT_EQ(Mails(), 0u);
    StartOn(2);
    FightUpTo(60);
    Save().Save();
    StartOn(3);
    ASSERT_EQ(Mails(), 1u);
    // Claimed, so that the counts below start from an empty inbox.
    PostHandler::Instance()->Claim(PostHandler::Instance()->GetPosts()[0]);
    PlayFor(1);

    Database server(options.data + "/shared.db");
    for (const auto& table : server.Run("SELECT name FROM sqlite_master WHERE type = 'table'"))
        server.Run("DELETE FROM " + table[0]);
    // The emptied server knows no places, so day 4 brings nothing; the 61 seconds leave time to
    // report the stage again. Day 6 then pays twice, for the ends of days 4 and 5.
    StartOn(4);
    PlayFor(61);
    EXPECT_EQ(Mails(), 0u);
    StartOn(6);
    EXPECT_EQ(Mails(), 2u);
}

TEST_F(Rankings, SayWhatWentWrongAndComeBackWithTheServer) {
    for (Mood mood : BadMoods) {
        StartGame();
        SetMood(mood);
        Open(DialogType::DialogRankingGlobal);
        EXPECT_TRUE(
            PlayUntil([] { return TextAt("_txtStatus") == ToLocalizedString("exit_save_desc2"); }, LongestWait));

        // The dialog stays open from the failure on, so it has to recover by itself.
        AnswerLate();
        EXPECT_TRUE(PlayUntil([] { return IsShown("_myRow"); }, LongestWait));
    }
}
}
}
