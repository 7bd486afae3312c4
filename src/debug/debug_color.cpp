#include "debug_color.h"

#include "engine/base/log.h"

namespace Orvane::DebugColor {
namespace {
void Log(std::string_view color, std::string_view message, const Node* context) {
    LogInfo("<color={}>{}</color>{}", color, message, context ? " (" + context->name + ")" : "");
}
}

void LogGreen(std::string_view message, const Node* context) { Log("green", message, context); }

void LogBlue(std::string_view message, const Node* context) { Log("blue", message, context); }

void LogPurple(std::string_view message, const Node* context) { Log("purple", message, context); }
}
