#include "special_package_system.h"

namespace Orvane {

void SpecialPackageSystem::InitializeSystem() {
    // TODO: sort the save's offers into running and expired ones, and listen for new ones.
}
}
