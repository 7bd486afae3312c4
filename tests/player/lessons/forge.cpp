// Merging: the player merges his weapons one by one, and leaves his armour to auto-upgrade as far as that goes.
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "equipment/merging.h"
#include "equipment/screens/model_equipment_inventory.h"
#include "player/player.h"
#include "ui/dialog_manager.h"

namespace Orvane {
namespace {
using eEquipType = EquipmentItem::eEquipType;

constexpr const char* heroTab = "BarBottom/bottomTabImages[2]";
constexpr const char* weaponSlot = "DialogRole/equipmentSlots[0]";

bool IsHeroTabOpen() {
    return PlayerDataController::Instance()->GetLevel() >= SpecDataController::GetOptionValue("ROLE_TAP_UNLOCK_LV");
}

constexpr int HighestAutoGrade = 3;

bool IsMergedByHand(const EquipmentItem& piece) {
    return piece.IsGradeUp() && (piece.equipType == eEquipType::Weapon || piece.grade > HighestAutoGrade);
}

// The best that can rise, worn or not: spare pieces are seldom of the grade that he wears.
Merging::Piece PieceToMerge() {
    Merging::Piece best;
    for (const auto& piece : PlayerDataController::Instance()->GetEquipmentInventory().itemList) {
        if (!IsMergedByHand(*piece) || Merging::FindBlocker(*piece)) continue;
        if (best && std::tie(piece->grade, piece->level) <= std::tie(best->grade, best->level)) continue;
        if (std::ssize(Merging::Candidates(piece)) >= Merging::NeededCount(*piece)) best = piece;
    }
    return best;
}

void OpenSlot(Player& player, eEquipType type) {
    player.Tap(heroTab);
    player.Tap("DialogRole/equipmentSlots", size_t(type) - size_t(eEquipType::Weapon));
}

bool CanMergeByHand(const Player&) { return IsHeroTabOpen() && PieceToMerge(); }

void MergeByHand(Player& player) {
    constexpr double scrollSeconds = .3, showSeconds = 1;
    Merging::Piece piece = PieceToMerge();
    int grade = piece->grade;

    OpenSlot(player, piece->equipType);
    if (piece->equipType == eEquipType::Weapon) player.Tap("DialogDetailEquipment/_tabs", size_t(piece->weaponClass));
    auto* cell = Player::Find<ModelEquipmentInventory>("DialogDetailEquipment/equipmentInventoryModel").Reveal(piece);
    if (!cell) throw std::runtime_error("his piece is not listed");
    Player::PlayFor(scrollSeconds);
    Player::Click(cell->GetNode());

    for (const char* key : {"gradeupButton", "_goUpgradeButton"}) player.Tap(key);
    if (DialogManager::IsOpened(DialogType::DialogAsk)) player.Tap("buttonPositive");
    if (piece->grade == grade) throw std::runtime_error("his piece does not rise");
    Player::PlayFor(showSeconds);
}

std::optional<eEquipType> ArmourToMerge() {
    constexpr int fourOfAKind = 4;

    std::map<std::pair<eEquipType, int>, int> spare;  // by type and grade
    for (const auto& piece : PlayerDataController::Instance()->GetEquipmentInventory().itemList) {
        if (piece->equipType == eEquipType::Weapon || piece->Equipped || piece->grade > HighestAutoGrade) continue;
        if (++spare[{piece->equipType, piece->grade}] == fourOfAKind) return piece->equipType;
    }
    return std::nullopt;
}

void MergeArmour(Player& player) {
    OpenSlot(player, ArmourToMerge().value());
    player.Tap("autoUpgradeButton");
    if (!DialogManager::IsOpened(DialogType::DialogReward)) throw std::runtime_error("auto-upgrade shows nothing");
}

const Taught forge({
    .ways = {{DialogType::DialogEquipmentGradeUp, {heroTab, weaponSlot, "transcendenceButton"}},
             {DialogType::DialogTranscendence, {heroTab, weaponSlot, "transcendenceStatButton"}},
             {DialogType::DialogTranscendenceSmithy, {heroTab, "buttonSmithy"}}},
    .habits = {{"merges a piece", Urge::Grow, 60, CanMergeByHand, MergeByHand},
               {"merges armour", Urge::Grow, 120, [](const Player&) { return IsHeroTabOpen() && ArmourToMerge(); },
                MergeArmour}},
});
}
}
