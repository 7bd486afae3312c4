// Card abilities: with enough monster cards of one weapon in use, the abilities of that weapon turn into stronger ones:
// their card twins. An ability's type is its id less 1; its twin has the type 16 higher.
#pragma once

namespace Orvane {

int ConverCardAbilityType(int abilityType);
bool GetIsCardAbility(int abilityType, bool convertCard);  // whether this twin is there; convertCard: the type's twin
inline bool HasCardTwin(int abilityType) { return GetIsCardAbility(abilityType, /*convertCard=*/true); }
bool HasCardsFor(int runeId);  // only a twin's rune needs any: those that bring the twin
bool IsHaveRune(int runeId);   // enabled, and not without its cards
}
