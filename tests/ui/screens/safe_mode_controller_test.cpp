#include "ui/screens/safe_mode_controller.h"
#include "data/save/player_option.h"

#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "effects/orv_sound.h"
#include "stage/orv_game.h"
#include "stage/stage_music.h"
#include "support/played_game.h"
#include "ui/common_loading_controller.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
class IdleScreen : public PlayedGame {
protected:
    static SafeModeController& Idle() { return *SafeModeController::Instance(); }

    static bool IsBattleDrawn() { return Curtain::SeenCanvases().front()->Find<World>(); }

    static int PicturesIn(int seconds) {
        int pictures = 0;
        for (int frame = 0; frame < seconds * 60; ++frame) {
            PlayFor(GameLoop::FrameLength);
            pictures += Curtain::TakeFrame().needsPicture;
        }
        return pictures;
    }
};

TEST_F(IdleScreen, ComesAfterAMinuteWithoutInputUnlessThePlayerHasSwitchedThatOff) {
    StartGame();
    PlayFor(5);
    Press(Key::Left);
    PlayFor(58);
    Touches::Get().Scroll({}, 1);
    PlayFor(58);
    EXPECT_FALSE(GameUIController::IsSafeMode());

    bool& isWanted = PlayerDataController::Instance()->Option().lowPowerMode;
    isWanted = false;
    PlayFor(10);
    EXPECT_FALSE(GameUIController::IsSafeMode());

    isWanted = true;
    EXPECT_TRUE(PlayUntil(GameUIController::IsSafeMode, 15));
    EXPECT_FALSE(ORVSound::ins->IsActive());
}

TEST_F(IdleScreen, FadesUnderTheFingerAndGoesOnlyAfterALongDrag) {
    StartGame();
    Idle().OnSafeModeControllerTouch(true);
    auto& fading = *Find("_content").FindAbove<Group>();
    auto dragBy = [](float way) {
        Touches::Get().Press(0, {-400, 0});
        Touches::Get().Move(0, {-400 + way, 0});
        PlayFor(.05);
    };

    dragBy(324);
    EXPECT_FLOAT_EQ(fading.alpha, .5f);
    EXPECT_FLOAT_EQ(Find("_content").Scale().x, 1.15f);
    EXPECT_TRUE(IsBattleDrawn());

    Touches::Get().Release(0, {});
    PlayFor(.05);
    EXPECT_EQ(fading.alpha, 1);
    EXPECT_FALSE(IsBattleDrawn());

    dragBy(650);
    EXPECT_FALSE(GameUIController::IsSafeMode());
    EXPECT_TRUE(ORVSound::ins->IsActive());
    EXPECT_TRUE(IsBattleDrawn());
}

TEST_F(IdleScreen, CountsTheWholeWayOfAQuickDrag) {
    constexpr Vec2 from{-400, 0};
    auto flickTo = [from](Vec2 end) {
        Touches& touches = Touches::Get();
        touches.Press(0, from);
        PlayFor(GameLoop::FrameLength);
        touches.pointer = end;
        touches.Move(0, end);
        touches.Release(0, end);
        PlayFor(.05);
    };

    StartGame();
    Idle().OnSafeModeControllerTouch(true);
    flickTo({200, 0});
    EXPECT_TRUE(GameUIController::IsSafeMode());
    flickTo({250, 0});
    EXPECT_FALSE(GameUIController::IsSafeMode());
}

TEST_F(IdleScreen, GoesWithTheBackKeyWhichOpensNothingBehindIt) {
    StartGame();
    Idle().OnSafeModeControllerTouch(true);
    Press(Key::Escape);
    EXPECT_FALSE(GameUIController::IsSafeMode());
    EXPECT_FALSE(DialogManager::IsAnyOpened());
}

TEST_F(IdleScreen, WakesToTheMusicOfTheStageThatRuns) {
    StartGame();
    auto awaitRunOf = [](int stage) {
        Save().SetStage(stage);
        ORVGame::Instance()->EnterStage(eStageType::Wave, ORVGame::Entry::Forced);
        ASSERT_TRUE(PlayUntil(ORVGame::IsPlaying, 12));
    };
    auto isHeard = [](int track) { return ORVSound::ins->bgmList[size_t(track)].Volume() > 0; };
    awaitRunOf(10);
    ASSERT_TRUE(isHeard(MusicTrack::Boss));

    Idle().OnSafeModeControllerTouch(true);
    awaitRunOf(11);
    Idle().OnSafeModeControllerTouch(false);
    EXPECT_TRUE(isHeard(MusicTrack::Land));
    EXPECT_FALSE(isHeard(MusicTrack::Boss));
}

TEST_F(IdleScreen, LetsTheScreenSaverComeAsLongAsItIsOn) {
    UseScreen();
    StartGame();
    PlayFor(2);  // the start's picture fades in front of it
    std::vector<bool> isAllowed;
    int frames = 0;
    auto frameEnd = GameLoop::Get().onFrameEnd.Subscribe([&] {
        if (++frames % 10) return;  // after slow pictures several are played at once
        isAllowed.push_back(SDL_IsScreenSaverEnabled());
        Idle().OnSafeModeControllerTouch(isAllowed.size() == 1);
        if (isAllowed.size() == 3) program->application.Quit();
    });
    program->application.Run();
    EXPECT_EQ(isAllowed, std::vector({false, true, false}));
}

TEST_F(IdleScreen, GetsAPictureOnlyWhenSomethingOnItHasChanged) {
    StartGame();
    PlayFor(2);  // the start's picture fades in front of it
    Idle().OnSafeModeControllerTouch(true);
    EXPECT_EQ(PicturesIn(1), 1);
    EXPECT_EQ(PicturesIn(2), 0);

    Idle().SetDie();
    EXPECT_EQ(PicturesIn(2), 1);
    EXPECT_EQ(TextAt("_txtStageStage"), ToLocalizedString("safe_mode_delay_in_battle"));

    CommonLoadingController::SetActive(true);
    EXPECT_EQ(PicturesIn(1), 60);
    CommonLoadingController::SetActive(false);
    EXPECT_EQ(PicturesIn(1), 1);
}
}
}
