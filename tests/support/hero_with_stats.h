// The fixture for what makes the hero stronger: short ways to give him things.
#pragma once
#include "data/save/equipment/equipment_item.h"
#include "data/save/growth/mastery_node.h"
#include "data/save/growth/relic_effect.h"
#include "running_game.h"
#include "stats/role_stat_system.h"

namespace Orvane {

class HeroWithStats : public RunningGame {
protected:
    using eEquipType = EquipmentItem::eEquipType;

    // A new player whose relics have exactly these effects. Their rows take the place of the real ones.
    void PlayWithRelics(
        const std::vector<std::pair<RelicEffect, float>>& effects,
        const std::function<void(GameSpec&)>& change = [](GameSpec&) {});
    std::shared_ptr<EquipmentItem> Wear(eEquipType type, int grade, int hand = 0);  // a piece without stats
    void Learn(MasteryNode node, int level);

    RoleStatSystem& stats = main->GetRoleStatSystem();
};
}
