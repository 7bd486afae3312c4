// Special packages: offers for a limited time that come with what the player does.
#pragma once

namespace Orvane {

enum class SpecialPackageType;

class SpecialPackageSystem {
public:
    void InitializeSystem();
    bool IsActiveSpecialPack(SpecialPackageType type) const;
    void OpenSpecialPackage(SpecialPackageType type);
};
}
