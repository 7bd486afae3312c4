// Refill time of the side dungeons' free entries.
#pragma once
#include <string_view>

namespace Orvane::Utils {

// Seconds until a side dungeon has one more entry. The key is the option of its interval.
double GetDungeonTime(std::string_view key);
}
