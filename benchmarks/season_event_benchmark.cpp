// The season event's dialog opens again, on each of its pages.
#include "events/screens/dialog_season_spring.h"
#include "limit.h"
#include "started_game.h"
#include "support/veteran.h"
#include "ui/dialog_manager.h"

namespace Orvane {
namespace {
void OpenSeasonEvent(benchmark::State& state, eEventMenuType page) {
    StartedGame game(window);
    BecomeVeteran();

    auto dialogs = DialogManager::Instance();
    auto& fair = *dialogs->GetDialog<DialogSeasonSpring>(DialogType::DialogSeasonSpring);
    fair.Open();
    fair.GotoView(page);
    game.Draw();

    // Each Draw lets the renderer catch up, which would else make one frame wait for many.
    Times opening;
    for (auto _ : state) {
        dialogs->CloseAll();
        game.Draw();
        opening.Take([&] {
            fair.Open();
            game.Frame();
            Application::Get().DrawPicture();
        });
    }
    Limit(state, "open_ms", opening.Median() * 1000, 16);
}

BENCHMARK_CAPTURE(OpenSeasonEvent, board, eEventMenuType::GAME)->Iterations(20)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenSeasonEvent, quests, eEventMenuType::QUEST)->Iterations(20)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenSeasonEvent, packages, eEventMenuType::PACKAGE)->Iterations(20)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenSeasonEvent, exchange, eEventMenuType::EXCHANGE)->Iterations(20)->Unit(benchmark::kMillisecond);
}
}
