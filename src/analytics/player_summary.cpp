#include "player_summary.h"

#include <fmt/core.h>

#include "data/save/grade_counts.h"
#include "data/save/player_data.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane {
namespace {
const char* const gradeNames[] = {"", "C", "B", "A", "S", "SS", "SSS"};

// Four abilities belong to each class of weapon, and are unlocked one after the other.
std::string UnlockedAbilities(const PlayerDataController& player) {
    std::string text;
    for (int first = 1; first <= 16; first += 4)
        for (int id = first; id < first + 4; ++id) {
            auto ability = player.GetAbility(id);
            if (!ability || !ability->level) break;
            text += fmt::format("({}:{})", ability->Name(), ability->level);
        }
    return text;
}

std::string WornWeapons(const EquipmentInventory& inventory) {
    std::string text;
    for (int hand : {0, 1}) {
        auto weapon = inventory.GetEquipment(EquipmentItem::eEquipType::Weapon, hand);
        text += fmt::format("（weapon{}的level:{}，星级：{}）", hand + 1, weapon ? std::to_string(weapon->level) : "",
                            weapon ? std::to_string(weapon->grade) : "");
    }
    return text;
}
}

EventParameters SummarizeProgress(const PlayerDataController& player) {
    using enum CurrencyType;
    return {
        {"dungeon_Level", fmt::format("Gold:{};Diamond:{};Equipment:{};EquipmentScroll:{}",
                                      player.GetClearDiff(SideDungeon::Gold), player.GetClearDiff(SideDungeon::Jewel),
                                      player.GetClearDiff(SideDungeon::Equipment), player.GetEnhanceStage() + 1)},
        {"reinforce_stone", player.GetCurrency(REINFORCE_STONE)},
        {"current_ability_Point", player.GetCurrency(ABILITY_STONE)},
        {"current_ability_unlock_set", UnlockedAbilities(player)},
        {"equipment_stone", player.GetCurrency(EQUIPMENT_STONE)},
        {"current_monster_card_key", fmt::format("(Key1:{}),(Key2:{}),(Key3:{}))", player.GetCurrency(CARD_POINT_1),
                                                 player.GetCurrency(CARD_POINT_2), player.GetCurrency(CARD_POINT_3))}};
}

EventParameters SummarizeBelongings(const PlayerDataController& player) {
    const PlayerData& save = player.GetPlayerData();
    constexpr int lowestSkinGrade = 3;
    std::vector<int> wornSkins;
    for (const auto& look : save.skinDataSet._skinEqDataSet._eqSkinList)
        wornSkins.insert(wornSkins.end(), look.idList.begin(), look.idList.end());
    auto gradeOf = [](const auto& one) { return one->grade; };
    auto gradeOfSkin = [](int id) {
        auto* row = SpecDataController::Instance()->GetSkinSpecDataById(id);
        return row ? row->grad : 0;
    };
    return {{"current_attach_weapon", WornWeapons(save.equipmentInventory)},
            {"current_total_weapon", save.equipmentInventory.Get_Current_Total_Weapon()},
            {"current_attach_equipment", save.equipmentInventory.Get_Current_Attach_Equipment()},
            {"current_total_equipment", save.equipmentInventory.Get_Current_Total_Equipment()},
            {"current_attach_mate", CountGrades(player.GetCurrentEquippedMateDatas(), gradeOf)},
            {"current_total_mate", CountGrades(save.mateDataSet.mateList, gradeOf)},
            {"current_attach_monster_card", CountGrades(player.GetCurrentEquippedMonsterCardDatas(), gradeOf)},
            {"current_total_monster_card", CountGrades(save.monsterCardDataSet.monsterCardList, gradeOf)},
            {"current_attach_skin", CountGrades(wornSkins, gradeOfSkin, lowestSkinGrade)},
            {"current_total_skin", CountGrades(save.skinDataSet._skinDataList, gradeOfSkin, lowestSkinGrade)}};
}

std::string HighestEquipmentQuality(const PlayerDataController& player) {
    return gradeNames[std::clamp(player.GetEquipmentInventory().GetHighestEquipmentQuality(), 1, 6)];
}
}
