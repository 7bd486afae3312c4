#include "skin_stat_system.h"

#include "bonuses.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/growth/skin_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "role_stat_system.h"
#include "top_grades.h"

namespace Orvane {
namespace {
// 25 of "ability_25"; 0 for every other key.
int AbilityNumber(std::string_view key) {
    constexpr std::string_view prefix = "ability_";
    return key.starts_with(prefix) ? ToNumber(key.substr(prefix.size())) : 0;
}

int CountOwned(int setId) {
    int count = 0;
    for (int id : PlayerDataController::Instance()->GetSkinDataSet()._skinDataList)
        if (auto* row = SpecDataController::Instance()->GetSkinSpecData(id); row && row->set_id == setId) ++count;
    return count;
}
}

void SkinStatSystem::UpdateValue() {
    auto player = PlayerDataController::Instance();
    const auto& owned = player->GetSkinDataSet()._skinDataList;
    value = {};
    skinAbilityDic.clear();

    float perSkin = MainController::Instance()->GetRoleStatSystem().Value().skin_cnt_damage_per;
    value.attack_damage_per += perSkin * 0.01f * static_cast<float>(owned.size());

    for (int id : owned) {
        auto* row = SpecDataController::Instance()->GetSkinSpecData(id);
        if (!row) continue;
        Add(row->stat_key_1, row->stat_value_1);
        Add(row->stat_key_2, row->stat_value_2);
        if (row->stat_3_set_id == 0 || Stat::IsStatValue(row->stat_key_3))
            Add(row->stat_key_3, row->stat_value_3);
        else if (!skinAbilityDic.contains(AbilityNumber(row->stat_key_3)))
            AddSetBonuses(row->stat_3_set_id);
    }

    float perTopSkin = Relic(RelicEffect::AttackPerByTopSkins);
    value.attack_damage_per += perTopSkin * 0.01f * static_cast<float>(CountTopSkins());
    StatSystem::UpdateValue();
}

void SkinStatSystem::Add(std::string_view key, float amount) {
    if (int number = AbilityNumber(key))
        skinAbilityDic[number] += amount;
    else
        value.AddValueByKey(key, amount);
}

// The set's first row has the bonus for one piece, its second that for two, whichever pieces are owned.
void SkinStatSystem::AddSetBonuses(int setId) {
    for (int pieces = 1, owned = CountOwned(setId); pieces <= owned; ++pieces) {
        auto* row = SpecDataController::Instance()->GetSkinSpecData(setId, pieces);
        if (int number = row ? AbilityNumber(row->stat_key_3) : 0)
            skinAbilityDic.try_emplace(number, row->stat_value_3);
    }
}

SkinAbilityData SkinStatSystem::GetSkinAbilityData(int number) {
    const auto& abilities = MainController::Instance()->GetRoleStatSystem().skinStatSystem->skinAbilityDic;
    auto found = abilities.find(number);
    return found == abilities.end() ? SkinAbilityData{} : SkinAbilityData{._have = true, ._value = found->second};
}
}
