// The countdowns of the mate boxes that are being purified: it keeps their red dots and their reminders up to date.
#pragma once

namespace Orvane {

class CountDownSystem {
public:
    void UpdateSystem();  // every second, and after whatever moves the end of a countdown
};
}
