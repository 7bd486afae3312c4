// The way between two stages by day, in each land: against the empty field, where nobody fights.
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "limit.h"
#include "stage/dungeon_wave.h"
#include "started_game.h"

namespace Orvane {
namespace {

// Steps a running game frame by frame through one stage change after another and times only the
// drawing, sorting each frame by the state of the fade image. A stage is cleared as soon as it
// runs, so the next change begins at once. In the end the medians of the two covered kinds are
// divided by that of the uncovered one.
void DrawTheJourney(benchmark::State& state) {
    constexpr int stagesOfALand = 10;
    StartedGame game(window);
    PlayerData& save = PlayerDataController::Instance()->GetPlayerData();
    // Land 1 gives stage 2 and land 7 stage 62; the save must hold it before EnterStage is called.
    save._stageObscured = save._bestStageObscured = uint64_t(state.range(0) * stagesOfALand - 8);
    ORVGame::Instance()->EnterStage(eStageType::Wave);

    const Image& cover = *ORVGame::Instance()->_sprInGameFade;
    ThreadTimes field, way, seam;
    for (auto _ : state) {
        if (ORVGame::IsPlaying()) {
            DungeonWave::Instance()->Stop();
            ORVGame::Instance()->StageClear({});
        }
        game.DeclineOffers();
        game.Frame();
        // Without the cover a frame counts as field, under a full one as way, under a
        // half-transparent one as seam.
        ThreadTimes& times = !cover.IsActive() ? field : cover.color.a == ORVGame::Opaque ? way : seam;
        times.Take(game.Draw);
    }
    Limit(state, "times_field", way.Median() / field.Median(), 1.2);
    Limit(state, "times_field_while_both_are_seen", seam.Median() / field.Median(), 1.25);
}

BENCHMARK(DrawTheJourney)->ArgName("land")->DenseRange(1, 7)->Iterations(20 * 60)->Unit(benchmark::kMillisecond);
}
}
