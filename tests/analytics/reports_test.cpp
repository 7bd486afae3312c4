// What leaves the game for the services around it.
#include <gtest/gtest.h>

#include "analytics/ad_manager.h"
#include "analytics/crashlytics_helper.h"
#include "analytics/game_event_manager.h"
#include "analytics/new_game_event.h"
#include "analytics/one_signal_controller.h"
#include "analytics/orvane_game_event.h"
#include "backend/irv_manager.h"
#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "engine/base/log.h"
#include "engine/ui/button.h"
#include "offline/recorded_services.h"
#include "stats/role_stat_system.h"
#include "support/back_end.h"

namespace Orvane {
namespace {
using Lines = std::vector<std::string>;

// Checks what the game tells the services around it, with a bare back end in which each test makes
// just the managers that it needs. Requests pass through back.instead, which copies the bodies of
// events into posted and gives no answer of its own; what goes to the other services is kept in
// services until TakeTold(). Calls only queue their work, so a test has to advance the loop before
// it compares.
struct Reports : testing::Test {
    KeptLog log;
    BackEnd back;
    RecordedServices services;
    Lines posted;  // the bodies that reach the event service

    Reports() {
        back.instead = [this](const HttpRequest& request) -> std::optional<HttpAnswer> {
            if (request.Path() == "/events/index.php") posted.push_back(request.body);
            return std::nullopt;
        };
    }
};

TEST_F(Reports, EventsWaitUntilTheClientOpens) {
    back.Make<OrvaneGameEvent>();
    // Reported before Initialize(), so it has to wait. The key a comes twice and the first value
    // is kept: the history holds 1, not 2.
    OrvaneGameEvent::Event({{"a", 1}, {"b", "x\"y"}, {"a", 2}}, "EARLY");
    back.loop.Advance(.1);
    EXPECT_EQ(posted, Lines());
    OrvaneGameEvent::Initialize("T", "U");
    OrvaneGameEvent::Event({}, "EMPTY");
    OrvaneGameEvent::ReportAdImpression(AdType::interstitial);
    OrvaneGameEvent::LogAction("ACT", "");
    OrvaneGameEvent::ReportProgress(3, 1.25, "{}");
    back.loop.Advance(.1);
    auto record = [](const std::string& event, const std::string& parameters) {
        // Parameters go in as they are, so callers pass finished JSON, quotes included.
        return R"({"token":"T","device_id":")" + DeviceId() + R"(","custom_user_id":"U","event_name":")" + event +
               R"(","event_params":)" + parameters + "}";
    };
    // The opening event comes first although EARLY was reported before it. A history is JSON
    // inside a JSON text, so its quotes are escaped once more: x"y is x\"y in the history and
    // x\\\"y in the body. No pairs give the history {}, while an action with an empty text gives
    // "" for all its parameters.
    EXPECT_EQ(posted,
              (Lines{record("user_engagement", R"("")"), record("EARLY", R"({"history":"{\"a\":1,\"b\":\"x\\\"y\"}"})"),
                     record("EMPTY", R"({"history":"{}"})"), record("ad_impression", R"({"type":"interstitial"})"),
                     record("ACT", R"("")"), record("progress", R"({"step":3,"play_time":1.25,"history":"{}"})")}));
}

TEST_F(Reports, APostTellsHowItWent) {
    auto& reach = back.Make<IRVManager>();
    Lines heard;
    auto post = [&](std::optional<HttpAnswer> answer) {
        // The answer is captured by copy, because this function stays in place after post has
        // returned.
        back.instead = [=](const HttpRequest&) { return answer; };
        GameNetwork::Post("https://offline/events/", "{}",
                          [&](bool success, std::string result) { heard.push_back((success ? "+" : "-") + result); });
        back.loop.Advance(.1);
    };
    post(HttpAnswer{.body = "fine"});
    post(HttpAnswer{.status = 404, .body = "page"});
    post(HttpAnswer{HttpAnswer::State::Error, 0, "", "no such host"});
    reach.SetStatus(NetStatus::Offline);
    post(HttpAnswer{.body = "fine"});
    // Only a success hands on the body. A failure gives the status as text, so "page" and "no such
    // host" do not appear, and a request that never reached a host gives 0. Without a network the
    // waiting answer "fine" does not count either.
    EXPECT_EQ(heard, (Lines{"+fine", "-404", "-0", "-NetworkReachability is not reachable"}));
}

TEST_F(Reports, CrashReportsHearOneThingAFrame) {
    back.Make<OneSignalController>();
    back.Make<CrashlyticsHelper>();
    std::string ran;
    CrashlyticsHelper::CacheTask([&] { ran += "a"; });
    CrashlyticsHelper::CacheTask([] { throw std::runtime_error("broken"); });
    CrashlyticsHelper::CacheTask({});
    CrashlyticsHelper::CacheTask([&] { ran += "b"; });
    // One task is taken in each frame: a, then the one that throws, then the empty one, then b.
    // The error neither stops the later tasks nor leaves the helper, and the empty task uses up a
    // frame too.
    for (const char* now : {"a", "a", "a", "ab"}) {
        back.loop.Frame(GameLoop::FrameLength);
        EXPECT_EQ(ran, now);
    }
    EXPECT_EQ(services.TakeTold(), (Lines{"push skyvander-development", "crash broken"}));
    EXPECT_TRUE(log.Has("broken"));
}

