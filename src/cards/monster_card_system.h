// Stats from the monster cards in use, and how many cards of each preset count for each synergy.
#pragma once
#include <array>
#include <map>
#include <optional>

#include "data/save/cards/synergy.h"
#include "stats/stat_system.h"

namespace Orvane {

// What one level of an area synergy gives: the numbers of its row, read once because every blow asks for them.
struct CardAreaEffect {
    float val_4 = 0;  // a percentage; for area_7 levels of all abilities
    float val_5 = 0;  // a second value, where the effect has one
};

// The card points of the three kinds that a stretch of stages brings.
struct MonsterCardKeyReward {
    int _key1Cnt = 0, _key2Cnt = 0, _key3Cnt = 0;
    std::array<int, 3> GetKeys() const { return {_key1Cnt, _key2Cnt, _key3Cnt}; }
};

class MonsterCardSystem : public UnitStatSystem {
public:
    void InitializeSystem();  // once the tables are there
    void UpdateValue() override;
    Stat GetMonsterCardStatByPreset(int presetId) const;  // of the cards alone, without relics and synergies

    using SynergyDic = std::map<int, Synergy>;  // by id
    void UpdateSynergies(int presetId);
    const SynergyDic& GetSynergyDic(int presetId);                     // as it was last counted
    static const CardAreaEffect* GetIsCardArea(eSynergy synergyType);  // null with too few cards in use

    // For the stages after `from` up to `to`; none if there are no such. Without `paymentReward` they are only counted.
    static std::optional<MonsterCardKeyReward> OnUpdateNowBest(uint64_t from, uint64_t to, bool paymentReward);

private:
    static constexpr int areas = 6, levelsPerArea = 2;

    void UpdateRelicStats();
    void UpdateAreaSynergies();

    std::map<int, SynergyDic> cardPresetEquipInfos;  // by preset
    std::array<CardAreaEffect, areas * levelsPerArea> _areaEffects;
};
}
