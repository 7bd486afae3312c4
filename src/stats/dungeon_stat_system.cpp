#include "dungeon_stat_system.h"

#include "data/save/dungeons/dungeon_records.h"
#include "dungeons/screens/relics_panel.h"
#include "stage/orv_game.h"

namespace Orvane {

void DungeonStatSystem::UpdateValue() {
    value = {};
    bool isFavoured = true;
    auto* hero = ORVGame::Hero();
    if (hero && ORVGame::StageType() == eStageType::Relics) {
        const EnhanceDungeonData& floor = *ORVGame::Instance()->_selectEnhanceData;
        auto carried = static_cast<int>(hero->_weaponType);
        isFavoured = carried == floor.weapon1 || carried == floor.weapon2;
        if (isFavoured)
            for (int buff : {floor.buff1, floor.buff2, floor.buff3}) OnBuff(buff);
    }
    if (auto panel = RelicsPanel::Instance()) panel->ShowEnhanceLock(!isFavoured);
    StatSystem::UpdateValue();
}

void DungeonStatSystem::OnBuff(int buffIdx) {
    static constexpr Stat buffs[] = {
        {.ability_cooltime_reduce = 30}, {.attack_damage_per = 0.5f},
        {.critical_rate = 50},           {.critical_power = 100},
        {.attack_speed = 100},           {.ability_damage = 100},
        {.defense_per = 0.5f},           {.defense = 50},
        {.hp_recover_rate = 100},        {.hp = 3000},
    };
    if (buffIdx >= 0 && buffIdx < std::ssize(buffs)) value = value + buffs[buffIdx];
}
}
