// For effects that have several looks, each a child of its own.
#pragma once
#include "engine/scene/node.h"

namespace Orvane {

// Counted from 0. A number that no look has shows none.
inline void ShowOnly(const std::vector<Ref<Node>>& looks, int shown) {
    for (size_t i = 0; i < looks.size(); ++i) looks[i]->SetActive(int(i) == shown);
}
}
