#include "mate_stat_system.h"

#include "bonuses.h"
#include "stage/orv_game.h"
#include "top_grades.h"

namespace Orvane {

void MateStatSystem::UpdateValue() {
    float perMate = Relic(RelicEffect::AttackPerByTopMates);
    value = {};
    value.attack_damage_per = perMate * 0.01f * static_cast<float>(CountTopMates());
    if (auto game = ORVGame::Instance()) value = value + game->GetMateStats();
    StatSystem::UpdateValue();
}
}
