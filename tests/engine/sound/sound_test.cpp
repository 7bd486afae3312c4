#include <fmt/format.h>
#include <gtest/gtest.h>
#include <sndfile.h>
#include <unistd.h>

#include <chrono>
#include <filesystem>
#include <fstream>
#include <list>
#include <thread>

#include "engine/base/log.h"
#include "engine/sound/next_take.h"
#include "engine/sound/repeat_damper.h"
#include "engine/sound/sound_player.h"

namespace Orvane {
namespace {

// Clips of 1 and 0.4 seconds, two takes of another, and a file that is none, in a folder of their own.
struct SoundTest : testing::Test {
    std::filesystem::path folder =
        std::filesystem::temp_directory_path() / testing::UnitTest::GetInstance()->current_test_info()->name();
    KeptLog log;

    SoundTest() {
        std::filesystem::create_directories(folder);
        for (auto [name, frames] :
             {std::pair{"melody.ogg", 8000}, {"coin.wav", 3200}, {"blow~1.wav", 800}, {"blow~2.wav", 1600}}) {
            SF_INFO info{.samplerate = 8000, .channels = 1, .format = SF_FORMAT_WAV | SF_FORMAT_PCM_16};
            if (std::string(name).ends_with(".ogg")) info.format = SF_FORMAT_OGG | SF_FORMAT_VORBIS;
            SNDFILE* file = sf_open((folder / name).c_str(), SFM_WRITE, &info);
            sf_writef_short(file, std::vector<short>(size_t(frames), 100).data(), frames);
            sf_close(file);
        }
        std::ofstream(folder / "broken.ogg") << "OggS and nothing more";
    }

