// The season event's dialog opens again, on each of its pages.
#include "browsing.h"
#include "events/screens/dialog_season_spring.h"
#include "support/veteran.h"

namespace Orvane {
namespace {
// Measures reopening the season event's dialog for a veteran, once for each page named below. The
// dialog is looked up only after the game has started, and the callback given to OpenAgain turns
// it to the wanted page.
void BrowseSeasonEvent(benchmark::State& state, eEventMenuType page) {
    StartedGame game(window);
    BecomeVeteran();

    auto& fair = *DialogManager::Instance()->GetDialog<DialogSeasonSpring>(DialogType::DialogSeasonSpring);
    Browse(state, OpenAgain(state, DialogType::DialogSeasonSpring, [&] { fair.GotoView(page); }));
}

BENCHMARK_CAPTURE(BrowseSeasonEvent, board, eEventMenuType::GAME)->Apply(ForBrowsing);
BENCHMARK_CAPTURE(BrowseSeasonEvent, quests, eEventMenuType::QUEST)->Apply(ForBrowsing);
BENCHMARK_CAPTURE(BrowseSeasonEvent, packages, eEventMenuType::PACKAGE)->Apply(ForBrowsing);
BENCHMARK_CAPTURE(BrowseSeasonEvent, exchange, eEventMenuType::EXCHANGE)->Apply(ForBrowsing);
}
}
