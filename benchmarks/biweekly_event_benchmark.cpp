// The hub of the biweekly event opens again, on each of its tabs.
#include "browsing.h"
#include "events/biweekly/screens/dialog_event.h"

namespace Orvane {
namespace {
void BrowseEventHub(benchmark::State& state, eBiweeklyEventUIState tab) {
    StartedGame game(window);

    auto& hub = *DialogManager::Instance()->GetDialog<DialogEvent>(DialogType::DialogEvent);
    Browse(state, OpenAgain(state, DialogType::DialogEvent, [&] { hub.ForceMoveTab(tab); }));
}

using enum eBiweeklyEventUIState;
BENCHMARK_CAPTURE(BrowseEventHub, board, Minigame)->Apply(ForBrowsing);
BENCHMARK_CAPTURE(BrowseEventHub, gifts, DailyReward)->Apply(ForBrowsing);
BENCHMARK_CAPTURE(BrowseEventHub, pass, EventPass)->Apply(ForBrowsing);
BENCHMARK_CAPTURE(BrowseEventHub, shop, Shop)->Apply(ForBrowsing);
}
}
