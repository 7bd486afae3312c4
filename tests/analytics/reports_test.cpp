// What leaves the game for the services around it.
#include <gtest/gtest.h>

#include "analytics/crashlytics_helper.h"
#include "analytics/one_signal_controller.h"
#include "analytics/orvane_game_event.h"
#include "backend/irv_manager.h"
#include "engine/base/log.h"
#include "offline/back_end.h"
#include "offline/recorded_services.h"

namespace Orvane {
namespace {
using Lines = std::vector<std::string>;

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
        return R"({"token":"T","device_id":")" + DeviceId() + R"(","custom_user_id":"U","event_name":")" + event +
               R"(","event_params":)" + parameters + "}";
    };
    EXPECT_EQ(posted,
              (Lines{record("user_engagement", R"("")"), record("EARLY", R"({"history":"{\"a\":1,\"b\":\"x\\\"y\"}"})"),
                     record("EMPTY", R"({"history":"{}"})"), record("ad_impression", R"({"type":"interstitial"})"),
                     record("ACT", R"("")"), record("progress", R"({"step":3,"play_time":1.25,"history":"{}"})")}));
}

TEST_F(Reports, APostTellsHowItWent) {
    auto& reach = back.Make<IRVManager>();
    Lines heard;
    auto post = [&](std::optional<HttpAnswer> answer) {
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
    for (const char* now : {"a", "a", "a", "ab"}) {
        back.loop.Frame(GameLoop::FrameLength);
        EXPECT_EQ(ran, now);
    }
    EXPECT_EQ(services.TakeTold(), (Lines{"push skyvander-development", "crash broken"}));
    EXPECT_TRUE(log.Has("broken"));
}
}
}
