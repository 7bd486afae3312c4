// Merging mates: one takes in three of its kind and grade, rises by a grade, and stands wherever a preset held one of
// them. The merge dialog does one step with it, auto-upgrade all that can be done. The mates in the battle follow.
#pragma once
#include "data/save/mates/mate.h"
#include "data/save/merging_rules.h"

namespace Orvane::MateMerging {

using Mates = std::vector<std::shared_ptr<Mate>>;

using MergingRules::MaterialCount;
inline constexpr int AllAreas = 0;

// The owned mates of an area: those of the preset by their place in it, then the others by grade and kind.
Mates Sorted(int area, int presetId);

Mates Materials(const Mate& target);  // the oldest that it could take in, worn ones last; fewer where there are no more
bool TryMerge(Mate& target);          // false, and nothing changes, without enough of them

// Merges every four of a kind in the area, and uses up no mate of the preset. Gives those that have risen and are
// still there, once for each step.
Mates AutoUpgrade(int area, int presetId);
bool CanAutoUpgrade(const Mates& mates, int presetId);
}
