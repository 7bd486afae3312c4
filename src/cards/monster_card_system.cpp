#include "monster_card_system.h"

#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "stage/game_controller.h"
#include "stats/bonuses.h"
#include "stats/role_stat_system.h"
#include "stats/top_grades.h"

namespace Orvane {
namespace {
using enum eSynergy;

constexpr std::pair<eSynergy, int Stat::*> areaBonuses[] = {
    {area_2, &Stat::bonus_synergy_area_2}, {area_3, &Stat::bonus_synergy_area_3}, {area_4, &Stat::bonus_synergy_area_4},
    {area_5, &Stat::bonus_synergy_area_5}, {area_6, &Stat::bonus_synergy_area_6}, {area_7, &Stat::bonus_synergy_area_7},
};

// The third stat of a leader card counts only in a leader slot.
Stat StatOf(const MonsterCard& card, int presetId) {
    const MonsterCardSpecData& row = *card.Spec();
    Stat stat;
    stat.AddValueByKey(row.stat_key_1, row.stat_value_1);
    stat.AddValueByKey(row.stat_key_2, row.stat_value_2);
    if (card.IsLeaderCard() && !card.IsEquippedInLeaderCardSlot(presetId)) return stat;

    bool isFactor = row.stat_key_3.starts_with("training_");
    stat.AddValueByKey(row.stat_key_3, isFactor ? row.stat_value_3 - 1 : row.stat_value_3);
    return stat;
}
}

void MonsterCardSystem::InitializeSystem() {
    _options = MonsterCardOptions::Read(*SpecDataController::Instance());

    auto& effects = MainController::Instance()->GetRoleStatSystem().cardAreaEffects;
    for (size_t area = 0; area < effects.size(); ++area)
        for (size_t level = 0; level < effects[area].size(); ++level) {
            auto [first, second] = _options.SynergyInfoDic.at(int(area_2) + int(area)).at(level).values;
            effects[area][level] = {first, second};
        }
}

MonsterCardSystem& MonsterCardSystem::Get() {
    return static_cast<MonsterCardSystem&>(*MainController::Instance()->GetRoleStatSystem().monsterCardSystem);
}

void MonsterCardSystem::UpdateValue() {
    auto player = PlayerDataController::Instance();
    value = ValueOf(player->GetSelectedMonsterCardPresetId(), player->GetSelectedMatePresetId());
    StatSystem::UpdateValue();

    MainController::Instance()->GetRoleStatSystem().OnUpdateReinforceStats();
    if (auto controls = GameController::Instance()) controls->RefreshAbility();  // card twins may have come or gone
}

Stat MonsterCardSystem::GetMonsterCardStatByPreset(int presetId) const {
    Stat sum;
    for (auto& card : PlayerDataController::Instance()->GetEquippedMonsterCardDatas(presetId))
        sum = sum + StatOf(*card, presetId);
    return sum;
}

Stat MonsterCardSystem::ValueOf(int presetId, int matePresetId) {
    Stat sum = GetMonsterCardStatByPreset(presetId);
    float perCard = Relic(RelicEffect::AttackPerByTopCards);
    sum.attack_damage_per += perCard * 0.01f * static_cast<float>(CountTopCards(presetId));

    UpdateSynergies(presetId);
    for (auto [area, count] :
         {std::pair{area_4, CountTopMates(matePresetId)}, {area_5, CountTopEquipment()}, {area_6, CountTopSkins()}})
        if (auto* effect = RoleStatSystem::GetIsCardArea(area, presetId))
            sum.attack_damage_per += effect->val_4 * 0.01f * static_cast<float>(count);
    return sum;
}

void MonsterCardSystem::UpdateSynergies(int presetId) {
    bool isFirstCount = !cardPresetEquipInfos.contains(presetId);
    SynergyDic& synergies = cardPresetEquipInfos[presetId];
    for (auto& [id, synergy] : synergies) synergy.LastCount = std::exchange(synergy.Count, 0);
    auto add = [&](int id, int count) { synergies.try_emplace(id, Synergy{id}).first->second.Count += count; };

    for (auto& card : PlayerDataController::Instance()->GetEquippedMonsterCardDatas(presetId))
        for (const Synergy& synergy : card->Synergies()) add(synergy.Id, 1);

    Stat stat = GetMonsterCardStatByPreset(presetId);
    for (auto [area, bonus] : areaBonuses) add(static_cast<int>(area), stat.*bonus);

    if (isFirstCount)
        for (auto& [id, synergy] : synergies) synergy.LastCount = synergy.Count;
}

const MonsterCardSystem::SynergyDic& MonsterCardSystem::GetSynergyDic(int presetId) {
    if (!cardPresetEquipInfos.contains(presetId)) UpdateSynergies(presetId);
    return cardPresetEquipInfos.at(presetId);
}
}
