// The layout attributes of a prefab:
//
//   size="fill 84"  anchor="top right"  at="-8 -8"  flow="row"  gap="24"  padding="36 0 36 8"
#pragma once
#include <string_view>

namespace Orvane::inline Engine {

class Node;

// False: a placement has no such field.
bool PlaceNode(Node& node, std::string_view field, std::string_view text);
}
