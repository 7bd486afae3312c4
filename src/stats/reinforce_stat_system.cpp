#include "reinforce_stat_system.h"

#include "battle/fight.h"
#include "data/save/growth/reinforce_data_set.h"
#include "data/save/player_data_controller.h"
#include "role_stat_system.h"

namespace Orvane {
namespace {
int64_t Trained(const ReinforceData& training, float bonus) {
    if (bonus == 0) return static_cast<int64_t>(training.Value());
    return ToWhole<int64_t>(static_cast<float>(training.Value()) * (1 + bonus));
}
}

void ReinforceStatSystem::UpdateValue() {
    value = {};
    if (Fight::StageType() != eStageType::Master) {
        const ReinforceDataSet& training = PlayerDataController::Instance()->GetReinforceDataSet();
        const Stat& hero = HeroStat();
        value.attack_damage = Trained(training.attack_damage, hero.training_damage_per);
        value.hp = Trained(training.hp, hero.training_hp_per);
        value.hp_recover_rate = static_cast<float>(Trained(training.hp_recover_rate, hero.training_hp_spd_per));
        value.ability_damage = static_cast<float>(training.ability_damage.Value());
        value.defense = static_cast<int64_t>(training.defense.Value());
    }
    StatSystem::UpdateValue();
}
}
