// The countdowns of the mate boxes that are being purified.
#pragma once

namespace Orvane {

class CountDownSystem {
public:
    void UpdateSystem();  // every second
};
}
