/*
 * Decides from the monster cards in use whether an ability is replaced by its card twin, and
 * whether a rune counts. Nothing is stored here: the synergy count is asked for each time, so the
 * answer changes with the cards.
 */
#include "card_abilities.h"

#include "ability_counts.h"
#include "core/main_controller.h"
#include "data/save/cards/synergy.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane {
namespace {
constexpr int plainRunes = 64;  // the others belong to card twins
constexpr eSynergy synergies[] = {eSynergy::sword, eSynergy::bow, eSynergy::dagger, eSynergy::staff};
}

// Type 3 becomes 19. Types outside 0 to 15 come back unchanged, so converting twice does no harm.
int ConverCardAbilityType(int abilityType) {
    return abilityType >= 0 && abilityType < AbilityCount ? abilityType + AbilityCount : abilityType;
}

bool GetIsCardAbility(int abilityType, bool convertCard) {
    int twinOf = (convertCard ? ConverCardAbilityType(abilityType) : abilityType) - AbilityCount;
    if (twinOf < 0 || twinOf >= AbilityCount) return false;
    // Each further ability of a class needs two more: type 6 is the third one of the bow, so it
    // needs a count of 6.
    int needed = (twinOf % AbilitiesOfOneClass + 1) * 2;
    return MainController::Instance()->GetMonsterCardSynergyCount(synergies[twinOf / AbilitiesOfOneClass]) >= needed;
}

bool HasCardsFor(int runeId) {
    return runeId <= plainRunes || HasCardTwin(SpecDataController::Instance()->GetRuneSpecdata(runeId)->ability_id - 1);
}

bool IsHaveRune(int runeId) { return PlayerDataController::Instance()->IsRuneEnabled(runeId) && HasCardsFor(runeId); }
}
