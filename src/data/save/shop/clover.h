// The clover: five buffs that the player switches on for a while. A slot's experience grows while it runs.
#pragma once
#include <array>

#include "engine/base/fields.h"

namespace Orvane {

enum class CloverSlot;

struct Clover {
    int GetLevel(CloverSlot slot) const { return cloverLevelList.at(Place(slot)); }
    int GetExp(CloverSlot slot) const { return cloverExpList.at(Place(slot)); }
    int GetBuffEndTimeSeconds(CloverSlot slot) const { return cloverEndTimeSecondsList.at(Place(slot)); }
    void AddExp(CloverSlot slot, int exp) { cloverExpList.at(Place(slot)) += exp; }
    void LevelUp(CloverSlot slot) { ++cloverLevelList.at(Place(slot)); }
    void SetBuffEndTime(CloverSlot slot, int totalSeconds) { cloverEndTimeSecondsList.at(Place(slot)) = totalSeconds; }
    void ResetTime(CloverSlot slot) { SetBuffEndTime(slot, 0); }
    void ResetData(CloverSlot slot) {
        cloverLevelList.at(Place(slot)) = 1;
        cloverExpList.at(Place(slot)) = 0;
        ResetTime(slot);
    }

    std::array<int, 5> cloverLevelList{1, 1, 1, 1, 1}, cloverExpList{};
    std::array<int, 5> cloverEndTimeSecondsList{};  // that are left; 0: not running

private:
    static size_t Place(CloverSlot slot) { return static_cast<size_t>(slot); }

    FIELDS(cloverLevelList, cloverExpList, cloverEndTimeSecondsList)
};
}