    ~SoundTest() override { std::filesystem::remove_all(folder); }
};

TEST_F(SoundTest, ASoundLastsAsLongAsItsFile) {
    SoundPlayer player({folder}, SoundOutput::None);
    SoundSource source(player);
    source.PlayOnce("coin");
    player.Advance(0.3);
    source.PlayOnce("coin");
    player.Advance(0.3);
    EXPECT_TRUE(source.IsPlaying());  // the second is still heard
    player.Advance(0.11);
    EXPECT_FALSE(source.IsPlaying());

    source.SetPitch(0.5f);
    source.PlayOnce("coin");
    player.Advance(0.4);
    source.SetPitch(1);
    player.Advance(0.19);
    EXPECT_TRUE(source.IsPlaying());
    player.Advance(0.02);
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(SoundTest, ALoopPlaysItsLastRoundToTheEnd) {
    SoundPlayer player({folder}, SoundOutput::None);
    SoundSource source(player);
    source.SetClip("coin");
    source.Loop(1.5);
    player.Advance(1.59);
    EXPECT_TRUE(source.IsPlaying());
    player.Advance(0.02);
    EXPECT_FALSE(source.IsPlaying());

    source.Loop();
    player.Advance(1e6);
    EXPECT_TRUE(source.IsPlaying());
    source.SetClip("coin");
    EXPECT_TRUE(source.IsPlaying());
    source.SetClip("melody");
    EXPECT_FALSE(source.IsPlaying());
}

TEST_F(SoundTest, AMissingOrBrokenClipIsToldOnceAndSilent) {
    SoundPlayer player({folder}, SoundOutput::None);
    EXPECT_TRUE(log.Has("broken.ogg"));
    SoundSource source(player);
    for (int i = 0; i < 3; ++i) {
        source.PlayOnce("broken");
        source.SetClip("nowhere");
        source.Loop();
        EXPECT_FALSE(source.IsPlaying());
    }
    EXPECT_EQ(log.Lines(LogLevel::Error).size(), 3u);  // the file, and each name
}

TEST_F(SoundTest, TheTakesOfAClipAreOneClip) {
    SoundPlayer player({folder}, SoundOutput::None);
    EXPECT_FLOAT_EQ(player.Length("blow"), 0.2f);
    EXPECT_FALSE(player.Has("blow~1"));
}

TEST(NextTake, AllTakesAreHeardAndNoneTwiceInARow) {
    std::minstd_rand random;
    for (size_t takes : {1, 2, 5}) {
        NextTake next;
        std::vector<int> heard(takes);
        size_t last = takes;
        for (int i = 0; i < 200; ++i) {
            const size_t take = next.Draw(takes, random);
            if (takes > 1) EXPECT_NE(take, last);
            ++heard.at(take);
            last = take;
        }
        EXPECT_GT(std::ranges::min(heard), 10);
    }
}

TEST(RepeatDamper, NoPaceMakesAClipLouderThanAFewASecondAndAPauseRestoresIt) {
    constexpr double seconds = 20;
    for (int aSecond : {3, 15, 60, 1000}) {
        RepeatDamper damper;
        double power = 0;
        for (int i = 0; i < aSecond * seconds; ++i) power += std::pow(damper.Start(double(i) / aSecond).value_or(0), 2);

        EXPECT_GT(power / seconds, 1) << aSecond;
        EXPECT_LT(power / seconds, 2.5) << aSecond;
        EXPECT_GT(damper.Start(seconds + 3), 0.95f) << aSecond;
    }
}

// As a player would hear it: the library writes into a file what it would give to the card. It reads its settings
// once, so that all these tests share the file.
struct HeardSound : SoundTest {
    const std::string heard = std::filesystem::temp_directory_path() / fmt::format("heard_{}", getpid());

    HeardSound() {
        std::ofstream(folder / "settings") << "[general]\ndrivers = wave\n[wave]\nfile = " << heard;
        setenv("ALSOFT_CONF", (folder / "settings").c_str(), 1);
    }

    ~HeardSound() override { std::filesystem::remove(heard); }

    double LoudSeconds() const {
        SF_INFO info{};
        SNDFILE* file = sf_open(heard.c_str(), SFM_READ, &info);
        if (!file) return 0;
        std::vector<float> samples(size_t(info.frames * info.channels));
        sf_readf_float(file, samples.data(), info.frames);
        sf_close(file);
        const auto loud = std::ranges::count_if(samples, [](float sample) { return std::abs(sample) > 0.0002f; });
        return double(loud) / info.channels / info.samplerate;
    }

    static void Listen(double seconds) { std::this_thread::sleep_for(std::chrono::duration<double>(seconds)); }
};

TEST_F(HeardSound, WhatIsStoppedDiesAwayInTheTimeThatItIsGiven) {
    {
        SoundPlayer player({folder}, SoundOutput::Card);
        SoundSource music(player);
        music.SetClip("melody");
        music.Loop();
        Listen(.3);
        music.Stop(/*seconds=*/2);
        EXPECT_FALSE(music.IsPlaying());
        Listen(1.5);
    }
    EXPECT_GT(LoudSeconds(), 1);
}

TEST_F(HeardSound, MusicGoesOnWhereverItIsHeardAfterTheCardHasVanished) {
    std::filesystem::create_symlink("/dev/full", heard);  // takes nothing: the card is gone at once
    {
        SoundPlayer player({folder}, SoundOutput::Card);
        SoundSource music(player);
        music.SetClip("melody");
        music.Loop();
        Listen(.5);
        std::filesystem::remove(heard);  // the next card is a file
        Listen(2);
    }
    EXPECT_GT(LoudSeconds(), .5);
}

TEST_F(HeardSound, SixTracksAndManyHitsRunOnTheSoundThread) {
    {
        SoundPlayer player({folder}, SoundOutput::Card);
        std::list<SoundSource> tracks;
        for (int i = 0; i < 6; ++i) {
            SoundSource& track = tracks.emplace_back(player);
            track.SetClip("melody");
            track.SetVolume(i == 1 ? 0.6f : 0);
            track.Loop();
        }
        SoundSource hits(player);
        for (int i = 0; i < 100; ++i) hits.PlayOnce("coin");
        std::this_thread::sleep_for(std::chrono::milliseconds(200));
        player.SetPaused(true);
        player.SetPaused(false);
        for (SoundSource& track : tracks) EXPECT_TRUE(track.IsPlaying());
        EXPECT_EQ(tracks.front().Volume(), 0);
    }
    EXPECT_TRUE(log.Lines(LogLevel::Error).size() == 1) << "only the broken file";
}
}
}
