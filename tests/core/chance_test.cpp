/*
 * Draws many random results inside a game loop and holds their frequency against the given weights
 * or percentages.
 */
#include "core/chance.h"

#include <gtest/gtest.h>

namespace Orvane {
namespace {
TEST(Chance, FollowsTheWeights) {
    GameLoop loop({.date = DateTime()});
    EXPECT_EQ(Utils::GetRandomProbIndex({}), -1);
    const float weights[] = {0, 1, 3, 0};
    int counts[4] = {};
    // The weights sum to 4, so index 1 is due about 4000 * 1/4 = 1000 times.
    for (int i = 0; i < 4000; ++i) ++counts[Utils::GetRandomProbIndex(weights)];
    EXPECT_EQ(counts[0] + counts[3], 0);
    EXPECT_NEAR(counts[1], 1000, 100);
}

TEST(Chance, ComesAsOftenAsItSays) {
    GameLoop loop({.date = DateTime()});
    // The chance is out of 100: .2 in 100,000 draws is due 200 times.
    for (auto [percent, least, most] :
         {std::tuple{0.f, 0, 0}, {.2f, 150, 250}, {17.5f, 17'000, 18'000}, {100.f, 100'000, 100'000}}) {
        int comes = 0;
        for (int i = 0; i < 100'000; ++i) comes += Utils::Happens(percent);
        EXPECT_GE(comes, least) << percent;
        EXPECT_LE(comes, most) << percent;
    }
}
}
}
