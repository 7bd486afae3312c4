#include "mate_stat_system.h"

#include "data/save/player_data_controller.h"
#include "top_grades.h"

namespace Orvane {

void MateStatSystem::UpdateValue() {
    float perMate =
        PlayerDataController::Instance()->GetRelicsDataSet().GetRelicStatData(RelicEffect::AttackPerByTopMates);
    value = {};
    value.attack_damage_per = perMate * 0.01f * static_cast<float>(CountTopMates());
    // TODO: add ORVGame's GetMateStats.
    StatSystem::UpdateValue();
}
}
