// The shop opens again and scrolls, on each of its pages.
#include "data/save/player_data_controller.h"
#include "limit.h"
#include "shop/screens/dialog_shop.h"
#include "started_game.h"
#include "ui/dialog_manager.h"

namespace Orvane {
namespace {
void OpenAndScrollShop(benchmark::State& state, DialogShop::Page page) {
    constexpr int openings = 20, bestStage = 500;
    constexpr float scrollStep = 20;
    StartedGame game(window);
    PlayerDataController::Instance()->GetPlayerData()._bestStageObscured = bestStage;
    PlayerDataController::Instance()->Option().monsterCardOpened = true;

    auto dialogs = DialogManager::Instance();
    Node& shop = dialogs->Open(DialogType::DialogShop)->GetNode();
    DialogShop::Instance()->SetPage(page);

    // The renderer catches up outside the time that is taken.
    auto take = [&](Times& times, auto change) {
        game.Draw();
        times.Take([&] {
            change();
            game.Frame();
            Application::Get().DrawPicture();
        });
    };

    Times opening, frames;
    for (int i = 0; i < openings; ++i) {
        dialogs->CloseAll();
        take(opening, [&] { dialogs->Open(DialogType::DialogShop); });
    }

    std::vector<ScrollView*> lists;
    shop.CollectBelow(lists);
    ScrollView& list = **std::ranges::find_if(lists, &ScrollView::IsActive);
    for (auto _ : state) take(frames, [&] { list.ScrollTo(list.Offset() + scrollStep); });

    Limit(state, "open_ms", opening.Median() * 1000, 16);
    Limit(state, "scroll_ms", frames.Percentile(99) * 1000, 16);
}

BENCHMARK_CAPTURE(OpenAndScrollShop, draws, DialogShop::Page::Draws)->Iterations(200)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenAndScrollShop, goods, DialogShop::Page::Goods)->Iterations(200)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OpenAndScrollShop, packages, DialogShop::Page::Packages)
    ->Iterations(200)
    ->Unit(benchmark::kMillisecond);
}
}
