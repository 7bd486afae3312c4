// Owned costumes, and which of them the hero wears with each class of weapon.
#pragma once
#include <vector>

#include "engine/base/fields.h"

namespace Orvane {

struct SkinIdList {
    std::vector<int> idList;  // by the skin's type; 0: nothing

    FIELDS(idList)
};

struct SkinEqDataSet {
    std::vector<SkinIdList> _eqSkinList;  // by eWeaponClass

    FIELDS(_eqSkinList)
};

struct SkinDataSet {
    std::vector<int> _skinDataList;  // owned, in the order in which they came
    SkinEqDataSet _skinEqDataSet;

    FIELDS(_skinDataList, _skinEqDataSet)
};
}
