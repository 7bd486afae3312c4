// Coloured log lines, for a developer who looks for his own among many. A context is named behind the message.
#pragma once
#include <string_view>

#include "engine/scene/node.h"

namespace Orvane::DebugColor {

void LogGreen(std::string_view message, const Node* context = nullptr);
void LogBlue(std::string_view message, const Node* context = nullptr);
void LogPurple(std::string_view message, const Node* context = nullptr);
}
