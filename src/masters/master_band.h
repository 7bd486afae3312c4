// The level band of the master dungeon: its floors fall into three, and each has its own sequences and options.
#pragma once
#include <cstdint>
#include <string_view>

namespace Orvane::Utils {
int GetMasterBand();                            // of the floor that was chosen: 1 to 3
int GetMasterOption(std::string_view stem);     // the option "<stem>_LEVEL_<band>"
int64_t PercentOf(int64_t whole, int percent);  // cut to a whole number; the health of a master times 100 may not fit
}
