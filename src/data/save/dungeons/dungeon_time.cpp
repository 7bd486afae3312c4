#include "dungeon_time.h"

#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane {
namespace {
// Effects of relics that shorten it, and the mastery that does so for all dungeons. They count minutes.
struct Relief {
    std::string_view key;
    int effect;
};

constexpr Relief reliefs[] = {{"GOLD_DUNGEON_TOKEN_INTERVAL_SEC", 86},
                              {"JEWEL_DUNGEON_TOKEN_INTERVAL_SEC", 87},
                              {"EQUIPMENT_DUNGEON_TOKEN_INTERVAL_SEC", 88},
                              {"SCROLL_DUNGEON_TOKEN_INTERVAL_SEC", 89}};
constexpr int mastery = 108;
}

double Utils::GetDungeonTime(std::string_view key) {
    double seconds = SpecDataController::GetOptionValue(key);
    auto player = PlayerDataController::Instance();
    if (!player || !player->HasPlayerData()) return seconds;
    seconds -= 60 * player->GetEliteDataSet().GetValue(mastery);
    for (auto& relief : reliefs)
        if (relief.key == key) seconds -= 60 * player->GetRelicsDataSet().GetRelicStatData(relief.effect);
    return seconds;
}
}
