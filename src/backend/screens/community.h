// Community links, opened in the player's browser and counted.
#pragma once

namespace Orvane::Utils {

void GoDiscord();  // where players meet
void GoFBHelp();   // where they are helped
}
