/*
 * Tests the account server and its SQLite file. GameServerTest signs two devices in through
 * GameClient and a BackEnd, and its helpers turn a call into a status code, the saved texts or the
 * error that refused it. Tests outside the fixture damage the file, choose the clock or share one
 * file between writers. A session belongs to one sign-in, so tests that move the clock far or move
 * a device to another account sign in again to go on.
 */
#include <gtest/gtest.h>
#include <sys/wait.h>

#include <filesystem>
#include <fstream>
#include <thread>

#include "backend/game_client.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "support/back_end.h"

namespace Orvane {
namespace {
struct GameServerTest : testing::Test {
    BackEnd back;
    GameClient client{EnvironmentData::ProductionEnv()};
    // Members are made in the order of declaration, so back and client must stay above the
    // sessions, whose initializers use them.
    ServerSession first = back.Await(client.AuthenticateDevice("first")),
                  second = back.Await(client.AuthenticateDevice("second"));

    RpcResponse Call(const ServerSession& session, const char* procedure, const std::string& request = "") {
        return back.Await(client.Rpc(session, procedure, request));
    }

    template <class Request> int Code(const ServerSession& session, const char* procedure, const Request& request) {
        // Success is 1 for set_user_data and sync_data_with_auth but 0 for
        // set_as_secondary_device, so a caller has to compare with the right one.
        return Call(session, procedure, ToJson(request)).status_code;
    }

    SaveTexts Download(const ServerSession& session) {
        SaveTexts texts;
        JsonProblems problems;
        auto answer = Call(session, "save_download", R"({"keys":["save_player_data","save_metadata"]})");
        EXPECT_EQ(answer.status_code, 1);
        EXPECT_TRUE(FromJson(answer.payload, texts, problems));
        return texts;
    }

