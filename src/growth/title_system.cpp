#include "title_system.h"

namespace Orvane {

Task<bool> TitleSystem::TryAddTitle(int) {
    // TODO: add the title to the save, and show it.
    co_return false;
}
}
