#include "elite_stat_system.h"

#include <cmath>

#include "data/save/growth/elite_data_set.h"
#include "data/save/growth/mastery_node.h"
#include "data/save/player_data_controller.h"

namespace Orvane {

void EliteStatSystem::UpdateValue() {
    const EliteDataSet& tree = PlayerDataController::Instance()->GetEliteDataSet();
    value = {};
    value.attack_damage_per = tree.GetValue(MasteryNode::AttackPer) * 0.01f;
    value.attack_speed = tree.GetValue(MasteryNode::AttackSpeed);
    value.critical_rate = tree.GetValue(MasteryNode::CriticalRate);
    value.critical_power = tree.GetValue(MasteryNode::CriticalPower);
    value.defense_per = tree.GetValue(MasteryNode::DefensePer) * 0.01f;
    value.hp_per = tree.GetValue(MasteryNode::HpPer) * 0.01f;
    value.ability_damage = std::trunc(tree.GetValue(MasteryNode::AbilityDamage));
    value.ability_cooltime_reduce = tree.GetValue(MasteryNode::AbilityCoolTimeReduce);
    StatSystem::UpdateValue();
}
}
