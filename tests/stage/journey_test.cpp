#include "data/save/player_data.h"
#include "engine/application.h"
#include "stage/dungeon_wave.h"
#include "stage/orv_game.h"
#include "support/played_game.h"

namespace Orvane {
namespace {

TEST_F(PlayedGame, TheWayBetweenTwoStagesHasNoGapInAnyLand) {
    constexpr uint32_t Unpainted = 0x1E1224;  // what a picture begins with
    constexpr uint64_t stagesOfALand = 10;
    options.screen = Screen::Options{.width = 600, .height = 200, .offscreen = true};
    StartFight();
    Ref<ORVGame> game = ORVGame::Instance();
    auto isCovered = [&] { return game->_sprInGameFade->IsActive() && game->_sprInGameFade->color.a == 1; };

    for (uint64_t land = 1; land <= 7; ++land) {
        SCOPED_TRACE(land);
        PlayerData& save = Save().GetPlayerData();
        save._stageObscured = save._bestStageObscured = land * stagesOfALand - 8;
        game->EnterStage(eStageType::Wave, ORVGame::Entry::Forced);
        ASSERT_TRUE(PlayUntil([&] { return !game->_isChangeStage; }));

        DungeonWave::Instance()->Stop();
        game->StageClear({});
        ASSERT_TRUE(PlayUntil(isCovered));
        for (; isCovered(); PlayFor(.2)) {
            auto isGap = [](uint32_t pixel) { return (pixel & 0xFFFFFF) == Unpainted; };
            EXPECT_EQ(std::ranges::count_if(Application::Get().Draw().pixels, isGap), 0);
        }
    }
}

TEST_F(PlayedGame, TheWayIsSignedToTheNextStageAndNotAfterALeap) {
    StartFight();
    for (int stages : {1, 5}) {
        DungeonWave::Instance()->Stop();
        ORVGame::Instance()->StageClear({});
        Save().AddStage(stages - 1);
        ASSERT_TRUE(PlayUntil([] { return ORVGame::Instance()->_sprInGameFade->color.a == 1; }));
        PlayFor(.1);
        EXPECT_EQ(IsShown("_journey/_number"), stages == 1);
        ASSERT_TRUE(PlayUntil(ORVGame::IsPlaying));
    }
}
}
}
