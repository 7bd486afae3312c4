// Merging: the player feeds spare weapons to the one that he wears, and leaves his armour to auto-upgrade.
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "equipment/merging.h"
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

bool CanMergeWeapon(const Player&) {
    auto weapon = PlayerDataController::Instance()->Weapon1();
    if (!IsHeroTabOpen() || !weapon || !weapon->IsGradeUp() || Merging::FindBlocker(*weapon)) return false;
    return std::ssize(Merging::Candidates(weapon)) >= Merging::NeededCount(*weapon);
}

void MergeWeapon(Player& player) {
    constexpr double showSeconds = 1;
    auto weapon = PlayerDataController::Instance()->Weapon1();
    int grade = weapon->grade;

    for (const char* key : {heroTab, weaponSlot, "gradeupButton", "_goUpgradeButton"}) player.Tap(key);
    if (DialogManager::IsOpened(DialogType::DialogAsk)) player.Tap("buttonPositive");
    if (weapon->grade == grade) throw std::runtime_error("his weapon does not rise");
    Player::PlayFor(showSeconds);
}

std::optional<eEquipType> ArmourToMerge() {
    constexpr int fourOfAKind = 4, highestGrade = 3;

    std::map<std::pair<eEquipType, int>, int> spare;  // by type and grade
    for (const auto& piece : PlayerDataController::Instance()->GetEquipmentInventory().itemList) {
        if (piece->equipType == eEquipType::Weapon || piece->Equipped || piece->grade > highestGrade) continue;
        if (++spare[{piece->equipType, piece->grade}] == fourOfAKind) return piece->equipType;
    }
    return std::nullopt;
}

void MergeArmour(Player& player) {
    eEquipType type = ArmourToMerge().value();

    player.Tap(heroTab);
    player.Tap("DialogRole/equipmentSlots", size_t(type) - size_t(eEquipType::Weapon));
    player.Tap("autoUpgradeButton");
    if (!DialogManager::IsOpened(DialogType::DialogReward)) throw std::runtime_error("auto-upgrade shows nothing");
}

const Taught forge({
    .ways = {{DialogType::DialogEquipmentGradeUp, {heroTab, weaponSlot, "transcendenceButton"}},
             {DialogType::DialogTranscendence, {heroTab, weaponSlot, "transcendenceStatButton"}},
             {DialogType::DialogTranscendenceSmithy, {heroTab, "buttonSmithy"}}},
    .habits = {{"merges his weapon", Urge::Grow, 60, CanMergeWeapon, MergeWeapon},
               {"merges armour", Urge::Grow, 120, [](const Player&) { return IsHeroTabOpen() && ArmourToMerge(); },
                MergeArmour}},
});
}
}
