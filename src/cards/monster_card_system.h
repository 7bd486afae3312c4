// The card system: stats from the monster cards in use and the counts of their synergies, and the rules of summons,
// slots, mileage and card points (monster_card_rules.cpp). Merging stands in card_upgrade.h.
#pragma once
#include <array>
#include <map>
#include <optional>

#include "card_filter.h"
#include "data/save/cards/synergy.h"
#include "monster_card_options.h"
#include "stats/stat_system.h"

namespace Orvane {

// The card points of the three kinds that a stretch of stages brings.
struct MonsterCardKeyReward {
    int _key1Cnt = 0, _key2Cnt = 0, _key3Cnt = 0;
    std::array<int, 3> GetKeys() const { return {_key1Cnt, _key2Cnt, _key3Cnt}; }
};

class MonsterCardSystem : public UnitStatSystem {
public:
    void InitializeSystem();  // once the tables are there
    static MonsterCardSystem& Get();
    static const MonsterCardOptions& Options() { return Get()._options; }

    void UpdateValue() override;
    Stat GetMonsterCardStatByPreset(int presetId) const;  // of the cards alone, without relics and synergies
    Stat ValueOf(int presetId, int matePresetId);         // with all of that, beside those mates

    using SynergyDic = std::map<int, Synergy>;  // by id
    void UpdateSynergies(int presetId);
    const SynergyDic& GetSynergyDic(int presetId);  // as it was last counted

    // Draws cards of the pack with that id, which are paid for. They are in the save when the call returns.
    static RewardDatas SummonMonsterCard(int summonType, int count);
    static int GetSummonCount(int summonType);  // of the summon buttons 0, 1 and 2
    static int GetRandomMonsterCardType(int grade);

    // Slots count from 1.
    static void CheckMonsterCardSlots();  // locks those that the best stage has not reached
    static bool IsLeaderCardSlot(int slotIndex);
    static bool CanPurchaseSlot(int slotIndex);  // it is locked, and the one before it is not
    static bool PurchaseSlot(int slotIndex);     // false: too few gems

    // Mileage
    static int GetMaxLevel();
    static int GetMileageTarget();     // for the next reward
    static RewardData ClaimMileage();  // of a full gauge: pays, and gives what was paid

    // For the stages after `from` up to `to`; none if there are no such. Without `paymentReward` they are only counted,
    // and bring just as many when they are paid.
    static std::optional<MonsterCardKeyReward> OnUpdateNowBest(uint64_t from, uint64_t to, bool paymentReward);
    static uint64_t GetRelicBonus(CurrencyType type);  // a draw, for one stage's card points

    CardFilter inventoryFilter;  // of every inventory, until the game ends

private:
    MonsterCardOptions _options;
    std::map<int, SynergyDic> cardPresetEquipInfos;                        // by preset
    std::map<std::pair<uint64_t, CurrencyType>, uint64_t> _unpaidBonuses;  // of relics, by stage and kind of card point
};
}
