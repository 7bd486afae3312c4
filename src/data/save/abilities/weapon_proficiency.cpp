/*
 * Collects experience for one weapon class and turns its level into a bonus. AddExp adds the gain
 * of a kill, and once the needed amount is reached it raises the level, informs the listeners and
 * waits for the stat updates. The bonus is not stored but worked out from the level on each call,
 * so it cannot lag behind.
 */
#include "weapon_proficiency.h"

#include <algorithm>

#include "core/decimals.h"
#include "core/event_manager.h"
#include "core/texts.h"
#include "data/save/growth/growth_costs.h"
#include "data/save/growth/relic_effect.h"
#include "data/save/growth/relics_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/numbers.h"

namespace Orvane {
namespace {
constexpr int expPerKill = 10;
constexpr int levelsPerBonus = 5;

// The value is what every five levels add; the stat is the key of its localized name.
struct Bonus {
    eWeaponClass weaponClass;
    const char* stat;
    float value;
};

constexpr Bonus bonuses[] = {{eWeaponClass::Greatsword, "attack_damage", 8},
                             {eWeaponClass::Bow, "critical_rate", 0.5f},
                             {eWeaponClass::Dagger, "attack_speed", 1.5f},
                             {eWeaponClass::Staff, "critical_power", 2.5f}};
}

Task<> WeaponProficiency::AddExp() {
    int highest = SpecDataController::GetOptionValue("MAX_WEAPON_PROFICIENCY_LEVEL");
    // A limit of 0 or less means that there is none. A level above the limit is brought back to
    // it, and experience stays at 0 there.
    if (highest > 0 && level >= highest) {
        level = highest;
        exp = 0;
        co_return;
    }
    auto player = PlayerDataController::Instance();
    float gainPer = player->GetRelicsDataSet().GetRelicStatData(RelicEffect::ProficiencyGainPer);
    // The relic's value is a percentage: 20 turns the 10 of a kill into 12.
    exp += ToWhole<int>((1 + gainPer * 0.01f) * expPerKill);
    if (exp < GetNeedExp()) co_return;
    ++level;
    // What goes beyond the need is not carried over: with 20 of 25, a gain of 10 gives one level
    // and 0 experience.
    exp = 0;
    OnChangeWeaponProficiency.Raise();
    OrvaneGameEventManager::SendEvent(TriggerEvent::WeaponProficiencyLevelUp, weaponClass, level);
    // Level and experience are final by now, so listeners work with the new values. The title
    // stats follow only once the proficiency stats are done.
    co_await player->OnUpdateProficiencyStats.Raise();
    co_await player->OnUpdateTitleStats.Raise();
}

int WeaponProficiency::GetNeedExp() const { return Utils::GetWeaponNeedExp(level, weaponClass); }

// Both sides are cast, as whole numbers would give 0 until the level is full.
float WeaponProficiency::Proportion() const { return static_cast<float>(exp) / static_cast<float>(GetNeedExp()); }

float WeaponProficiency::GetStatValue() const {
    auto bonus = std::ranges::find(bonuses, weaponClass, &Bonus::weaponClass);
    // The whole-number division makes steps: a bow at level 14 gives 2 times 0.5, so 1, and below
    // level 5 the result is 0.
    return bonus == std::end(bonuses) ? 0 : bonus->value * static_cast<float>(level / levelsPerBonus);
}

std::string WeaponProficiency::GetWeaponProficiencyBonus(eWeaponClass weaponClass, int level) {
    auto bonus = std::ranges::find(bonuses, weaponClass, &Bonus::weaponClass);
    if (bonus == std::end(bonuses)) return "undefined weapon type";
    if (level < levelsPerBonus) return "";
    // A temporary record applies the same formula to a level that the hero need not have: a dagger
    // at level 10 gives 3%.
    return fmt::format("{} {}%", ToLocalizedString(bonus->stat),
                       Utils::LocalDecimals(WeaponProficiency(weaponClass, level).GetStatValue()));
}
}