    // Runs the loop in steps of .02 until the task is done; Result then throws what the task
    // failed with. A task that succeeds gives the zero value of ServerCode, and an exception of
    // another type fails the test.
    ServerCode Refusal(Task<> task) {
        try {
            while (!task.IsDone()) back.loop.Frame(.02);
            task.Result();
        } catch (const ApiError& error) {
            return error.code;
        }
        return {};
    }
};

TEST_F(GameServerTest, KeepsTheSaveWithTheTimeItAnswered) {
    EXPECT_TRUE(Download(first).empty());
    ReqPacketSetUserData upload;
    // The largest unsigned 64-bit number, which would lose digits if the server passed the save
    // through a double.
    upload.data["save_player_data"] = "{\"gold\":18446744073709551615}";
    upload.level = 7;
    auto answer = Call(first, "set_user_data", ToJson(upload));
    EXPECT_EQ(answer.status_code, 1);
    EXPECT_NE(answer.payload.find("\"timestamp\":1767603600}"), std::string::npos) << answer.payload;

    upload.data["save_player_data"] = "";  // an empty one never takes its place
    EXPECT_NE(Code(first, "set_user_data", upload), 1);
    auto texts = Download(first);
    EXPECT_EQ(texts["save_player_data"], "{\"gold\":18446744073709551615}");
    EXPECT_NE(texts["save_metadata"].find("\"Save_Timestamp\":1767603600"), std::string::npos);
    EXPECT_TRUE(Download(second).empty());
}

TEST_F(GameServerTest, ALaterUploadHasALaterStampWhateverTheClockSays) {
    auto uploadInYear = [&](int year) {
        // The clock moves by whole years of 365 days, 43,800 hours for 2031. A session would not
        // last that long, so the device signs in anew.
        back.hoursLater = (year - 2026) * 365 * 24;
        ServerSession session = back.Await(client.AuthenticateDevice("first"));
        ReqPacketSetUserData upload;
        upload.data["save_player_data"] = "{}";

        ResPacketDataSetUser answer;
        JsonProblems problems;
        FromJson(Call(session, "set_user_data", ToJson(upload)).payload, answer, problems);
        return answer.timestamp;
    };

    double ahead = uploadInYear(2031);
    // With the clock back in 2026 the stamp goes on from the saved one by 1. From 2040 it would
    // pass the 32-bit limit and stays at INT32_MAX, where a further step has to stop as well.
    EXPECT_EQ(uploadInYear(2026), ahead + 1);
    EXPECT_EQ(uploadInYear(2040), INT32_MAX);
    EXPECT_EQ(uploadInYear(2041), INT32_MAX);
}

TEST(SessionToken, CannotAddHeaderLines) {
    EXPECT_NO_THROW(ServerSession("ann.5.abc", "ann.6.def"));
    EXPECT_THROW(ServerSession("ann.5.abc\r\nAdmin: yes", "ann.6.def"), std::runtime_error);
}

TEST(DamagedServer, StillSignsItsPlayersIn) {
    std::string file = testing::TempDir() + "damaged_server" + std::to_string(getpid());
    // Opens the file anew, signs the same device in, and returns the text that was there before
    // writing "kept". A result of "kept" therefore means that the device got its old account back.
    auto signIn = [&] {
        Accounts accounts(file, Surroundings::OfThisMachine());
        std::string token = accounts.SignIn("device").token, user = token.substr(0, token.find('.'));
        EXPECT_EQ(accounts.Read(user).user.id, user);

        std::string save = accounts.Text(user, "save");
        accounts.SetText(user, "save", "kept");
        return save;
    };
    signIn();

    for (const char* damage : {"DELETE FROM users", "UPDATE users SET created = 'x'", "DELETE FROM devices",
                               "UPDATE devices SET user = substr(user, 2)"}) {
        Database(file).Run(damage);
        EXPECT_EQ(signIn(), "kept") << damage;
    }

    KeptLog log;
    // In an SQLite file the first page has a 100-byte file header and, as a leaf, 8 bytes of page
    // header, so the offsets of its rows begin at byte 108.
    constexpr size_t writeVersion = 18, firstRow = 108;
    const std::pair<const char*, void (*)(std::string& bytes)> damages[] = {
        {"a column's name", [](auto& bytes) { bytes[bytes.find("text TEXT")] ^= 4; }},
        {"the header", [](auto& bytes) { bytes[writeVersion] ^= 4; }},
        {"the end", [](auto& bytes) { bytes.pop_back(); }},
        {"a length",
         [](auto& bytes) {
             constexpr std::string_view gigabyte("\x87\xff\xff\xff\x7f\x01\x0a\x87\xff\xff\xff\x71\0\0\0\0", 16);
             // Joins two bytes, the high one first: 0x0F and 0x80 give 0x0F80. Without the casts a
             // byte above 127 could be negative and spoil the result.
             size_t row = uint8_t(bytes[firstRow]) << 8 | uint8_t(bytes[firstRow + 1]);
             bytes.replace(row, gigabyte.size(), gigabyte);
         }},
    };
    for (auto [what, damage] : damages) {
        std::string bytes = ReadFile(file);
        damage(bytes);
        std::ofstream(file) << bytes;

        signIn();
        // Such a file is set aside under this name and a new one begun, so no old text is
        // expected. remove is true when the file existed, and it clears the way for the next
        // damage.
        EXPECT_TRUE(std::filesystem::remove(file + ".damaged")) << what;
    }
    std::filesystem::remove(file);
}

TEST_F(GameServerTest, OnlyANewAccountHasTwoEqualTimes) {
    auto made = back.Await(client.GetAccount(first)).user;
    EXPECT_EQ(made.create_time, made.update_time);
    first = back.Await(client.AuthenticateDevice("first"));
    auto again = back.Await(client.GetAccount(first)).user;
    EXPECT_EQ(again.id, made.id);
    EXPECT_NE(again.create_time, again.update_time);
}

TEST(Account, IsAsOldAsItIsThoughTheClockWasWrong) {
    constexpr int stopped = -9000, ahead = 400;

    struct Case {
        std::vector<int> signIns;  // by the clock's day of March
        int made;
    };

    // The first entry needs its type written out, because that of the list is deduced from it. A
    // clock 400 days ahead at the second sign-in leaves the account at day 1, while 4, 2, 5 keeps
    // day 4.
    for (const auto& [signIns, made] : {Case{{1, 3, 9}, 1},
                                        {{1, stopped, stopped, 3}, 1},
                                        {{1, ahead, 3, 4}, 1},
                                        {{4, 2, 5}, 4},
                                        {{stopped, stopped, 1, 3}, 1},
                                        {{ahead, 1, 2, 9}, 2}}) {
        DateTime now;
        Accounts accounts(":memory:", {[&] { return now; }, [] { return 1; }});
        std::string token;
        for (int day : signIns) {
            now = Moment(std::chrono::sys_days{std::chrono::year{2026} / 3 / 1} + std::chrono::days(day - 1));
            token = accounts.SignIn("device").token;
        }
        auto account = accounts.Read(token.substr(0, token.find('.'))).user;
        EXPECT_EQ(account.create_time, fmt::format("2026-03-{:02}T00:00:00Z", made)) << testing::PrintToString(signIns);
        EXPECT_NE(account.update_time, account.create_time);
    }
}

// Whoever merely knows somebody's identity at a provider gets nothing: the session must have shown its token.
TEST_F(GameServerTest, MovesADeviceOnlyToAnAccountThatItProved) {
    std::string token = IdentityToken("googlesign", "anna");
    SyncDataWithAuthRequest lookup{"anna", "googlesign", token, {"save_player_data"}, ""};
    SecondaryDeviceRequest move{.device_id = "second", .google_user_id = "anna"};
    ReqPacketSetUserData upload;
    upload.data["save_player_data"] = "first's";
    Call(first, "set_user_data", ToJson(upload));
    back.Await(client.Link(first, "googlesign", token));
    EXPECT_EQ(Refusal(client.Link(second, "googlesign", token)), ServerCode::AlreadyExists);
    EXPECT_EQ(Refusal(client.Link(second, "googlesign", "YW5uYQ==.forged")), ServerCode::Unauthenticated);

    // The same request is refused here and accepted further down: what changes in between is that
    // this session has shown a valid token to sync_data_with_auth. The forged one must not count.
    EXPECT_NE(Code(second, "set_as_secondary_device", move), 0);
    EXPECT_NE(Call(second, "hijack_google_link", R"({"google_id":"anna"})").status_code, 0);
    lookup.token = "YW5uYQ==.forged";
    EXPECT_NE(Code(second, "sync_data_with_auth", lookup), 1);
    lookup.token = token;
    EXPECT_EQ(Call(second, "sync_data_with_auth", ToJson(lookup)).payload, R"({"save_player_data":"first's"})");
    EXPECT_EQ(Code(second, "set_as_secondary_device", move), 0);
    second = back.Await(client.AuthenticateDevice("second"));
    EXPECT_EQ(second.userId, first.userId);
}

TEST_F(GameServerTest, RefusesWhatItCannotRead) {
    auto account = [](GameClient client, ServerSession session) -> Task<> { co_await client.GetAccount(session); };
    auto call = [](GameClient client, ServerSession session, std::string procedure, std::string text) -> Task<> {
        co_await client.Rpc(session, procedure, text);
    };
    for (const char* text : {"", "{", "[]]", R"({"data":5})"})
        EXPECT_EQ(Refusal(call(client, first, "set_user_data", text)), ServerCode::InvalidArgument) << text;
    EXPECT_EQ(Refusal(call(client, first, "no_such", "{}")), ServerCode::NotFound);
    back.hoursLater = 25;  // longer than a session lasts
    EXPECT_EQ(Refusal(account(client, first)), ServerCode::Unauthenticated);
}

TEST(SharedServer, BeginsOnceAnotherGameLetsIt) {
    auto file = std::filesystem::temp_directory_path() / ("begun" + std::to_string(getpid()) + ".db");
    {
        Database other(file);
        auto writing = std::make_unique<Transaction>(other);
        // Declared last, so its destructor joins the thread while writing and other still exist.
        std::jthread ending([&] {
            std::this_thread::sleep_for(std::chrono::milliseconds(100));
            writing.reset();
        });
        EXPECT_NO_THROW(Accounts(file, Surroundings::OfThisMachine()));
    }
    std::filesystem::remove(file);
}

// Several games write to one file at the same time, each through a server of its own.
TEST(SharedServer, SeveralGamesLoseNothing) {
    auto file = std::filesystem::temp_directory_path() / ("server" + std::to_string(getpid()) + ".db");
    std::vector<pid_t> games;
    for (int game = 0; game < 4; ++game) {
        // fork returns 0 in the child, which runs one game and leaves by _exit, so that it neither
        // returns into the test runner nor reports results of its own.
        if (pid_t made = fork()) {
            games.push_back(made);
            continue;
        }
        BackEnd back(file);  // all with the same seed
        GameClient client(EnvironmentData::ProductionEnv());
        ServerSession session = back.Await(client.AuthenticateDevice("device" + std::to_string(game)));
        ReqPacketSetUserData upload;
        for (int i = 0; i < 50; ++i) {
            upload.data["save_player_data"] = std::to_string(game * 1000 + i);
            if (back.Await(client.Rpc(session, "set_user_data", ToJson(upload))).status_code != 1) _exit(1);
        }
        _exit(0);
    }
    for (pid_t game : games) {
        int result = 0;
        waitpid(game, &result, 0);
        EXPECT_EQ(result, 0);
    }
    Database server(file);
    // The last upload of a game is game * 1000 + 49. The texts are sorted as strings, which puts
    // "49" after "3049".
    EXPECT_EQ(server.Run("SELECT text FROM texts WHERE key = 'save_player_data' ORDER BY text"),
              (std::vector<Database::Row>{{"1049"}, {"2049"}, {"3049"}, {"49"}}));
    for (const char* part : {"", "-wal", "-shm"}) std::filesystem::remove(file.string() + part);
}
}
}
