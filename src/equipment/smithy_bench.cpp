/*
 * Gathers the pieces and bonuses of one kind of equipment from the save and decides which bonus
 * can be released. The constructor fills both lists once and the other methods read them.
 * ReleaseStat writes through the shared entry into the player's own data, which is why it can be
 * const.
 */
#include "smithy_bench.h"

#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane {

SmithyBench::SmithyBench(EquipmentItem::eEquipType equipType, eWeaponClass weaponClass) {
    auto player = PlayerDataController::Instance();
    for (const auto& piece : player->GetEquipmentInventory().itemList)
        if (piece->IsMaxGrade() && piece->equipType == equipType && piece->weaponClass == weaponClass)
            pieces.push_back(piece);
    std::ranges::stable_sort(pieces, {}, &EquipmentItem::id);

    for (const auto& data : player->GetSmithyDataSet().smithyDataList) {
        auto* row = SpecDataController::Instance()->GetSmithySpecData(data->id);
        // An entry without a table row is left out, so row is never null in bonuses.
        if (row && row->eq_type == int(equipType) && row->eq_class == int(weaponClass)) bonuses.push_back({data, row});
    }
    std::ranges::sort(bonuses, {}, [](const Bonus& bonus) { return bonus.row->id; });
}

int SmithyBench::SumLevel() const {
    if (!IsComplete()) return 0;

    int sum = 0;
    for (const auto& piece : pieces) sum += piece->level;
    return sum;
}

const SmithyBench::Bonus* SmithyBench::Standby() const {
    // The list runs by id and the first match wins. Levels 5, 6 and 9 make 20, so a closed bonus
    // of level 20 is ready and one of 21 is not.
    for (const Bonus& bonus : bonuses)
        if (!bonus.data->isOpen && bonus.row->level <= SumLevel()) return &bonus;
    return nullptr;
}

bool SmithyBench::IsAllReleased() const {
    return std::ranges::all_of(bonuses, [](const Bonus& bonus) { return bonus.data->isOpen; });
}

SmithyBench::Outcome SmithyBench::ReleaseStat() const {
    if (pieces.size() < PiecesNeeded) return Outcome::TooFewPieces;
    const Bonus* bonus = Standby();
    if (!bonus) return Outcome::TooLow;

    auto player = PlayerDataController::Instance();
    // Paying comes before any change, so a refusal leaves the bonus shut. A cost of 0 skips the
    // payment.
    uint64_t cost = bonus->row->need_scroll;
    if (cost > 0 && !player->SubCurrency(CurrencyType::EQUIPMENT_STONE, cost, "equipment_smithy_release"))
        return Outcome::TooFewStones;

    bonus->data->isOpen = true;
    player->GetSmithyDataSet().UpdateStat();
    player->GetSmithyDataSet().CheckReleaseNoti();
    player->GetEquipmentInventory().UpdateEquipments();  // the hero has the bonuses as a part of his equipment
    player->AppendSave();
    return Outcome::Released;
}
}
