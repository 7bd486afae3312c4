// The layout of the battle's buttons that the player has made: a place and a size for each, in the file store.
// A button goes by its place in the HUD's list.
#pragma once
#include "engine/scene/node.h"

namespace Orvane::ButtonLayout {

bool Apply(size_t button, Node& node);  // false: none is stored for it, and it stays as it is
void Store(size_t button, const Node& node);

// In a narrower window those beside the canvas move closer together. Without room they take their first places, and so
// do the others if one of them lies there now. True: all had room where they were.
bool KeepInWindow(const std::vector<Ref<Node>>& buttons);

void StoreAsDefault(size_t button, const Node& node);
void RestoreDefault(size_t button);
}
