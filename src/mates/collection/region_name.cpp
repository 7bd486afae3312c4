#include "region_name.h"

#include <fmt/core.h>

namespace Orvane {

// No mate comes from the first land: region 1 is the second.
std::string RegionNameKey(int region) { return fmt::format("bg_title_{}", region ? region + 1 : 0); }
}
