// Community links, opened in the player's browser and counted.
#pragma once
#include <string>

namespace Orvane::Utils {

void OpenPage(const std::string& address);  // without one, a toast says that there is no such page
void GoDiscord();                           // where players meet
void GoFBHelp();                            // where they are helped; without a page, the controls are shown
}
