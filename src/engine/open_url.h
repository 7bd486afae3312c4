// Shows an address in the player's browser. Without a desktop it is only logged.
#pragma once
#include <string>

namespace Orvane::inline Engine {
void OpenUrl(const std::string& address);
}
