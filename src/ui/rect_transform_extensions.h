// The insets of a node that is stretched over its parent: how far each edge lies inside its anchor.
#pragma once
#include "engine/scene/node.h"

namespace Orvane::RectTransformExtensions {

float GetLeft(Node& rect);
float GetRight(Node& rect);
float GetTop(Node& rect);
float GetBottom(Node& rect);

// The opposite edge stays where it is.
void SetLeft(Node& rect, float inset);
void SetRight(Node& rect, float inset);
void SetTop(Node& rect, float inset);
void SetBottom(Node& rect, float inset);
}
