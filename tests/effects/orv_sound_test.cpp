#include "effects/orv_sound.h"
#include "data/save/player_data.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>

#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "engine/base/log.h"
#include "engine/game_loop.h"
#include "engine/stores/data_folder.h"
#include "offline/recorded_services.h"

namespace Orvane {
namespace {

// The game's own sounds and its own sound player, in an otherwise empty game.
struct ORVSoundTest : testing::Test {
    KeptLog log;
    SoundPlayer sounds{{MADE_FOLDER "/sounds"}, SoundOutput::None};
    GameLoop loop{{.date = DateTime(), .prefabs = {SOURCE_FOLDER "/assets/prefabs"}}};
    ORVSound& player = Prefabs::Get().Make<ORVSound>("ORVSound", &loop.Root());

    std::vector<float> Volumes() {
        std::vector<float> volumes;
        for (SoundSource& track : player.bgmList) volumes.push_back(track.Volume());
        return volumes;
    }

    bool AllPlay(bool play) {
        return std::ranges::all_of(player.bgmList, [&](SoundSource& track) { return track.IsPlaying() == play; });
    }
};

TEST_F(ORVSoundTest, AllTracksPlayAndOneIsHeard) {
    ORVSound::PlayBgm(1);
    EXPECT_EQ(Volumes(), (std::vector<float>{0, 1, 0, 0, 0, 0}));
    EXPECT_TRUE(AllPlay(true));

    ORVSound::PlayBgm(0, true, 4);
    EXPECT_EQ(player.bgmList[0].Clip(), "coast");
    EXPECT_TRUE(AllPlay(true));
    EXPECT_EQ(player.bgmList[0].Volume(), 0);  // the story fades it in
    ORVSound::RefreshSoundCheck();
    EXPECT_EQ(Volumes(), (std::vector<float>{1, 0, 0, 0, 0, 0}));

    ORVSound::StopBgm();
    EXPECT_TRUE(AllPlay(false));
    EXPECT_EQ(log.Lines(LogLevel::Error), std::vector<std::string>());
}

TEST_F(ORVSoundTest, ThePlayersVolumesCountFromTheStartOfTheGameOn) {
    DataFolder folder;
    RecordedServices services;
    loop.Root().Add(MakeComponent<MainController>());
    loop.Root().Add(MakeComponent<PlayerDataController>());
    const auto saved = std::make_shared<PlayerData>();
    saved->option.bgm = 0.6f;
    PlayerDataController::Instance()->SetServerPlayerData(saved);
    PlayerDataController::Instance()->Load(PlayerDataController::eDataPath::SERVER);
    Prefabs::Get().Make<ORVSound>("ORVSound", &loop.Root());
    ORVSound::PlayBgm(3);
    EXPECT_EQ(ORVSound::ins->bgmList[3].Volume(), 1);
    MainController::Instance()->Initialized = true;
    MainController::Instance()->OnGameInitialized.Raise();
    EXPECT_EQ(ORVSound::ins->bgmList[3].Volume(), 0.6f);
}

TEST_F(ORVSoundTest, TheIdleScreenIsSilentAndTheMusicComesBack) {
    ORVSound::PlayBgm(2);
    player.GetNode().SetActive(false);
    EXPECT_TRUE(AllPlay(false));
    ORVSound::PlayBgm(5);
    ORVSound::PlaySound("yinxiao_dianji");
    EXPECT_TRUE(AllPlay(false));
    player.GetNode().SetActive(true);
    EXPECT_TRUE(AllPlay(true));
    EXPECT_EQ(Volumes(), (std::vector<float>{0, 0, 1, 0, 0, 0}));
}

TEST_F(ORVSoundTest, SlowMotionLowersTheMusicAndAPauseDoesNot) {
    for (auto [scale, pitch] : {std::pair{0.1f, 0.9f}, {0.f, 1.f}, {0.5f, 0.9f}, {2.f, 1.f}}) {
        const auto hold = GameClock::Get().scale.Ask(TimePriority::Aiming, scale);
        loop.Advance(0.1);
        EXPECT_EQ(player.bgmList[0].Pitch(), pitch) << scale;
    }
}

// A slip in a name would be heard by nobody. Names that are put together from pieces must begin like a sound.
TEST_F(ORVSoundTest, EverySoundThatTheGameNamesExists) {
    std::set<std::string> clips;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(MADE_FOLDER "/sounds"))
        clips.insert(entry.path().stem());
    const std::regex name("\"((yinxiao|shengyin)_[^\"{}]*)");
    for (const char* folder : {"/src", "/assets/prefabs", "/content"})
        for (const auto& entry : std::filesystem::recursive_directory_iterator(SOURCE_FOLDER + std::string(folder))) {
            if (!entry.is_regular_file()) continue;
            std::ifstream file(entry.path());
            const std::string text(std::istreambuf_iterator<char>(file), {});
            for (std::sregex_iterator found(text.begin(), text.end(), name), end; found != end; ++found) {
                const auto clip = clips.lower_bound((*found)[1]);
                EXPECT_TRUE(clip != clips.end() && clip->starts_with((*found)[1].str()))
                    << entry.path() << " plays " << (*found)[1];
            }
        }
}
}
}
