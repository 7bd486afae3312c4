/*
 * Takes a side dungeon's refill interval from the option tables and shortens it by the player's
 * bonuses. The mastery bonus counts for whatever key is asked, a relic's only for the key beside
 * it in `reliefs`.
 */
#include "dungeon_time.h"

#include "data/save/growth/elite_data_set.h"
#include "data/save/growth/mastery_node.h"
#include "data/save/growth/relic_effect.h"
#include "data/save/growth/relics_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane {
namespace {
// Effects of relics that shorten it.
struct Relief {
    std::string_view key;
    RelicEffect effect;
};

constexpr Relief reliefs[] = {{"GOLD_DUNGEON_TOKEN_INTERVAL_SEC", RelicEffect::GoldDungeonEntryMinutes},
                              {"JEWEL_DUNGEON_TOKEN_INTERVAL_SEC", RelicEffect::JewelDungeonEntryMinutes},
                              {"EQUIPMENT_DUNGEON_TOKEN_INTERVAL_SEC", RelicEffect::EquipmentDungeonEntryMinutes},
                              {"SCROLL_DUNGEON_TOKEN_INTERVAL_SEC", RelicEffect::ScrollDungeonEntryMinutes}};
}

double Utils::GetDungeonTime(std::string_view key) {
    double seconds = SpecDataController::GetOptionValue(key);
    auto player = PlayerDataController::Instance();
    // Without a loaded player the plain interval counts.
    if (!player || !player->HasPlayerData()) return seconds;
    // Bonuses are in minutes, the interval in seconds. An interval of 600 less 12 minutes would be
    // -120, which ends as 0.
    seconds -= 60 * player->GetEliteDataSet().GetValue(MasteryNode::DungeonEntryMinutes);
    for (auto& relief : reliefs)
        if (relief.key == key) seconds -= 60 * player->GetRelicsDataSet().GetRelicStatData(relief.effect);
    return std::max(seconds, 0.);
}
}
