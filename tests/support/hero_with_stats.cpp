#include "hero_with_stats.h"

#include "data/save/equipment/equipment_inventory.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/growth/elite_data_set.h"
#include "data/save/growth/relics_data_set.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane {

void HeroWithStats::PlayWithRelics(const std::vector<std::pair<RelicEffect, float>>& effects,
                                   const std::function<void(GameSpec&)>& change) {
    ChangeTables([&](GameSpec& spec) {
        if (!effects.empty()) spec.spec_relics.clear();
        for (int id = 0; auto [effect, worth] : effects)
            spec.spec_relics.push_back(
                {.id = ++id, .stats_1 = static_cast<int>(effect), .n_value_1 = worth, .grade = 1});
        change(spec);
    });
    Play();
    for (size_t found = 0; found < effects.size(); ++found) player->GetRelicsDataSet().CreateRandomRelic();
    stats.UpdateRelicStatSystem();
}

std::shared_ptr<EquipmentItem> HeroWithStats::Wear(eEquipType type, int grade, int hand) {
    constexpr int anyClass = -1;
    auto* row = tables->GetEquipmentSpecDatas(static_cast<int>(type), grade, anyClass).front();
    auto piece = std::make_shared<EquipmentItem>(row->group, grade, 0);
    player->GetEquipmentInventory().Add(piece);
    piece->equipmentStat = {};
    player->GetEquipmentInventory().TryEquipItem(piece->uid, hand);
    return piece;
}

void HeroWithStats::Learn(MasteryNode node, int level) {
    player->GetEliteDataSet().GetEliteData(static_cast<int>(node))->lv = level;
    stats.OnUpdateEliteStats();
}
}
