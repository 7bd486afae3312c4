// The save as a text. Older forms are read too; what is no whole save is never taken for one.
#pragma once
#include <memory>

#include "engine/base/json.h"

namespace Orvane {

struct PlayerData;

struct SaveText {
    std::shared_ptr<PlayerData> player;  // none when the text cannot be read
    JsonProblems problems;               // members that kept their default, by path
};
SaveText ReadSave(std::string_view text);
std::string WriteSave(const PlayerData& player);
}
