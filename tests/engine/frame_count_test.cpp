/*
 * Feeds FrameCount with made-up picture times and checks how many game frames it asks for per
 * picture. The answer depends on the pictures before, so each test sends several through one
 * object, and their order matters.
 */
#include "engine/frame_count.h"

#include <gtest/gtest.h>

namespace Orvane {
namespace {
constexpr double Sixtieth = GameLoop::FrameLength;

TEST(FramesOfAPicture, AreAsShortOnAMachineThatDrawsFewPictures) {
    for (int pictures : {2, 10, 12, 17, 27, 45, 51, 59, 60, 144}) {
        FrameCount count;
        double passed = 1. / pictures;
        int frames = 0;
        for (int picture = 0; picture < 6; ++picture) frames = count.For(passed, /*played=*/0);

        EXPECT_LE(passed / frames, 1.5 * Sixtieth) << pictures;
        // At 45 pictures a second each lasts 1.33 sixtieths, which one frame still covers within
        // the limit of 1.5.
        if (pictures >= 45) EXPECT_EQ(frames, 1) << pictures;
    }
}

TEST(FramesOfAPicture, AreAsShortWhereLongPicturesComeBetweenShortOnes) {
    FrameCount count;
    for (int picture = 0; picture < 100; ++picture) {
        double passed = (picture % 4 ? 2 : 8) * Sixtieth;
        int frames = count.For(passed, /*played=*/0);
        // The first nine pictures are not checked, as the count has yet to settle.
        if (picture > 8) ASSERT_LE(passed / frames, 1.5 * Sixtieth) << picture;
    }
}

TEST(FramesOfAPicture, DoNotMakeUpForOneThatIsLong) {
    constexpr double hour = 3600;
    for (double usual : {Sixtieth, 5 * Sixtieth})
        for (double longOne : {12 * Sixtieth, hour}) {
            FrameCount count;
            for (int picture = 0; picture < 6; ++picture) count.For(usual, 0);
            EXPECT_EQ(count.For(longOne, 0), 1);
            EXPECT_EQ(count.For(usual, 0), std::lround(usual / Sixtieth));
        }
}

TEST(FramesOfAPicture, LeaveTimeToDrawWhereTheyAreSlowThemselves) {
    constexpr double drawing = .01, frame = .02;
    FrameCount count;
    double passed = Sixtieth, played = 0;
    for (int picture = 0; picture < 100; ++picture) {
        played = count.For(passed, played) * frame;
        passed = drawing + played;
        // With .01 for drawing and .02 a frame, one frame makes .03 and two make .05. The limit of
        // .04 thus allows no second frame, although .03 is longer than 1.5 sixtieths.
        ASSERT_LE(passed, 2 * frame);
    }
}
}
}
