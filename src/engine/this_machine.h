// The machine that the program runs on: its clipboard, and what it says about itself.
#pragma once
#include <string>

namespace Orvane::inline Engine {

bool CopyToClipboard(const std::string& text);  // false: there is none, as without a screen

// A window of its own, which waits for the player. Nothing happens where there is no display.
void ShowMessage(const std::string& title, const std::string& text);

std::string DeviceModel();
std::string OperatingSystem();  // with its version
}
