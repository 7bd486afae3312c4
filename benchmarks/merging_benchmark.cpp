// Auto-upgrade of a full bag, with all that listens to it in the real game.
#include "data/save/player_data_controller.h"
#include "equipment/screens/auto_upgrade.h"
#include "limit.h"
#include "started_game.h"
#include "ui/dialog_manager.h"

namespace Orvane {
namespace {

void AutoUpgradeAFullBag(benchmark::State& state) {
    constexpr int helmetSeries = 13, lowestGrade = 1;

    StartedGame game;
    EquipmentInventory& bag = PlayerDataController::Instance()->GetEquipmentInventory();

    ThreadTimes presses;
    for (auto _ : state) {
        DialogManager::Instance()->CloseAll();
        bag.RemoveAll();
        while (std::ssize(bag.itemList) < EquipmentInventory::Capacity)
            bag.Add(std::make_shared<EquipmentItem>(helmetSeries, lowestGrade, 0));

        presses.Take([] { ProcessClickAutoUpgrade(EquipmentItem::eEquipType::Helmet, eWeaponClass::None); });
        state.SetIterationTime(presses.Last());
    }
    state.counters["pieces_left"] = double(bag.itemList.size());
    Limit(state, "ms", presses.Median() * 1000, 50);
}

BENCHMARK(AutoUpgradeAFullBag)->Iterations(5)->UseManualTime()->Unit(benchmark::kMillisecond);
}
}
