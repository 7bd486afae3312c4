#include <gtest/gtest.h>

#include "engine/game_loop.h"

namespace Orvane {
namespace {
struct TweenTest : testing::Test {
    GameLoop loop{{.date = DateTime()}};
    std::string heard;

    std::function<void()> Say(std::string what) {
        return [=, this] { heard += what + " "; };
    }
};

TEST_F(TweenTest, ReachesItsEndExactlyAndCallsOnce) {
    float value = 0;
    uint64_t gold = 0;
    Animate(1.f, 3.f, .5f, [&](float v) { value = v; }).Ease(Ease::Linear).Delay(.5f).OnComplete(Say("done"));
    Animate<uint64_t>(5, 18446744073709551615u, .2f, [&](uint64_t v) { gold = v; });
    loop.Advance(.75);
    EXPECT_NEAR(value, 2, .01);
    EXPECT_EQ(gold, 18446744073709551615u);
    loop.Advance(1);
    EXPECT_EQ(value, 3);
    EXPECT_EQ(heard, "done ");
}

TEST_F(TweenTest, IsKilledByIdObjectAndLease) {
    auto* node = new Node("coin", &loop.Root());
    After(.1f, Say("a")).Id("wave");
    After(.1f, Say("b")).Id({"wave_", 12});
    MakeTween(.1f, [](float) {}).Of(*node).OnComplete(Say("c"));
    Animate(0, 1, .1f, [](int) {}).OnComplete(Say("d"));
    EXPECT_TRUE(Tweens::Get().IsRunning("wave_12"));
    EXPECT_EQ(Tweens::Get().Kill("wave"), 1);
    node->RenewLeases();  // back in its pool
    loop.Advance(.2);
    EXPECT_EQ(heard, "b d ");
}

TEST_F(TweenTest, SequencesPlaceRepeatAndRestart) {
    float x = 0;
    Sequence sequence;
    sequence.Append(Animate(0.f, 1.f, .1f, [&](float v) { x = v; }))
        .Join(After(.05f, Say("joined")))
        .AppendInterval(.1f)
        .AppendCall(Say("end"))
        .InsertCall(0, Say("start"));
    sequence.Loops(2);
    loop.Advance(.5);
    EXPECT_EQ(heard, "start joined end start joined end ");
    EXPECT_EQ(x, 1);
    heard.clear();
    sequence.Restart();
    loop.Advance(.15);
    EXPECT_EQ(heard, "start joined ");
    sequence.Complete();  // at its end values, without its calls
    loop.Advance(1);
    EXPECT_EQ(heard, "start joined ");
}

TEST_F(TweenTest, APartOfASequenceEndsWithTheUseOfItsObject) {
    auto* node = new Node("coin", &loop.Root());
    float x = 0;
    auto move = [&] { return Animate(0.f, 1.f, .2f, [&](float v) { x = v; }).Of(*node).OnComplete(Say("moved")); };
    Sequence().Append(move()).AppendCall(Say("end")).Loops(2);
    loop.Advance(.1);
    node->RenewLeases();
    x = -5;
    loop.Advance(.5);
    EXPECT_EQ(x, -5);
    EXPECT_EQ(heard, "end end ");

    Sequence outer;
    outer.Append(Sequence().Append(move()));
    EXPECT_EQ(Tweens::Get().KillAllOf(*node), 1);
    EXPECT_FALSE(outer.IsRunning());
}

TEST_F(TweenTest, NothingIsCalledAfterKillOrComplete) {
    Sequence outer;
    outer.Append(Sequence().AppendCall([&] { outer.Kill(); }).AppendCall(Say("inner"))).AppendCall(Say("outer"));
    After(1, Say("delayed")).Complete();

    float x = 0;
    Sequence().AppendInterval(1).Append(Animate(0.f, 1.f, 0, [&](float v) { x = v; })).Complete();
    loop.Advance(2);
    EXPECT_EQ(heard, "");
    EXPECT_EQ(x, 1);
}

TEST_F(TweenTest, GoesThereAndBackForEver) {
    float x = 0;
    auto pulse = Animate(0.f, 1.f, .5f, [&](float v) { x = v; }).Ease(Ease::Linear).Loops(-1, true);
    for (auto [at, expected] : {std::pair{.25, .5f}, {.5, .5f}, {.5, .5f}, {.25, 1.f}}) {
        loop.Advance(at);
        EXPECT_NEAR(x, expected, .02);
    }
    EXPECT_TRUE(pulse.IsRunning());
}

TEST_F(TweenTest, AllEasesStartAtZeroAndEndAtOne) {
    for (int ease = 0; ease <= int(Ease::OutBounce); ++ease) {
        EXPECT_NEAR(Eased(Ease(ease), 0), 0, .002) << ease;
        EXPECT_NEAR(Eased(Ease(ease), 1), 1, .002) << ease;
        EXPECT_NEAR(Eased(Ease(ease), .999f), 1, .05) << ease;
    }
}
}
}
