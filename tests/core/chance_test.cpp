#include "core/chance.h"

#include <gtest/gtest.h>

namespace Orvane {
namespace {
TEST(Chance, FollowsTheWeights) {
    GameLoop loop({.date = DateTime()});
    EXPECT_EQ(Utils::GetRandomProbIndex({}), -1);
    const float weights[] = {0, 1, 3, 0};
    int counts[4] = {};
    for (int i = 0; i < 4000; ++i) ++counts[Utils::GetRandomProbIndex(weights)];
    EXPECT_EQ(counts[0] + counts[3], 0);
    EXPECT_NEAR(counts[1], 1000, 100);
}
}
}
