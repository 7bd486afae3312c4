// Six hundred cards: their screens open and scroll, and they are merged at once.
#include "cards/card_filter.h"
#include "cards/card_upgrade.h"
#include "core/app/program.h"
#include "data/save/player_data_controller.h"
#include "engine/ui/cell_list.h"
#include "engine/ui/graphics.h"
#include "limit.h"
#include "stage/orv_game.h"
#include "support/past_the_opening.h"
#include "ui/dialog_manager.h"
#include "ui/dialog_model.h"
#include "ui/select_team.h"

namespace Orvane {
namespace {
struct CardCollector : Program {
    CardCollector()
        : Program({.date = FirstDate, .screen = Screen::Options{.width = 540, .height = 960, .offscreen = true}}) {
        PastTheOpening past;
        while (!ORVGame::IsPlaying()) Frame();
        Collect();
    }

    // Five of each of the first two grades of every kind.
    static void Collect() {
        constexpr int cards = 600, kinds = 60, grades = 2;
        auto player = PlayerDataController::Instance();
        for (auto card : MonsterCards(player->GetMonsterCards())) player->RemoveMonsterCard(card);
        for (int i = 0; i < cards; ++i)
            player->AddMonsterCard(MonsterCard::Create(1 + i % kinds, 1 + i / kinds % grades, 1));
    }

    static void Frame() { GameLoop::Get().Frame(GameLoop::FrameLength); }

    static void DrawnFrame() {
        Frame();
        Application::Get().DrawPicture();
    }

    // Without a graphics card the renderer falls behind, and would make one frame wait for many.
    static void AwaitRenderer() {
        SDL_Rect pixel{0, 0, 1, 1};
        uint32_t color;
        SDL_RenderReadPixels(Graphics::Get().GetScreen().Renderer(), &pixel, SDL_PIXELFORMAT_ARGB8888, &color, 4);
    }
};

void OpenAndScrollCards(benchmark::State& state, DialogType type) {
    constexpr int secondTab = 2, openings = 20;
    constexpr float scrollStep = 50;
    CardCollector game;
    auto dialogs = DialogManager::Instance();
    Node& dialog = dialogs->Open(type)->GetNode();
    if (type == DialogType::DialogMonsterCard) dialog.FindBelow<SelectTeam>()->Select(secondTab);

    Times opening, frames;
    for (int i = 0; i < openings; ++i) {
        dialogs->CloseAll();
        game.AwaitRenderer();
        opening.Take([&] {
            dialogs->Open(type);
            game.DrawnFrame();
        });
    }

    CellList& list = *dialog.FindBelow<CellList>();
    for (auto _ : state) {
        game.AwaitRenderer();
        frames.Take([&] {
            list.ScrollTo(list.Offset() + scrollStep);
            game.DrawnFrame();
        });
    }
    Limit(state, "open_ms", opening.Median() * 1000, 16);
    Limit(state, "scroll_ms", frames.Percentile(99) * 1000, 16);
}

BENCHMARK_CAPTURE(OpenAndScrollCards, inventory, DialogType::DialogMonsterCard)
    ->Iterations(200)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenAndScrollCards, catalogue, DialogType::DialogMonsterCardCollections)
    ->Iterations(200)
    ->Unit(benchmark::kMillisecond);

void MergeAllCards(benchmark::State& state) {
    constexpr int presetId = 1;
    CardCollector game;
    Times merging;
    for (auto _ : state) {
        game.Collect();
        merging.Take([&] {
            MonsterCards cards = CardFilter{}.Sort(PlayerDataController::Instance()->GetMonsterCards(), presetId);
            state.counters["merges"] = double(CardUpgrade::AutoUpgrade(cards, presetId).size());
        });
    }
    Limit(state, "ms", merging.Median() * 1000, 50);
}

BENCHMARK(MergeAllCards)->Iterations(10)->Unit(benchmark::kMillisecond);
}
}
