#include "special_package_system.h"

namespace Orvane {

void SpecialPackageSystem::InitializeSystem() {
    // TODO: sort the save's offers into running and expired ones, and listen for new ones.
}

bool SpecialPackageSystem::IsActiveSpecialPack(SpecialPackageType) const {
    // TODO: true while an offer of this type runs.
    return false;
}

void SpecialPackageSystem::OpenSpecialPackage(SpecialPackageType) {
    // TODO: open the dialog of the offer that runs.
}
}
