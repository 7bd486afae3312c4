/*
 * Runs an effect with a burst of five short-lived particles and a stream of ten a second, and
 * counts the living ones. The counts must not depend on how the time is cut into frames.
 */
#include "engine/drawing/particles.h"

#include <gtest/gtest.h>

using namespace Orvane;

namespace {

std::shared_ptr<EffectData> Fountain() {
    auto data = std::make_shared<EffectData>();
    data->length = 1;
    data->kinds = {{.count = 5, .delay = .5f, .life = {.2f, .2f}}, {.rate = 10, .life = {10, 10}}};
    return data;
}

TEST(Particles, ComeInTheSameNumbersHoweverLongTheFrames) {
    for (float frame : {1 / 120.f, 1 / 60.f, .25f}) {
        Particles effect(Fountain());
        size_t burst = 0;
        for (float time = 0; time < 3; time += frame) {
            size_t before = effect.Count();
            effect.Advance(frame);
            // The smaller count is taken off so that the unsigned difference cannot wrap when
            // particles die.
            burst = std::max(burst, effect.Count() - std::min(before, effect.Count()));
        }
        EXPECT_GE(burst, 5u) << frame;
        EXPECT_NEAR(effect.Count(), 10, 1) << frame;
    }
}

TEST(Particles, StopLetsThemLiveOnAndPlayBeginsAnew) {
    Particles effect(Fountain());
    effect.lifetime = .4f;
    effect.Advance(.6f);
    effect.Stop();
    EXPECT_GT(effect.Count(), 5u);
    EXPECT_FALSE(effect.IsOver());
    effect.Advance(.5f);
    EXPECT_TRUE(effect.IsOver());
    effect.length = 3;  // the stream lasts as long
    effect.Play();
    for (int i = 0; i < 150; ++i) effect.Advance(1 / 60.f);
    // Ten a second, living .4 seconds each, leave four; the burst has died by .9.
    EXPECT_NEAR(effect.Count(), 4, 1);
}

}
