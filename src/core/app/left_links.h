// Links that are opened while the game runs. Each starts the program once more, which finds the data folder in use and
// leaves its link there: for the game, or for the next start when that one is just closing.
#pragma once
#include <string>

namespace Orvane {

bool LeaveLink(const std::string& folder, const std::string& link);  // false: the disk refuses
std::string TakeLink(const std::string& folder);                     // the oldest; empty: there is none
}
