#include "battle/timer_bar.h"

#include "support/battlefield.h"

namespace Orvane {
namespace {
using TimerBars = Battlefield;

TEST_F(TimerBars, ANewOneTakesThePlaceOfTheOldAndMayBeStartedByItsEnd) {
    auto& bar = Prefabs::Get().Make<TimerBar>("TimerBar", &Spawn("Boss").GetNode());
    std::string ended;
    bar.SetTimer(0, [&] { ended += "at once "; });
    EXPECT_FALSE(bar.IsActive());

    bar.SetTimer(3, [&] { ended += "old "; });
    PlayFor(1);
    bar.SetTimer(3, [&] { bar.SetTimer(1, [&] { ended += "next"; }); });
    PlayFor(3.9);
    EXPECT_EQ(ended, "at once ");
    EXPECT_TRUE(bar.IsActive());

    PlayFor(.2);
    EXPECT_EQ(ended, "at once next");
    EXPECT_FALSE(bar.IsActive());
}
}
}
