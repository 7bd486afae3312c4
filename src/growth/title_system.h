// Titles: what the master dungeon gives, and the hero wears.
#pragma once
#include "engine/time/task.h"

namespace Orvane {

class TitleSystem {
public:
    static Task<bool> TryAddTitle(int id);  // pays it and shows its reward dialog
};
}
