// Card synergies: monster cards that share a weapon or an area add an effect once there are enough of them in use.
#pragma once
#include <string_view>

namespace Orvane {

enum class eSynergy { sword = 1, bow, dagger, staff, area_2, area_3, area_4, area_5, area_6, area_7 };

// One synergy as it is counted for one preset.
struct Synergy {
    static int GetSynergyId(std::string_view key);  // -1 for a text that names none

    int Id = 0;
    int Count = 0;
    int LastCount = 0;  // before the latest count: screens celebrate a rise
};
}
