// The audit of a save: finds every balance, point and count in it that has fallen below zero or wrapped around.
// It walks the whole document, so a new member is looked at without being named here.
#pragma once
#include <map>
#include <string>

namespace Orvane {

struct PlayerData;

// By path, as "currency._gemObscuredULong".
std::map<std::string, std::string> ImpossibleNumbersOf(const PlayerData& save);
}
