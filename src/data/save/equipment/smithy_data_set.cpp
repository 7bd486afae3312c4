#include "smithy_data_set.h"

#include <algorithm>

#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "equipment_inventory.h"

namespace Orvane {

void SmithyDataSet::InitializeDataSet() {
    auto tables = SpecDataController::Instance();
    std::erase_if(smithyDataList, [&](auto& entry) { return !tables->GetSmithySpecData(entry->id); });
    for (auto& row : tables->Spec().spec_smithy)
        if (std::ranges::find(smithyDataList, row.id, &SmithyData::id) == smithyDataList.end())
            smithyDataList.push_back(std::make_shared<SmithyData>(SmithyData{row.id}));
    UpdateStat();
    CheckReleaseNoti();
}

bool SmithyDataSet::HasReleasemithyStat(EquipmentItem::eEquipType equipType, eWeaponClass weaponClass) const {
    constexpr int piecesNeeded = 3;
    int pieces = 0, levels = 0;
    for (auto& item : PlayerDataController::Instance()->GetEquipmentInventory().itemList) {
        if (!item->IsMaxGrade() || item->equipType != equipType || item->weaponClass != weaponClass) continue;
        ++pieces;
        levels += item->level;
    }
    return pieces == piecesNeeded && std::ranges::any_of(smithyDataList, [&](auto& entry) {
               auto* row = SpecDataController::Instance()->GetSmithySpecData(entry->id);
               return row && !entry->isOpen && row->eq_type == static_cast<int>(equipType) &&
                      row->eq_class == static_cast<int>(weaponClass) && row->GetLevel() <= levels;
           });
}

void SmithyDataSet::CheckReleaseNoti() const {
    using enum EquipmentItem::eEquipType;
    auto check = [this](EquipmentItem::eEquipType equipType, eWeaponClass weaponClass) {
        auto path = NotificationPath::SmithyRelease(EquipmentItem::KindPath(equipType, weaponClass));
        MainController::Instance()->SetNotification(path, HasReleasemithyStat(equipType, weaponClass));
    };

    for (auto weaponClass : {eWeaponClass::Greatsword, eWeaponClass::Bow, eWeaponClass::Dagger, eWeaponClass::Staff})
        check(Weapon, weaponClass);
    for (auto equipType : {Helmet, Armor, Shoes, Neckless, Rings}) check(equipType, eWeaponClass::None);
}

void SmithyDataSet::UpdateStat() {
    stat = {};
    for (auto& entry : smithyDataList)
        if (auto* row = SpecDataController::Instance()->GetSmithySpecData(entry->id); row && entry->isOpen)
            stat.AddValueByKey(row->stat_key, row->GetStatValue());
}
}
