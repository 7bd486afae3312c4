/*
 * Checks how a build number is judged against the two bounds the server names: below the lower one
 * an update is forced, from there up to but not including the upper one it is offered.
 */
#include "backend/game_configuration.h"

#include <gtest/gtest.h>

#include "backend/packets.h"

namespace Orvane {
TEST(GameConfiguration, TheServerAsksForAnUpdateOrInsists) {
    using enum GameConfiguration::VersionCheckResult;
    auto check = [](const char* oldest, const char* newest, int build) {
        ResOptionData options;
        options.VersionAosMin = oldest;
        options.VersionAosMax = newest;
        return GameConfiguration::GetVersionCheckResult(options, build);
    };
    EXPECT_EQ(check("200", "222", 199), ForceUpdate);
    EXPECT_EQ(check("200", "222", 200), OfferUpdate);
    EXPECT_EQ(check("200", "222", 222), None);
    // A bound that is empty or no number asks for nothing, so a careless server setting cannot
    // lock players out.
    EXPECT_EQ(check("", "soon", 1), None);
}
}
