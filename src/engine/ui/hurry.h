// A hurried player clicks twice at what he means to press once.
#pragma once

namespace Orvane::inline Engine {

class Node;

constexpr float HurrySeconds = .4f;  // within which the second click comes

// For a sheet that lies over other keys, and has a Group: when it goes, it still takes the second click, unseen.
void ShowSheet(Node& sheet);
void HideSheet(Node& sheet);
}
