// Stands in for the player of a run that nobody watches, as far as the tutorial needs one: he skips what can be
// skipped, does the opening's dash, and turns every page unread.
#pragma once
#include "engine/time/event.h"

namespace Orvane {

class Skipper {
public:
    Skipper();  // acts at the end of each frame, for as long as he lives

private:
    Subscription _frameEnd;
};
}
