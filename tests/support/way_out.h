// The way back to the battle from wherever a player has got to: out of dialogs, dialogues and all else that covers it.
#pragma once
#include <string>

namespace Orvane {

constexpr double LongestWayOut = 60;  // seconds: enough for a dialogue, a flight and the rewards that wait behind them

// Tries what anybody would: the back key, the keys that close, a touch beside. Returns what still holds him after
// LongestWayOut, or nothing.
[[nodiscard]] std::string TryToGetOut();
}
