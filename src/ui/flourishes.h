// The small motions that all screens share. They run on the player's clock.
#pragma once
#include "engine/scene/component.h"
#include "engine/time/tween.h"

namespace Orvane {

// It takes this scale at once, and springs back to its own size: from 0 it appears, from above 1 it is stamped on.
Tween SpringFrom(Node& node, Vec2 scale, float seconds);
inline Tween SpringFrom(Node& node, float scale, float seconds) {
    return SpringFrom(node, Vec2{scale, scale}, seconds);
}

void PopCell(Component& cell);    // something has happened to what it holds
void Replay(Node& effect);        // from its beginning, also while it plays
void ToggleBubble(Node& bubble);  // its key opens it, and closes it again

// A material of a merge shrinks into what it feeds. PutBack makes its cell ready for the next one.
void FlyInto(Node& material, const Node& target, float seconds);
void PutBack(Node& material);
}
