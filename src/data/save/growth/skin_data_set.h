// Owned costumes, and which of them the hero wears with each class of weapon.
#pragma once
#include <array>
#include <vector>

#include "core/weapon_class.h"
#include "engine/base/fields.h"

namespace Orvane {

struct SkinIdList {
    std::array<int, 4> idList{};  // by the skin's type; 0: nothing

    FIELDS(idList)
};

struct SkinEqDataSet {
    std::array<SkinIdList, static_cast<size_t>(eWeaponClass::End) + 1> _eqSkinList;  // by eWeaponClass

    FIELDS(_eqSkinList)
};

struct SkinDataSet {
    using Worn = decltype(SkinIdList::idList);

    void AddSkin(int id);
    bool IsHaveSkin(int id) const;
    void SetEqSkinIdxList(int weaponType, int type, int id) { GetEqSkinIdxList(weaponType).at(type) = id; }
    Worn& GetEqSkinIdxList(int weaponType) { return _skinEqDataSet._eqSkinList.at(weaponType).idList; }
    bool IsEq(int weaponType, int type, int id) { return GetEqSkinIdxList(weaponType).at(type) == id; }

    std::vector<int> _skinDataList;  // owned, in the order in which they came
    SkinEqDataSet _skinEqDataSet;

    FIELDS(_skinDataList, _skinEqDataSet)
};
}
