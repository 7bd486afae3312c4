// Auto-upgrade of a full bag, with all that listens to it in the real game.
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/player_data_controller.h"
#include "equipment/screens/auto_upgrade.h"
#include "merging.h"
#include "ui/dialog_manager.h"

namespace Orvane {
namespace {
// Measures one automatic upgrade of a bag full of equal helmets. MergeAll calls FillBag before
// each press and leaves it out of the time, so that each press starts from the same full bag.
EquipmentInventory& Bag() { return PlayerDataController::Instance()->GetEquipmentInventory(); }

void FillBag() {
    constexpr int helmetSeries = 13, lowestGrade = 1;
    DialogManager::Instance()->CloseAll();
    Bag().RemoveAll();
    // Each piece is an object of its own. The loop ends only because Add lengthens the list.
    while (std::ssize(Bag().itemList) < EquipmentInventory::Capacity)
        Bag().Add(std::make_shared<EquipmentItem>(helmetSeries, lowestGrade, 0));
}

void AutoUpgradeAFullBag(benchmark::State& state) {
    MergeAll(state, FillBag, [&] {
        ProcessClickAutoUpgrade(EquipmentItem::eEquipType::Helmet, eWeaponClass::None);
        // Overwritten by each press, so the last one's figure is shown.
        state.counters["pieces_left"] = double(Bag().itemList.size());
    });
}

BENCHMARK(AutoUpgradeAFullBag)->Apply(ForMerging);
}
}
