// Four hundred mates: their screens open and scroll, and they are merged at once.
#include "core/app/program.h"
#include "data/save/player_data_controller.h"
#include "engine/ui/cell_list.h"
#include "engine/ui/graphics.h"
#include "limit.h"
#include "mates/collection/mate_merging.h"
#include "mates/collection/screens/dialog_mate.h"
#include "mates/collection/screens/mate_inventory_model.h"
#include "stage/orv_game.h"
#include "support/past_the_opening.h"
#include "ui/dialog_manager.h"

namespace Orvane {
namespace {
struct MateCollector : Program {
    MateCollector()
        : Program({.date = FirstDate, .screen = Screen::Options{.width = 540, .height = 960, .offscreen = true}}) {
        PastTheOpening past;
        while (!ORVGame::IsPlaying()) GameLoop::Get().Frame(GameLoop::FrameLength);
        Collect();
    }

    static void Collect() {
        constexpr int mates = 400, kinds = 15;
        auto player = PlayerDataController::Instance();
        for (auto mate : MateMerging::Mates(player->GetAllMates())) player->RemoveMate(mate);
        for (int i = 0; i < mates; ++i) player->AddMate(Mate::Create(1 + i % kinds, 1 + i / kinds % Mate::MAX_GRADE));
    }

    // Without a graphics card the renderer falls behind, and would make one frame wait for many.
    static void TimeFrame(Times& times, const std::function<void()>& deed) {
        SDL_Rect pixel{0, 0, 1, 1};
        uint32_t color;
        SDL_RenderReadPixels(Graphics::Get().GetScreen().Renderer(), &pixel, SDL_PIXELFORMAT_ARGB8888, &color, 4);

        times.Take([&] {
            deed();
            GameLoop::Get().Frame(GameLoop::FrameLength);
            Application::Get().DrawPicture();
        });
    }
};

void OpenMates(benchmark::State& state, DialogType type) {
    MateCollector game;
    auto dialogs = DialogManager::Instance();
    if (auto* mates = dynamic_cast<DialogMate*>(dialogs->Open(type))) mates->OnClickChangeView(DialogMate::Page::Mates);

    Times opening;
    for (auto _ : state) {
        dialogs->CloseAll();
        game.TimeFrame(opening, [&] { dialogs->Open(type); });
    }
    Limit(state, "ms", opening.Median() * 1000, 16);
}

BENCHMARK_CAPTURE(OpenMates, inventory, DialogType::DialogMate)->Iterations(20)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenMates, collection, DialogType::DialogMateCollections)
    ->Iterations(20)
    ->Unit(benchmark::kMillisecond);

void ScrollMates(benchmark::State& state) {
    constexpr float scrollStep = 50;
    MateCollector game;
    auto& dialog = *DialogManager::Instance()->GetDialog<DialogMate>(DialogType::DialogMate);
    dialog.Open();
    dialog.OnClickChangeView(DialogMate::Page::Mates);
    CellList& list = *dialog.GetNode().FindBelow<MateInventoryModel>()->GetNode().FindBelow<CellList>();

    Times frames;
    for (auto _ : state) game.TimeFrame(frames, [&] { list.ScrollTo(list.Offset() + scrollStep); });
    Limit(state, "ms", frames.Percentile(99) * 1000, 16);
}

BENCHMARK(ScrollMates)->Iterations(200)->Unit(benchmark::kMillisecond);

void MergeAllMates(benchmark::State& state) {
    constexpr int presetId = 1;
    MateCollector game;
    Times merging;
    for (auto _ : state) {
        game.Collect();
        merging.Take([&] {
            state.counters["risen"] = double(MateMerging::AutoUpgrade(MateMerging::AllAreas, presetId).size());
        });
    }
    Limit(state, "ms", merging.Median() * 1000, 50);
}

BENCHMARK(MergeAllMates)->Iterations(10)->Unit(benchmark::kMillisecond);
}
}
