// Merging cards: three that are just like a fourth are used up, and it rises by a step. Where a preset held one of
// them, it now holds the fourth.
#pragma once
#include "data/save/cards/monster_card.h"
#include "data/save/merging_rules.h"

namespace Orvane::CardUpgrade {

using MergingRules::MaterialCount;

// The first ones of the collection that are like it, worn ones last. None for a sample, or at the maximum.
MonsterCards FindMaterials(const MonsterCard& target);
bool Upgrade(MonsterCard& target);  // false: too few of them

// Merges among these cards as long as it can, and uses up none that the preset holds. Worn ones rise first. Gives those
// that have risen and are still there, once for each step.
MonsterCards AutoUpgrade(const MonsterCards& cards, int presetId);
bool CanAutoUpgrade(const MonsterCards& cards, int presetId);
}
