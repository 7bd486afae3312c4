// The hub of the biweekly event opens again, on each of its tabs.
#include "events/biweekly/screens/dialog_event.h"
#include "limit.h"
#include "started_game.h"
#include "ui/dialog_manager.h"

namespace Orvane {
namespace {
void OpenEventHub(benchmark::State& state, eBiweeklyEventUIState tab) {
    StartedGame game(window);
    auto dialogs = DialogManager::Instance();
    dialogs->Open(DialogType::DialogEvent);
    dialogs->GetDialog<DialogEvent>(DialogType::DialogEvent)->ForceMoveTab(tab);

    Times opening;
    for (auto _ : state) {
        dialogs->CloseAll();
        game.Draw();  // the renderer catches up outside the time that is taken
        opening.Take([&] {
            dialogs->Open(DialogType::DialogEvent);
            game.Frame();
            Application::Get().DrawPicture();
        });
    }
    Limit(state, "open_ms", opening.Median() * 1000, 16);
}

using enum eBiweeklyEventUIState;
BENCHMARK_CAPTURE(OpenEventHub, board, Minigame)->Iterations(20)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenEventHub, gifts, DailyReward)->Iterations(20)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenEventHub, pass, EventPass)->Iterations(20)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenEventHub, shop, Shop)->Iterations(20)->Unit(benchmark::kMillisecond);
}
}
