#include "auto_equip.h"

#include "core/main_controller.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/player_data_controller.h"

namespace Orvane {
namespace {
struct Outfitting {
    EquipmentInventory::Item piece;
    int hand;

    bool IsDone() const {
        return PlayerDataController::Instance()->GetEquipmentInventory().GetEquipment(piece->equipType, hand) == piece;
    }
};

// Of equals, the one that is worn; else the one that came first.
EquipmentInventory::Item BestPiece(auto fits) {
    auto rank = [](const EquipmentItem& piece) {
        return std::tie(piece.grade, piece.level, piece.star, piece.Equipped);
    };
    EquipmentInventory::Item best;
    for (auto& piece : PlayerDataController::Instance()->GetEquipmentInventory().itemList)
        if (fits(*piece) && (!best || rank(*piece) > rank(*best))) best = piece;
    return best;
}

EquipmentInventory::Item BestWeapon(const EquipmentItem* held, const EquipmentItem* inOtherHand) {
    return BestPiece([&](const EquipmentItem& piece) {
        if (piece.equipType != EquipmentItem::eEquipType::Weapon) return false;
        if (held) return piece.weaponClass == held->weaponClass;
        return !inOtherHand || piece.weaponClass != inOtherHand->weaponClass;
    });
}

std::vector<Outfitting> BestOutfit() {
    using enum EquipmentItem::eEquipType;
    auto player = PlayerDataController::Instance();

    auto first = BestWeapon(player->Weapon1().get(), player->Weapon2().get());
    auto second = BestWeapon(player->Weapon2().get(), first.get());
    std::vector<Outfitting> outfit{{first, EquipmentInventory::FirstHand}, {second, EquipmentInventory::SecondHand}};

    for (auto type : {Helmet, Armor, Shoes, Neckless, Rings}) {
        auto best = BestPiece([&](const EquipmentItem& piece) { return piece.equipType == type; });
        outfit.push_back({best, EquipmentInventory::FirstHand});
    }

    std::erase_if(outfit, [](const Outfitting& step) { return !step.piece; });
    return outfit;
}

// Of two weapons the lower; 0 where nothing is worn.
int WornGrade(EquipmentItem::eEquipType type) {
    auto& inventory = PlayerDataController::Instance()->GetEquipmentInventory();
    auto first = inventory.GetEquipment(type, EquipmentInventory::FirstHand);
    auto second = inventory.GetEquipment(type, EquipmentInventory::SecondHand);
    if (first && second) return std::min(first->grade, second->grade);
    return first ? first->grade : second ? second->grade : 0;
}
}

bool AutoEqCheck() { return !std::ranges::all_of(BestOutfit(), &Outfitting::IsDone); }

Task<> AutoEquip() {
    auto& inventory = PlayerDataController::Instance()->GetEquipmentInventory();
    for (const Outfitting& step : BestOutfit())
        if (!step.IsDone()) co_await inventory.TryEquipItem(step.piece, step.hand);
    PutOutDots();
    inventory.SavePresets();
}

void PutOutDots() {
    for (auto& piece : PlayerDataController::Instance()->GetEquipmentInventory().itemList)
        if (piece->Equipped || piece->grade <= WornGrade(piece->equipType))
            MainController::Instance()->SetNotification(piece->RedDotPath(), false);
}
}
