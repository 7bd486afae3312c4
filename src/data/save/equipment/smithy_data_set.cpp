#include "smithy_data_set.h"

#include <algorithm>

#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"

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

    struct Kind {
        const char* path;
        EquipmentItem::eEquipType equipType;
        eWeaponClass weaponClass = eWeaponClass::None;
    };

    for (auto& [path, equipType, weaponClass] : {Kind{"weapon/greatsword", Weapon, eWeaponClass::Greatsword},
                                                 {"weapon/bow", Weapon, eWeaponClass::Bow},
                                                 {"weapon/dagger", Weapon, eWeaponClass::Dagger},
                                                 {"weapon/staff", Weapon, eWeaponClass::Staff},
                                                 {"helmet", Helmet},
                                                 {"armor", Armor},
                                                 {"shoes", Shoes},
                                                 {"neckless", Neckless},
                                                 {"rings", Rings}})
        MainController::Instance()->SetNotification(fmt::format("role/smithy/{}", path),
                                                    HasReleasemithyStat(equipType, weaponClass));
}

void SmithyDataSet::UpdateStat() {
    stat = {};
    for (auto& entry : smithyDataList)
        if (auto* row = SpecDataController::Instance()->GetSmithySpecData(entry->id); row && entry->isOpen)
            stat.AddValueByKey(row->stat_key, row->GetStatValue());
}
}
