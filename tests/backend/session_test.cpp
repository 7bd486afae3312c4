// Signing in, and the save's way to the game server.
#include <gtest/gtest.h>

#include "backend/commands.h"
#include "backend/irv_manager.h"
#include "backend/nakama_session_api.h"
#include "backend/nakama_storage_api.h"
#include "backend/network_manager.h"
#include "core/gzip_util.h"
#include "support/back_end.h"

namespace Orvane {
namespace {
// Joins the session, the storage and the network manager on a test back end with the game already
// running. Tests steer the server through back.instead and judge the client by the paths it asked
// for, so both the outcome and the number of requests are checked.
struct SessionMachine : testing::Test {
    KeptLog log;
    BackEnd back;
    IRVManager& reach = back.Make<IRVManager>();
    NetworkManager& manager = back.Make<NetworkManager>();
    NakamaSessionApi& session = back.Make<NakamaSessionApi>();
    NakamaStorageApi& storage = back.Make<NakamaStorageApi>();

    SessionMachine() {
        manager.game.isInitialized = [] { return true; };
        manager.game.player = [this] {
            // The player is whoever the session has an account for at the moment of the call, and
            // empty before the first sign-in. An upload compares this with the account it would go
            // to.
            return GameSide::Player{.uid = session.Account ? session.Account->user.id : ""};
        };
    }

    // Lets the server refuse whatever path it names.
    void Refuse(const std::string& path, ServerCode code) {
        // The path and code are captured by value because the hook is called long after this
        // method has returned. A later Refuse replaces the earlier one, so one path at a time is
        // refused.
        back.instead = [=](const HttpRequest& request) -> std::optional<HttpAnswer> {
            if (request.Path() != path) return std::nullopt;
            return HttpAnswer{.status = 400, .body = ToJson(ServerError{code, "no"})};
        };
    }

    bool Authenticate() { return back.Await(session.Authenticate()); }

    // Hands over the recorded paths and empties the list, so a check covers just the requests
    // since the last call.
    std::vector<std::string> Asked() { return std::exchange(back.asked, {}); }

