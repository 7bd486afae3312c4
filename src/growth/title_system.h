// Titles: what the master dungeon gives, and the hero wears. Each class of weapon has a series of them.
#pragma once
#include <memory>
#include <vector>

#include "core/weapon_class.h"
#include "engine/time/task.h"

namespace Orvane {

struct TitleData;

class TitleSystem {
public:
    using Title = std::shared_ptr<TitleData>;

    static bool IsAcquiredTitle(int id);
    static bool IsEquippedTitle(int id);
    static Title EquippedTitleData();  // or none
    static bool TryEquipTitle(const Title& data);
    static bool TryUnequipTitle(const Title& data);

    static Task<bool> TryAddTitle(int id, float pause = 0);  // pays it, and shows its reward dialog after the pause
    static void CheckPreviousTitle(int id);                  // pays the lower ones of its series that were skipped

    static std::vector<Title> GetTitleDatasByWeaponClass(eWeaponClass weaponClass);  // owned or not
};
}
