#include "engine/base/numbers.h"

#include <gtest/gtest.h>

namespace Orvane {
namespace {
TEST(Numbers, AFractionIsCutButNotForItsRounding) {
    EXPECT_EQ(ToWhole<int>(2.999f), 2);
    EXPECT_EQ(ToWhole<int>(-2.999f), -2);
    EXPECT_EQ(ToWhole<int>(20 * .01f * 5), 1);
    EXPECT_EQ(ToWhole<int64_t>((5 * .01f + 1) * 100), 105);
    EXPECT_EQ(ToWhole<int64_t>(100 * (1 - .01 * 30 - .01 * 6)), 64);
    EXPECT_EQ(ToWhole<int>(24'999.99f), 24'999);
    EXPECT_EQ(ToWhole<int>(16'777'213.f), 16'777'213);
}
}
}
