#include "ability_growth.h"

#include "analytics/button_log.h"
#include "data/save/abilities/ability_data_set.h"
#include "data/save/abilities/card_abilities.h"
#include "data/save/player.h"
#include "data/tables/spec_data_controller.h"
#include "ui/slot_rune.h"

namespace Orvane::AbilityGrowth {
namespace {
constexpr int HighestWithoutCards = 50;
constexpr int CheapRuneSlots = 4, DearRuneSlotPrice = 1000;

void Report(const std::string& deed) { GameEventDataContainer::LogButtonInteractionDetail(deed, "role", "ability"); }
}

Obstacle FindObstacle(const Ability& ability) {
    if (ability.level == 0) return Obstacle::Locked;
    if (ability.level >= HighestWithoutCards && !HasCardTwin(ability.id - 1)) return Obstacle::NeedsCards;
    if (ability.IsMaxLevel()) return Obstacle::MaxLevel;

    bool canPay = Player().CurrencyIsEnough(CurrencyType::ABILITY_STONE, ability.GetLevelUpCost());
    return canPay ? Obstacle::None : Obstacle::TooFewStones;
}

bool TryLevelUp(Ability& ability) {
    if (FindObstacle(ability) != Obstacle::None) return false;

    Player().SubCurrency(CurrencyType::ABILITY_STONE, ability.GetLevelUpCost(), "ability_level_up");
    ability.TryLevelUpAbility();
    Player().AppendSave();
    Report("ability_level_up");
    return true;
}

int RuneSlotPrice(const Ability& ability) {
    return ability.runeSlotCapacity < CheapRuneSlots ? SlotRune::Price : DearRuneSlotPrice;
}

bool TryBuyRuneSlot(Ability& ability, Rune& rune) {
    if (rune.locked || rune.enabled || ability.runeSlotCapacity >= Ability::MAX_RUNE_SLOT_COUNT) return false;
    if (!Player().SubCurrency(CurrencyType::GEM, RuneSlotPrice(ability), "buy_rune_slot", "buy_rune_slot",
                              "SlotRune_buy"))
        return false;

    ++ability.runeSlotCapacity;
    ability.TryEquipRune(rune);
    Player().AppendSave();
    Report("ability_unlock_rune");
    return true;
}

uint64_t UsedStones() {
    uint64_t used = 0;
    for (const auto& ability : Player().GetAbilityDataSet().activeAbilityList) used += ability->GetUsedAbilityPoint();
    return used;
}

int ResetPrice() { return SpecDataController::GetOptionValue("NEED_JEWEL_FOR_RESET_ABILITY"); }

bool TryReset() {
    constexpr const char* reason = "reset_ability_point";
    uint64_t refund = UsedStones();
    if (refund == 0 || !Player().SubCurrency(CurrencyType::GEM, ResetPrice(), reason, reason, reason)) return false;

    for (const auto& ability : Player().GetAbilityDataSet().activeAbilityList) ability->Reset();
    Player().AddAbilityStone(refund, "ability_reset");
    Player().AppendSave();
    return true;
}
}
