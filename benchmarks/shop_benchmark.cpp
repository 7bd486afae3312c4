// The shop opens again and scrolls, on each of its pages.
#include "browsing.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "shop/screens/dialog_shop.h"

namespace Orvane {
namespace {
// Measures reopening and scrolling the shop, once for each page named below. The best stage and
// the monster card option are written into the started game's save before browsing begins, so that
// each page is measured with the same progress.
void BrowseShop(benchmark::State& state, DialogShop::Page page) {
    constexpr int bestStage = 500;
    StartedGame game(window);
    PlayerDataController::Instance()->GetPlayerData()._bestStageObscured = bestStage;
    PlayerDataController::Instance()->Option().monsterCardOpened = true;

    Browse(state, OpenAgain(state, DialogType::DialogShop, [&] { DialogShop::Instance()->SetPage(page); }));
}

BENCHMARK_CAPTURE(BrowseShop, draws, DialogShop::Page::Draws)->Apply(ForBrowsing);
BENCHMARK_CAPTURE(BrowseShop, goods, DialogShop::Page::Goods)->Apply(ForBrowsing);
BENCHMARK_CAPTURE(BrowseShop, packages, DialogShop::Page::Packages)->Apply(ForBrowsing);
}
}
