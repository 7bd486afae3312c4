// A task of the day, of the week or for good, and how far the player has come with it.
#pragma once
#include "engine/base/fields.h"

namespace Orvane {

enum class eTaskGroup { None, Daily, Weekly, Permanent, SeasonTask };

struct PlayerTask {
    int id = 0;            // row of the table
    int currentValue = 0;  // may go beyond the target
    int completed = 0;     // 1 once its reward is taken

    FIELDS(id, currentValue, completed)
};
}
