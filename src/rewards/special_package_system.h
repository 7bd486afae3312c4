// Special packages: offers for a limited time that come with what the player does.
#pragma once

namespace Orvane {

class SpecialPackageSystem {
public:
    void InitializeSystem();
};
}