TEST_F(Reports, MilestonesComeOnceAndInTime) {
    // Each call is a launch of its own, so many hours after the first one. Settings outlive it,
    // which is how a later launch knows what has been told.
    auto start = [&](double hours) {
        services.TakeTold();
        auto date =
            Moment(std::chrono::sys_days(std::chrono::year(2026) / 1 / 5)) + std::chrono::seconds(int(hours * 3600));
        GameLoop launch({.date = DateTime(date)});
        MakeManager<GameEventManager>();
        launch.Frame(GameLoop::FrameLength);
        return services.TakeTold();
    };
    const std::string session = "attribution vq4kzo", day1 = "attribution r4tq0m", day7 = "attribution zb7hwe";
    EXPECT_EQ(start(0), (Lines{session}));
    // 23.99 hours are about 36 seconds short of a day, so the first day's milestone is still
    // missing.
    EXPECT_EQ(start(23.99), (Lines{session}));
    EXPECT_EQ(start(24), (Lines{session, day1}));
    EXPECT_EQ(start(24), (Lines{session}));
    // Ten days after the first launch: the milestone of day seven comes late rather than not at
    // all, and that of day one is not repeated.
    EXPECT_EQ(start(240), (Lines{session, day7}));
}

TEST_F(Reports, PressesOfOneButtonAreCountedTogether) {
    auto& events = back.Make<GameEventManager>();
    GameEventDataContainer::LogButtonInteractionDetail("a", "b", "");
    GameEventDataContainer::LogButtonInteractionDetail("c", "b", "");
    // Joins the first entry although another button was pressed in between; entries keep the order
    // of their first press.
    GameEventDataContainer::LogButtonInteractionDetail("a", "b", "");
    EXPECT_EQ(ToJson(events.buttonInteractionData),
              R"({"datas":[{"BUTTON_DESC":"a","CATEGORY":"b","SUB_CATEGORY":"","COUNT":2},)"
              R"({"BUTTON_DESC":"c","CATEGORY":"b","SUB_CATEGORY":"","COUNT":1}]})");
}

TEST_F(Reports, TheLaunchFunnelNamesItsSteps) {
    back.Make<OrvaneGameEvent>();
    OrvaneGameEvent::Initialize("", "");
    auto step = [&](NewGameEvent::eFunnel funnel, int number) {
        posted.clear();
        NewGameEvent::InitialLaunchFunnel(funnel, number);
        back.loop.Frame(GameLoop::FrameLength);
        back.loop.Frame(GameLoop::FrameLength);
        // The step stands in JSON inside JSON, where it reads step\":\" and then its name. Those
        // are 9 characters to skip, and the name ends at the next backslash.
        size_t from = posted.empty() ? 0 : posted.back().find("step\\\":\\\"") + 9;
        return posted.empty() ? "" : posted.back().substr(from, posted.back().find('\\', from) - from);
    };
    using enum NewGameEvent::eFunnel;
    // This step has a number of its own and ignores the -1. MISSION_COMPLETED uses the number it
    // is given, with at least two digits and the sign not counted: 7 gives 07 and -1 gives -01.
    EXPECT_EQ(step(APP_LAUNCHED, -1), "00.APP_LAUNCHED");
    EXPECT_EQ(step(MISSION_COMPLETED, 7), "07.MISSION_COMPLETED");
    EXPECT_EQ(step(MISSION_COMPLETED, 123), "123.MISSION_COMPLETED");
    EXPECT_EQ(step(MISSION_COMPLETED, -1), "-01.MISSION_COMPLETED");
    // Pretends that step 5 was the last one told. An earlier step then stays silent, while step 5
    // itself still goes out.
    SettingsStore().SetInt("last_initial_funnel", 5);
    EXPECT_EQ(step(FIRST_CUTSCENE_ENDED, 0), "");
    EXPECT_EQ(step(FIRST_DIALOGUE_STARTED, 0), "05.FIRST_DIALOGUE_STARTED");
}

TEST_F(Reports, OnlyWhoIsFreeOfAdvertisementsIsRewarded) {
    back.Make<AdManager>();
    Lines heard;
    auto reward = [&](bool rewarded) { heard.push_back(rewarded ? "rewarded" : "not"); };
    // Without the ad_remove value the callback is not called at all, not even with false, so heard
    // stays empty here.
    AdManager::ShowRewardAVIAd(reward, "test");
    back.Make<MainController>().GetRoleStatSystem().SetCachedValue({.ad_remove = 1});
    AdManager::ShowRewardAVIAd(reward, "test");
    // An empty callback has to be endured even when a reward is due.
    AdManager::ShowRewardAVIAd({}, "test");
    EXPECT_EQ(heard, (Lines{"rewarded"}));
}
}
}
