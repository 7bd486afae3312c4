// Equipment: the player wears his best, spends his stones on the first weapon, and sells the lowest grade when the bag
// fills up.
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "equipment/auto_equip.h"
#include "player/player.h"

namespace Orvane {
namespace {
constexpr const char* heroTab = "BarBottom/bottomTabImages[2]";
constexpr const char* weaponSlot = "DialogRole/equipmentSlots[0]";

bool IsHeroTabOpen() {
    return PlayerDataController::Instance()->GetLevel() >=
           SpecDataController::Instance()->GetOptionValue("ROLE_TAP_UNLOCK_LV");
}

bool OwnsSomethingBetter(const Player&) { return IsHeroTabOpen() && AutoEqCheck(); }

void WearTheBest(Player& player) {
    player.GoTo(DialogType::DialogRole);
    player.Tap("DialogRole/_autoEquip");
    if (AutoEqCheck()) throw std::runtime_error("he does not put on his best");
}

bool CanLevelWeapon(const Player&) {
    auto save = PlayerDataController::Instance();
    auto weapon = save->Weapon1();
    return IsHeroTabOpen() && !AutoEqCheck() && weapon && !weapon->IsMaxLevel() &&
           save->CurrencyIsEnough(CurrencyType::EQUIPMENT_STONE, weapon->LevelUpCost());
}

void LevelWeapon(Player& player) {
    constexpr int mostTaps = 20;

    player.GoTo(DialogType::DialogEquipmentLevelUp);
    for (int taps = 0; taps < mostTaps && player.CanTap("buttonLevelUp"); ++taps) player.Tap("buttonLevelUp");
}

// A few are left to pile up, for merging.
bool HasWeaponsToSpare(const Player&) {
    constexpr int tooMany = 8;
    auto save = PlayerDataController::Instance();
    auto isSpare = [&](auto& piece) {
        return piece->equipType == EquipmentItem::eEquipType::Weapon && piece->grade == 1 &&
               !save->IsEquippedItem(piece->uid);
    };
    return IsHeroTabOpen() && !AutoEqCheck() &&
           std::ranges::count_if(save->GetEquipmentInventory().itemList, isSpare) >= tooMany;
}

void SellSpareWeapons(Player& player) {
    player.GoTo(DialogType::DialogSellEquipments);
    player.Tap("gradeSelectSlots");
    player.Tap("DialogSellEquipments/_sell");
    if (HasWeaponsToSpare(player)) throw std::runtime_error("his spare weapons are not sold");
}

bool WearsTwoWeapons(const Chronicle&) {
    return PlayerDataController::Instance()->Weapon1() && PlayerDataController::Instance()->Weapon2();
}

const Taught equipment({
    .ways = {{DialogType::DialogRole, {heroTab}},
             {DialogType::DialogDetailEquipment, {heroTab, weaponSlot}},
             {DialogType::DialogEquipmentLevelUp, {heroTab, weaponSlot, "levelupButton"}},
             {DialogType::DialogSellEquipments,
              {heroTab, weaponSlot, "DialogDetailEquipment/_tabs[0]", "DialogDetailEquipment/_sell"}},
             {DialogType::DialogEquipmentCollections, {heroTab, "buttonEquipmentCollections"}}},
    .habits = {{"wears his best", Urge::Grow, 40, OwnsSomethingBetter, WearTheBest},
               {"levels his weapon", Urge::Grow, 120, CanLevelWeapon, LevelWeapon},
               {"sells spare weapons", Urge::Grow, 300, HasWeaponsToSpare, SellSpareWeapons}},
    .milestones = {{"two weapons", WearsTwoWeapons}},
});
}
}
