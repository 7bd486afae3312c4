// The nickname's rules: how long it may be, and which the device refuses before the server is asked.
#pragma once
#include <string>

#include "engine/ui/text.h"

namespace Orvane::Nickname {

constexpr int MostLetters = 12;

int CountLetters(std::string_view name);
std::string Cut(std::string name);  // to its first MostLetters

const char* FindObjection(const std::string& name);  // the key of what the player is told; null: there is none

void Show(Text& label, const std::string& name);  // any player's; who has none yet is "Hero"
}
