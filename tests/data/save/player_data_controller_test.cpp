/*
 * Checks which copy of a game, the one in the local store or the one taken from the server,
 * becomes the player's data, and what happens to a copy that is damaged or loses. Tests put text
 * into FileStore or hand it to TakeServerSave, then call Load, which makes the choice. Others
 * follow the way out: requests to save are gathered into one write, and changes of currency are
 * told to subscribers. The game does not run unless a test calls Play, so some tests create the
 * data and set Initialized themselves.
 */
#include "data/save/player_data_controller.h"
#include "data/save/player_data.h"

#include "backend/game_configuration.h"
#include "core/gzip_util.h"
#include "core/timer.h"
#include "data/save/save_state.h"
#include "support/running_game.h"

namespace Orvane {
namespace {
using PlayerSave = RunningGame;

std::shared_ptr<PlayerData> Copy(int playtime, int payCount = 0, uint64_t kills = 0) {
    auto copy = std::make_shared<PlayerData>();
    copy->isValid = true;
    copy->gamePlayData.playtime = playtime;
    copy->profile.payCount = payCount;
    copy->monsterKillCnt = kills;
    return copy;
}

TEST_F(PlayerSave, OfTwoCopiesTheServersClockDecides) {
    struct Case {
        double last, server;
        int localTime, localPays, localKills;
        bool takesLocal;
    };

    // The server's copy has 10, 2 and 5. With a server time of 0 the local copy needs more
    // playtime and no fewer payments or kills, so 11, 2, 5 wins and 10, 2, 5 does not. Otherwise
    // the match of the two times decides: at 100 and 100 even 1, 0, 0 wins locally, at 100 and 101
    // even 99, 9, 9 loses.
    for (auto [last, server, time, pays, kills, takesLocal] : {Case{-1, 0, 11, 2, 5, true},
                                                               {-1, 0, 10, 2, 5, false},
                                                               {-1, 0, 11, 1, 5, false},
                                                               {-1, 0, 11, 2, 4, false},
                                                               {-1, 100, 99, 9, 9, false},
                                                               {100, 100, 1, 0, 0, true},
                                                               {100, 101, 99, 9, 9, false}}) {
        auto local = Copy(time, pays, kills);
        local->mail = "local";
        FileStore().SetText(PlayerDataController::localPath, ToJson(*local));
        FileStore().SetDouble("save_timestamp", last);
        player->SetServerPlayerData(Copy(10, 2, 5));
        player->SetServerSaveTimestamp(server);
        ASSERT_TRUE(player->Load(PlayerDataController::eDataPath::BOTH));
        EXPECT_EQ(player->GetPlayerData().mail == "local", takesLocal) << last << " " << server << " " << time;
    }
}

TEST_F(PlayerSave, WhatCannotBeReadIsKept) {
    std::string damaged = ToJson(*Copy(7)).substr(0, 500);
    FileStore().SetText(PlayerDataController::localPath, damaged);
    player->Load(PlayerDataController::eDataPath::BOTH);
    EXPECT_EQ(player->GetGamePlayData().playtime, 0);
    player->Save();
    // The text cut off at 500 characters cannot be read, so the player starts from nothing and
    // Save writes to the local path again; the old text must survive under a name of its own.
    EXPECT_EQ(FileStore().GetText("orvane_player_data_local_damaged_1"), damaged);

    EXPECT_FALSE(player->TakeServerSave(GzipUtil::Compress("{}"), GzipUtil::Compress(R"({"Save_Timestamp":5})")));
    EXPECT_FALSE(player->ServerDataExist());
    EXPECT_EQ(FileStore().GetText("save_player_data_damaged_1"), GzipUtil::Compress("{}"));
    // A timestamp without data is refused, whereas an answer with both parts empty is accepted.
    EXPECT_FALSE(player->TakeServerSave("", R"({"Save_Timestamp":5})"));
    EXPECT_TRUE(player->TakeServerSave("", ""));
}

TEST_F(PlayerSave, IsReadAsFarAsItGoes) {
    auto copy = Copy(7);
    copy->lastVersion = AppSettings::buildNumber;
    copy->currency._goldObscuredULong = 900;
    copy->_bestStageObscured = 440;
    const std::string whole = ToJson(*copy);
    EXPECT_EQ(StateOf(ReadSave(whole)), SaveState::Whole);

    struct Case {
        const char *part, *with;
        SaveState state;
        uint64_t gold = 900;
    };

    using enum SaveState;
    // A missing endedPeriods or unseen still passes as whole, but a missing or null data set is
    // damage, as is a kill count too big for 64 bits or not a number. A bad level or gold gives
    // Rest, and gold falls back to 1000. Without its colon the text cannot be read.
    for (auto [part, with, state, gold] :
         {Case{R"("endedPeriods":)", R"("older":)", Whole},
          {R"("unseen":)", R"("older":)", Whole},
          {R"("relicsDataSet":)", R"("relicsDataSeu":)", Damaged},
          {R"("mateDataSet":)", R"("mateDataSet":null,"x":)", Damaged},
          {R"("monsterKillCnt":0)", R"("monsterKillCnt":98765432109876543210)", Damaged},
          {R"("monsterKillCnt":0)", R"("monsterKillCnt":p)", Damaged},
          {R"("obscuredlevel":1)", R"("obscuredlevel":-98765432109876543210)", Rest},
          {R"(Long":900)", R"(Long":"?")", Rest, 1000},
          {R"("currency":)", R"("currency")", Unreadable}}) {
        std::string text = whole;
        // An absent part must stop the test here, since replace would throw on the npos that find
        // returns.
        ASSERT_NE(text.find(part), text.npos) << part;
        SaveText read = ReadSave(text.replace(text.find(part), std::string_view(part).size(), with));
        EXPECT_EQ(StateOf(read), state) << with;
        if (state == Unreadable) continue;

        EXPECT_EQ(read.player->currency._goldObscuredULong, gold) << with;
        EXPECT_EQ(read.player->_bestStageObscured, 440u) << with;
        EXPECT_EQ(read.problems.empty(), state == Whole);
    }
}

TEST_F(PlayerSave, MissesEveryMemberWhoseNameWasDamaged) {
    std::string text = "{";
    std::vector<size_t> letters;  // of the members' names
    FieldAccess::Walk<PlayerData>(*Copy(7), [&](std::string_view name, const auto& member) {
        // The opening quote of the next name will stand at text.size(), so its letters follow from
        // size + 1 on: after the lone brace the first letter is at 2.
        for (size_t i = 1; i <= name.size(); ++i) letters.push_back(text.size() + i);
        WriteMember(text, name, member);
    });
    text.back() = '}';
    ASSERT_EQ(StateOf(ReadSave(text)), SaveState::Whole);

    for (size_t letter : letters) {
        // Flipping the lowest bit puts another character in the same place, m becoming l, so the
        // other positions stay right. The second flip restores the text for the next round.
        text[letter] ^= 1;
        EXPECT_NE(StateOf(ReadSave(text)), SaveState::Whole) << text.substr(letter, 20);
        text[letter] ^= 1;
    }
}

TEST_F(PlayerSave, TheServersCopyIsKeptWhenOneWithLessWins) {
    using Reasons = std::vector<PlayerDataController::SetAsideReason>;
    FileStore().SetText(PlayerDataController::localPath, ToJson(*Copy(10)));
    player->SetLastServerTimestamp(100);

    // With equal playtime nothing is lost when the local copy wins, so no copy is set aside. With
    // 99 against 10 the server's text is stored and the reason noted.
    player->TakeServerSave(ToJson(*Copy(10)), "damaged");
    player->Load(PlayerDataController::eDataPath::BOTH);
    EXPECT_EQ(player->setAside, Reasons());

    player->TakeServerSave(ToJson(*Copy(99)), "damaged");
    player->Load(PlayerDataController::eDataPath::BOTH);
    EXPECT_EQ(player->setAside, Reasons{PlayerDataController::SetAsideReason::ServerHadMore});
    EXPECT_EQ(FileStore().GetText("save_player_data_replaced_1"), ToJson(*Copy(99)));
}

TEST_F(PlayerSave, ACardPackGoesOnAfterADateThatCannotBeRead) {
    Play();
    auto& record = player->GetGamePlayData();
    record.SetCardDailyPackStart(0, Timer::Time(), Timer::Time() + std::chrono::days(30));
    record.cardDailyPackDateLastReceivedTimeStrings[0] = "x";
    size_t mails = Data().localPostList.size();

    // The unreadable date counts as no days left until the update mends it; then the full 30
    // return, and no mail is sent on that occasion.
    EXPECT_EQ(record.GetRemainedDays(0), 0);
    record.UpdateCardDailyPack();
    EXPECT_EQ(record.GetRemainedDays(0), 30);
    EXPECT_EQ(Data().localPostList.size(), mails);
}

TEST_F(PlayerSave, KnowsItsOwnUploadAgain) {
    player->CreateNewPlayerData();
    player->GetPlayerData().isValid = main->Initialized = true;
    std::string sent = player->SaveForUpload();
    EXPECT_EQ(FileStore().GetText(PlayerDataController::localPath), sent);

    player->GetGamePlayData().playtime = 5;  // played on, and the server's answer never came
    player->SaveForUpload();                 // nor did this reach the server
    // The server answers with the first upload and a new time of 50. By time alone that copy would
    // win and undo the play since then; it is recognised as the player's own text, so the local
    // copy with playtime 5 stays.
    player->TakeServerSave(GzipUtil::Compress(sent), GzipUtil::Compress(R"({"Save_Timestamp":50})"));
    player->Load(PlayerDataController::eDataPath::BOTH);
    EXPECT_EQ(player->GetGamePlayData().playtime, 5);
}

TEST_F(PlayerSave, ManyRequestsAreOneWrite) {
    player->CreateNewPlayerData();
    auto appendMany = [&] {
        for (int i = 0; i < 100; ++i) player->AppendSave();
    };
    appendMany();
    loop.Advance(2);
    // Before Initialized is set, requests lead to no write, even after two seconds. The later
    // hundred are written together about one second on: not by 0.9, but by 1.1.
    EXPECT_FALSE(player->LocalDataExist());
    main->Initialized = true;
    appendMany();
    loop.Advance(0.9);
    EXPECT_FALSE(player->LocalDataExist());
    loop.Advance(0.2);
    EXPECT_TRUE(player->LocalDataExist());
    EXPECT_EQ(std::ranges::count(log.Lines(LogLevel::Info), "保存存档"), 1);
}

TEST_F(PlayerSave, MoneyThatIsNotThereIsNotSpent) {
    player->CreateNewPlayerData();
    std::vector<std::string> told;
    auto changed = player->OnUpdateCurrency.Subscribe([&](auto type) { told.emplace_back(NameOf(type)); });
    auto reported = player->OnItemChange.Subscribe([&](auto change) {
        told.push_back(fmt::format("{} {}>{}", NameOf(change.item), change.before, change.after));
    });
    auto wanted = player->OnServerSaveWanted.Subscribe(
        [&](UploadWish wish) { told.push_back(fmt::format("{}", wish.delay.count())); });

    EXPECT_TRUE(player->AddGem(9));
    EXPECT_FALSE(player->SubCurrency(CurrencyType::GEM, 10));
    EXPECT_FALSE(player->AddCurrency(CurrencyType(3), 1));
    EXPECT_TRUE(player->SubCurrency(CurrencyType::GEM, 9));
    EXPECT_TRUE(player->AddCardPoint2(7));
    // Neither refused call leaves an item or currency entry. Spending tells the change, then an
    // upload wish with delay 5, then the currency; the card points tell just their currency.
    EXPECT_EQ(told, (std::vector<std::string>{"Gem 0>9", "GEM", "1", "Gem 9>0", "5", "GEM", "CARD_POINT_2"}));
    EXPECT_EQ(player->GetGamePlayData().accumulativeUsedGem, 9u);

    // This is one below the largest value: adding 5 would wrap round to 3, so the sum must stop at
    // the top.
    player->SetGold(~0ull - 1);
    player->AddGold(5);
    EXPECT_EQ(player->GetCurrency(CurrencyType::GOLD), ~0ull);
}

TEST_F(PlayerSave, SpentGemsCountForTheSeasonWithoutWaitingForTheirReward) {
    SetOptions({{"SEASONPASS_OPEN_STAGE", 0}, {"SEASON_START_DATE_YYYYMMDD", 20200101}});
    Play();
    player->AddGem(200);
    player->SubCurrency(CurrencyType::GEM, 120);
    loop.Advance(0.1);
    EXPECT_EQ(player->GetSeasonPassInfo()._obscuredCnt, 6);
}
}
}
