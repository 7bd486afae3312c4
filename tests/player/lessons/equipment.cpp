// Equipment: the player wears his best, spends his stones on what he wears, and sells the lowest grade when the bag
// fills up.
#include "core/grades.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/equipment/equipped_weapon.h"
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

// The cheapest level of all that he wears, also in his second hand.
std::shared_ptr<EquipmentItem> PieceToLevel() {
    auto save = PlayerDataController::Instance();
    std::shared_ptr<EquipmentItem> cheapest;
    for (const auto& piece : {save->Weapon1(), save->Weapon2(), save->Rings(), save->Neckless(), save->Armor(),
                              save->Helmet(), save->Shoes()}) {
        if (!piece || piece->IsMaxLevel() ||
            !save->CurrencyIsEnough(CurrencyType::EQUIPMENT_STONE, piece->LevelUpCost()))
            continue;
        if (!cheapest || piece->LevelUpCost() < cheapest->LevelUpCost()) cheapest = piece;
    }
    return cheapest;
}

bool CanLevelPiece(const Player&) { return IsHeroTabOpen() && !AutoEqCheck() && PieceToLevel(); }

void LevelPiece(Player& player) {
    constexpr int mostTaps = 5;
    auto piece = PieceToLevel();
    int level = piece->level;

    player.Tap(heroTab);
    player.Tap("DialogRole/_weapons/_tabs", piece == PlayerDataController::Instance()->Weapon2());
    player.Tap("DialogRole/equipmentSlots", size_t(piece->equipType) - size_t(EquipmentItem::eEquipType::Weapon));
    player.Tap("levelupButton");
    player.Tap("buttonLevelUp");
    for (int taps = 1; taps < mostTaps && player.CanTap("buttonLevelUp"); ++taps) player.Tap("buttonLevelUp");
    if (piece->level == level) throw std::runtime_error("his piece does not rise");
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

bool WearsSssWeapon(const Chronicle&) {
    return Utils::GetEqWeaponGrade(0) == GradeSSS || Utils::GetEqWeaponGrade(1) == GradeSSS;
}

const Taught equipment({
    .ways = {{DialogType::DialogRole, {heroTab}},
             {DialogType::DialogDetailEquipment, {heroTab, weaponSlot}},
             {DialogType::DialogEquipmentLevelUp, {heroTab, weaponSlot, "levelupButton"}},
             {DialogType::DialogAsk, {heroTab, weaponSlot, "levelupButton", "buttonResetLevel"}},
             {DialogType::DialogSellEquipments,
              {heroTab, weaponSlot, "DialogDetailEquipment/_tabs[0]", "DialogDetailEquipment/_sell"}},
             {DialogType::DialogEquipmentCollections, {heroTab, "buttonEquipmentCollections"}}},
    .habits = {{"wears his best", Urge::Grow, 40, OwnsSomethingBetter, WearTheBest},
               {"levels what he wears", Urge::Grow, 60, CanLevelPiece, LevelPiece},
               {"sells spare weapons", Urge::Grow, 300, HasWeaponsToSpare, SellSpareWeapons}},
    .milestones = {{"hero_open", [](const Chronicle&) { return IsHeroTabOpen(); }},
                   {"two_weapons", WearsTwoWeapons},
                   {"sss_weapon", WearsSssWeapon}},
});
}
}
