// The machine that the program runs on: its clipboard, and what it says about itself.
#pragma once
#include <string>

namespace Orvane::inline Engine {

bool CopyToClipboard(const std::string& text);  // false: there is none, as without a screen

std::string DeviceModel();
std::string OperatingSystem();  // with its version
}
