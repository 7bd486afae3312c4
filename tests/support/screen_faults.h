// What a proofreader would find on a screen: raw text keys, thousands grouped as in another language, texts squeezed
// below 70 % or cut off, also by the side of a list, and widgets that stick out of their panel. Missing pictures are in
// the log.
#pragma once
#include <string>
#include <vector>

#include "engine/scene/node.h"

namespace Orvane {

std::vector<std::string> FaultsOf(Node& screen);  // of what is switched on in it, a line each
}
