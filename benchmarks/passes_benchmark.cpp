// The season pass and the highest VIP level: their dialogs open again, and their lists scroll.
#include "browsing.h"
#include "data/save/player_data_controller.h"
#include "data/save/shop/vip_info.h"
#include "passes/vip_rules.h"
#include "support/veteran.h"

namespace Orvane {
namespace {
void BrowsePasses(benchmark::State& state, DialogType type) {
    StartedGame game(window);
    BecomeVeteran();
    PlayerDataController::Instance()->GetVipInfo()._obscuredVip = VipRules::HighestLevel - 1;

    Browse(state, OpenAgain(state, type));
}

BENCHMARK_CAPTURE(BrowsePasses, season_pass, DialogType::DialogSeasonPass)->Apply(ForBrowsing);
BENCHMARK_CAPTURE(BrowsePasses, vip, DialogType::DialogVip)->Apply(ForBrowsing);
}
}
