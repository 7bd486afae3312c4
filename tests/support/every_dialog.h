// For whoever goes through all dialogs of the game.
#pragma once
#include <set>
#include <vector>

#include "engine/base/enum_names.h"
#include "ui/dialog_type.h"

namespace Orvane {

inline std::vector<DialogType> EveryDialog() {
    using enum DialogType;
    const std::set<DialogType> namesAlone{None, DialogMessage, DialogRelicGradeUp};

    std::vector<DialogType> dialogs;
    for (int number = 0; !NameOf(DialogType(number)).empty(); ++number)
        if (!namesAlone.contains(DialogType(number))) dialogs.push_back(DialogType(number));
    return dialogs;
}
}
