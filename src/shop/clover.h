// Five buffs that the player switches on for a while. A slot's experience grows while it runs.
#pragma once
#include <vector>

#include "engine/base/fields.h"

namespace Orvane {

struct Clover {
    std::vector<int> cloverLevelList, cloverExpList;
    std::vector<int> cloverEndTimeSecondsList;  // that are left

    FIELDS(cloverLevelList, cloverExpList, cloverEndTimeSecondsList)
};
}
