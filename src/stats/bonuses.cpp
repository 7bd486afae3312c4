#include "bonuses.h"

#include "data/save/growth/elite_data_set.h"
#include "data/save/growth/relics_data_set.h"
#include "data/save/player_data_controller.h"

namespace Orvane {

float Relic(RelicEffect effect) {
    return PlayerDataController::Instance()->GetRelicsDataSet().GetRelicStatData(effect);
}

float Mastery(MasteryNode node) { return PlayerDataController::Instance()->GetEliteDataSet().GetValue(node); }
}
