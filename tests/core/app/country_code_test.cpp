#include "core/app/country_code.h"

#include <gtest/gtest.h>

#include "backend/network_manager.h"
#include "support/back_end.h"

namespace Orvane {
namespace {
TEST(CountryCode, IsAskedUntilSomebodyKnows) {
    BackEnd back;
    auto& manager = back.Make<NetworkManager>();
    auto ask = [&](std::optional<HttpAnswer> answer) {
        back.instead = [=](const HttpRequest&) { return answer; };
        return back.Await(CountryCode::AsyncGetCountryCode());
    };
    EXPECT_EQ(ask(HttpAnswer{.body = "busy"}), "US");
    EXPECT_EQ(ask(HttpAnswer{.state = HttpAnswer::State::TimedOut}), "US");
    EXPECT_EQ(manager.game.country, "");
    EXPECT_EQ(ask(HttpAnswer{.body = R"({"countryCode":"KR"})"}), "KR");
    EXPECT_EQ(ask(HttpAnswer{.body = R"({"countryCode":"DE"})"}), "KR");
    EXPECT_EQ(back.asked.size(), 3u);
}
}
}
