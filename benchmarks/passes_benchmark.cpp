// The season pass and the highest VIP level: their dialogs open again, and their lists scroll.
#include "data/save/player_data_controller.h"
#include "engine/ui/cell_list.h"
#include "limit.h"
#include "passes/vip_rules.h"
#include "started_game.h"
#include "support/veteran.h"
#include "ui/dialog_manager.h"
#include "ui/dialog_model.h"

namespace Orvane {
namespace {
void OpenAndScrollPasses(benchmark::State& state, DialogType type) {
    constexpr int openings = 20;
    StartedGame game(window);
    BecomeVeteran();
    PlayerDataController::Instance()->GetVipInfo()._obscuredVip = VipRules::HighestLevel - 1;

    auto dialogs = DialogManager::Instance();
    CellList& list = *dialogs->Open(type)->GetNode().FindBelow<CellList>();
    auto drawnFrame = [&] {
        game.Frame();
        Application::Get().DrawPicture();
    };

    // Each Draw lets the renderer catch up, which would else make one frame wait for many.
    Times opening, frames;
    for (int i = 0; i < openings; ++i) {
        dialogs->CloseAll();
        game.Draw();
        opening.Take([&] {
            dialogs->Open(type);
            drawnFrame();
        });
    }

    float step = 50;
    for (auto _ : state) {
        if (list.Offset() + step > list.MaxOffset() || list.Offset() + step < 0) step = -step;
        game.Draw();
        frames.Take([&] {
            list.ScrollTo(list.Offset() + step);
            drawnFrame();
        });
    }
    Limit(state, "open_ms", opening.Median() * 1000, 16);
    Limit(state, "scroll_ms", frames.Percentile(99) * 1000, 16);
}

BENCHMARK_CAPTURE(OpenAndScrollPasses, season_pass, DialogType::DialogSeasonPass)
    ->Iterations(200)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenAndScrollPasses, vip, DialogType::DialogVip)->Iterations(200)->Unit(benchmark::kMillisecond);
}
}
