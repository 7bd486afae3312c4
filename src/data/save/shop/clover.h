// Five buffs that the player switches on for a while. A slot's experience grows while it runs.
#pragma once
#include <array>

#include "engine/base/fields.h"

namespace Orvane {

struct Clover {
    int GetLevel(int slot) const { return cloverLevelList.at(slot); }
    int GetExp(int slot) const { return cloverExpList.at(slot); }
    int GetBuffEndTimeSeconds(int slot) const { return cloverEndTimeSecondsList.at(slot); }
    void AddExp(int slot, int exp) { cloverExpList.at(slot) += exp; }
    void LevelUp(int slot) { ++cloverLevelList.at(slot); }
    void SetBuffEndTime(int slot, int totalSeconds) { cloverEndTimeSecondsList.at(slot) = totalSeconds; }
    void ResetTime(int slot) { SetBuffEndTime(slot, 0); }
    void ResetData(int slot) {
        cloverLevelList.at(slot) = 1;
        cloverExpList.at(slot) = cloverEndTimeSecondsList.at(slot) = 0;
    }

    std::array<int, 5> cloverLevelList{1, 1, 1, 1, 1}, cloverExpList{};
    std::array<int, 5> cloverEndTimeSecondsList{};  // that are left; 0: not running

    FIELDS(cloverLevelList, cloverExpList, cloverEndTimeSecondsList)
};
}
