// The save as a text. Older forms are read too; what is no whole save is never taken for one.
#pragma once
#include "player_data.h"

namespace Orvane {

struct SaveText {
    std::shared_ptr<PlayerData> player;  // none when the text cannot be read
    JsonProblems problems;               // members that kept their default, by path
};
SaveText ReadSave(std::string_view text);
std::string WriteSave(const PlayerData& player);
}

// Compiled once: the save's JSON takes longer than everything else in a file.
extern template void Orvane::WriteJson(std::string&, const Orvane::PlayerData&);
extern template void Orvane::ReadJson(simdjson::dom::element, Orvane::PlayerData&, const JsonPath&, JsonProblems&);
