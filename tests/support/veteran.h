// The save of somebody who has played for a year: far on, with large numbers and much of everything.
#pragma once

namespace Orvane {

// Turns the player of the running game into that one, and saves. The next start is the veteran's.
void BecomeVeteran();
}
