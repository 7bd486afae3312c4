// The names of the regions from which mates and their boxes come.
#pragma once
#include <string>

namespace Orvane {

std::string RegionNameKey(int region);  // 0: anywhere
}
