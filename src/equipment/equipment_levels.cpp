#include "equipment_levels.h"

#include "data/save/equipment/equipment_inventory.h"
#include "data/save/equipment/smithy_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane::EquipmentLevels {
namespace {
void TellNewLevel(const EquipmentItem& piece) {
    auto player = PlayerDataController::Instance();
    player->GetEquipmentInventory().UpdateEquipments();
    if (piece.IsMaxGrade()) player->GetSmithyDataSet().CheckReleaseNoti();
    player->AppendSave();
}
}

Outcome TryLevelUp(EquipmentItem& piece) {
    if (piece.IsMaxLevel()) return Outcome::NothingToDo;

    auto player = PlayerDataController::Instance();
    if (!player->SubCurrency(CurrencyType::EQUIPMENT_STONE, piece.LevelUpCost(), "equipment_level_up"))
        return Outcome::TooDear;

    piece.LevelUp();
    TellNewLevel(piece);
    return Outcome::Done;
}

Outcome TryReset(EquipmentItem& piece) {
    constexpr const char* where = "reset_eq_level";
    uint64_t refund = piece.GetUsedScroll();
    if (refund == 0) return Outcome::NothingToDo;

    auto player = PlayerDataController::Instance();
    if (!player->SubCurrency(CurrencyType::GEM, ResetPrice(), where, where, where)) return Outcome::TooDear;

    piece.Reset();
    player->AddEquipmentStone(refund, "equipment_reset");
    TellNewLevel(piece);
    return Outcome::Done;
}

uint64_t ResetPrice() { return SpecDataController::Instance()->GetOptionValue("NEED_JEWEL_FOR_RESET_EQUIPMENT"); }
}