    using Paths = std::vector<std::string>;
};

TEST_F(SessionMachine, SignsInOnceAndRestoresWithinTheRun) {
    // Tokens that another run left in the store do not spare the sign-in: the first call still
    // asks for a session and then for the account.
    SettingsStore().SetText(NakamaSessionApi::KEY_SESSION_AUTH_TOKEN, "of an earlier run");
    SettingsStore().SetText(NakamaSessionApi::KEY_SESSION_REFRESH_TOKEN, "of an earlier run");
    int raised = 0;
    auto hears = session.OnAuthenticate.Subscribe([&](auto) { ++raised; });
    EXPECT_FALSE(session.IsFirst());
    EXPECT_TRUE(Authenticate());
    EXPECT_TRUE(session.IsFirst());
    EXPECT_EQ(raised, 1);
    EXPECT_EQ(Asked(), (Paths{"/session", "/account"}));

    // Only the session object is dropped while the tokens stay. The next call restores it from
    // them, so the account is the one thing asked for.
    session.Session.reset();
    EXPECT_TRUE(Authenticate());
    EXPECT_EQ(Asked(), (Paths{"/account"}));

    // Invalidate removes the stored tokens too, which is why a full sign-in follows. The account
    // exists by then, so the player no longer counts as new.
    session.Invalidate();
    EXPECT_FALSE(session.IsAuthenticated());
    EXPECT_FALSE(SettingsStore().Has(NakamaSessionApi::KEY_SESSION_REFRESH_TOKEN));
    EXPECT_TRUE(Authenticate());
    EXPECT_EQ(Asked(), (Paths{"/session", "/account"}));
    EXPECT_FALSE(session.IsFirst());
    // The token is a credential and must not turn up in the log.
    EXPECT_FALSE(log.Has(session.Session->authToken));
}

TEST_F(SessionMachine, GivesUpWhenItIsRefused) {
    // A refused session ends the attempt at once, before the account is asked for.
    Refuse("/session", ServerCode::PermissionDenied);
    EXPECT_FALSE(Authenticate());
    EXPECT_EQ(log.Lines(LogLevel::Error), (Paths{"Authenticate error: no"}));
    EXPECT_EQ(Asked(), (Paths{"/session"}));

    Refuse("/account", ServerCode::Unauthenticated);  // one more try on its own, then peace
    EXPECT_FALSE(Authenticate());
    // Gives a third attempt the time to show itself. The four paths below are two rounds of
    // session and account, so there was none.
    back.loop.Advance(1);
    EXPECT_EQ(Asked(), (Paths{"/session", "/account", "/session", "/account"}));
    EXPECT_FALSE(session.IsAuthenticated());
}

TEST_F(SessionMachine, UploadsTheSaveAsItIsAtTheCall) {
    std::string save = "{\"gold\":1}";
    manager.game.saveText = [&] { return save; };
    // The text is taken at the call, not when the request is sent. The save changes on the next
    // line, before anything was awaited, and the server must still receive the first amount.
    auto upload = NetRequestSetUserData::Request();
    save = "{\"gold\":2}";
    EXPECT_EQ(back.Await(std::move(upload))->timestamp, 1767603600);
    // A key the server does not hold is left out of the result instead of coming back empty: three
    // are asked for and two arrive.
    auto texts = *back.Await(storage.Download({"save_player_data", "save_metadata", "no_such"}));
    EXPECT_EQ(texts.size(), 2u);
    EXPECT_EQ(GzipUtil::Decompress(texts["save_player_data"]), "{\"gold\":1}");
    EXPECT_EQ(NakamaSessionApi::GetUserMetadata(texts["save_metadata"]).Save_Timestamp, 1767603600);

    back.instead = [](const HttpRequest& request) -> std::optional<HttpAnswer> {
        if (request.Path() != "/procedure/set_user_data") return std::nullopt;
        // A status code of 0 says that the server did not take the save. The upload fails, but the
        // session remains good.
        return HttpAnswer{.body = "{\"status_code\":0}"};
    };
    EXPECT_FALSE(back.Await(NetRequestSetUserData::Request()));
    EXPECT_TRUE(session.IsAuthenticated());
    // This answer claims success with a payload that cannot be read, and that costs the session.
    // It is given for whatever path is asked, so the sign-in that the download below needs fails
    // too.
    back.instead = [](const HttpRequest&) { return HttpAnswer{.body = "{\"status_code\":1,\"payload\":7}"}; };
    EXPECT_FALSE(back.Await(NetRequestSetUserData::Request()));
    EXPECT_FALSE(session.IsAuthenticated());
    EXPECT_FALSE(back.Await(storage.Download({"save_player_data"})));
}

TEST_F(SessionMachine, NoSaveGoesToAnotherAccount) {
    manager.game.saveText = [] { return "{}"; };
    // The account that signs in is not the one the game was begun with. The upload gets as far as
    // signing in and then stops, so no save of one player overwrites that of another; the two
    // paths below show that nothing was sent after it.
    manager.game.player = [] { return GameSide::Player{.uid = "who began the game"}; };
    EXPECT_FALSE(back.Await(NetRequestSetUserData::Request()));
    EXPECT_EQ(Asked(), (Paths{"/session", "/account"}));
}

TEST_F(SessionMachine, WhoWaitsForAnAnswerHearsOfEveryFailure) {
    // Wants both the end of the wait and an empty result. An answer that never came would leave
    // the awaiting code hanging, which the IsDone part catches.
    auto endsWithNothing = [&](auto answer) {
        back.loop.Advance(1);
        return answer.IsDone() && !answer.Result();
    };
    // AnswerTo turns a command that reports to a handler into something that can be awaited. Its
    // risk is a failure that calls no handler, so the cases below go through the ways a command
    // can fail.
    auto mails = [] { return AnswerTo<ResPacketGetPost>(NetRequestGetPost::Request); };

    Refuse("/session", ServerCode::PermissionDenied);
    EXPECT_TRUE(endsWithNothing(mails()));

    // Gives the server its voice back, so that the next case fails for its own reason and not for
    // the refused sign-in.
    back.instead = nullptr;
    ASSERT_TRUE(Authenticate());
    EXPECT_TRUE(endsWithNothing(AnswerTo<ResPacketRanking>(NetRequestRanking::Request)));  // they are switched off

    for (auto state : {HttpAnswer::State::TimedOut, HttpAnswer::State::Error}) {
        back.instead = [=](const HttpRequest&) { return HttpAnswer{.state = state}; };
        EXPECT_TRUE(endsWithNothing(mails()));
    }

    back.instead = nullptr;
    reach.SetStatus(NetStatus::Offline);
    EXPECT_TRUE(endsWithNothing(mails()));

    // The network is reachable again here, which leaves the stop flag as the sole cause of the
    // failure.
    reach.SetStatus(NetStatus::Verified);
    manager.IsStopNetwork = true;
    EXPECT_TRUE(endsWithNothing(mails()));
}

TEST_F(SessionMachine, LinksOnlyAnIdentityThatWasProven) {
    std::string token = IdentityToken("googlesign", "anna");
    // Without a session nothing can be linked, and nobody has signed in with this identity yet, so
    // there is no account to take over either.
    EXPECT_EQ(back.Await(session.LinkGoogle("anna", token)), LinkResult::NotAuthenticated);
    EXPECT_FALSE(back.Await(session.HijackGoogleLink("anna", token)));
    // Signs in under the identity itself. No save is stored there, so the texts are empty, but
    // afterwards the takeover that failed above succeeds.
    EXPECT_EQ(back.Await(storage.SyncDataWithAuth("anna", "googlesign", token, {"save_player_data"})), SaveTexts());
    EXPECT_TRUE(back.Await(session.HijackGoogleLink("anna", token)));
    EXPECT_EQ(back.Await(session.LinkGoogle("", token)), LinkResult::Unknown);
    EXPECT_TRUE(Authenticate());
    // Clears the list, so the check after the link sees nothing of the sign-in.
    Asked();
    EXPECT_EQ(back.Await(session.LinkGoogle("anna", token)), LinkResult::Success);  // known from the account
    EXPECT_EQ(Asked(), Paths());
    Refuse("/link/facebook", ServerCode::AlreadyExists);
    // The server's "already exists" must arrive as a result of its own, since the player can then
    // choose to take the account over.
    EXPECT_EQ(back.Await(session.LinkFacebook("anna", token)), LinkResult::LinkInUse);
}

// Names, coupons, rankings and offered saves belong to the player who is signed in.
TEST_F(SessionMachine, CommandsServeThePlayerWhoIsSignedIn) {
    // A coupon is sent twice and both times answered with ok, so an ok alone does not tell that it
    // was new.
    std::string heard;
    auto hear = [&](auto answer) { heard += std::string(answer->Status) + " "; };
    EXPECT_TRUE(Authenticate());
    session.Invalidate();  // as after a failed upload
    Asked();
    NetRequestCoupon::Request(hear, "SKYVANDER");
    NetRequestCoupon::Request(hear, "SKYVANDER");
    NetRequestSetNickname::Request(hear, "Anna");
    back.loop.Advance(.1);
    EXPECT_EQ(heard, "ok ok ok ");
    // Three commands wait for a session at the same time and share one sign-in instead of starting
    // one each.
    EXPECT_EQ(std::ranges::count(Asked(), "/session"), 1);

    manager.game.beginnerRankView = 1;
    // Three thousand million is more than a 32-bit integer holds, so the ranking answers with the
    // largest it can, 2147483647, instead of a number that wrapped round to below zero.
    NetPostRankingScore::Request(3'000'000'000, 2, {4, 5});
    std::shared_ptr<ResPacketRanking> ranking;
    std::shared_ptr<ResPacketGetPost> mails;
    NetRequestRanking::Request([&](auto answer) { ranking = answer; });
    back.loop.Advance(.1);
    EXPECT_EQ(ranking->data->rankType, "nru");
    EXPECT_EQ(ranking->data->rankingList[0].nickName, "Anna");
    EXPECT_EQ(ranking->data->myRanking->stage, 2147483647);
    // The edge of the waiting time: after 23 hours the box is still empty, after 24 it holds the
    // gift.
    back.hoursLater = 23;
    NetRequestGetPost::Request([&](auto answer) { mails = answer; });
    back.loop.Advance(.1);
    EXPECT_TRUE(mails->Mails->empty());
    back.hoursLater = 24;
    session.Invalidate();
    EXPECT_TRUE(Authenticate());
    // Asked twice, because a second look must not add a second gift.
    for (int i = 0; i < 2; ++i) NetRequestGetPost::Request([&](auto answer) { mails = answer; });
    back.loop.Advance(.1);
    EXPECT_EQ(mails->Mails->size(), 1u);
    EXPECT_EQ(mails->GetUserPostBox("en")[0].item_type, "gem");
}

TEST_F(SessionMachine, AnOfferedSaveMovesToWhoeverHasItsKey) {
    manager.game.saveText = [] { return "{\"gold\":5}"; };
    // The upload signs the first player in on its way and leaves a save on the server that can be
    // offered.
    back.Await(NetRequestSetUserData::Request());
    std::string key, taken;
    NetRequestGetUserSyncData::Request([&](auto answer) { key = answer->data->sync_key; });
    back.loop.Advance(.1);

    GameClient client(EnvironmentData::ProductionEnv());
    // Puts a second account into the session by hand. The token must be given to the manager as
    // well, or the commands below would still go out in the name of the first player.
    session.Session = back.Await(client.AuthenticateDevice("another"));
    session.Account = back.Await(client.GetAccount(*session.Session));
    manager.SetToken(session.Session->authToken);
    auto take = [&](auto answer) {
        taken += std::string(answer->Status) + (answer->data ? answer->data->userData : "");
    };
    NetRequestSetUserSyncData::Request(take, key);
    // The key works once. The first use returns the save with ok and the second gets "failed"
    // without data, which gives the joined text below.
    NetRequestSetUserSyncData::Request(take, key);
    back.loop.Advance(.1);
    EXPECT_EQ(taken, "ok{\"gold\":5}failed");
    // The save now also lies with the second account, from which this download reads.
    EXPECT_EQ(back.Await(storage.Download({"save_player_data"}))->size(), 1u);
}
}
}
