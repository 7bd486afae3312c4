// Merging equipment: a piece takes in others of its kind and rises by a grade, or at the top grade by a star.
// The merge dialog does one step with it, auto-upgrade all that the low grades allow.
#pragma once
#include "data/save/equipment/equipment_inventory.h"

namespace Orvane::Merging {

using Piece = EquipmentInventory::Item;
using Pieces = std::vector<Piece>;

bool AreOfAKind(const EquipmentItem& one, const EquipmentItem& other);  // in one grade they can be merged
int NeededCount(const EquipmentItem& target);
int MaterialGrade(const EquipmentItem& target);
Pieces Candidates(const Piece& target);          // all that it could take in, the lowest levels first
Piece Preview(const EquipmentItem& target);      // what it would become, without its rolled stats
Piece FindBlocker(const EquipmentItem& target);  // the SSS piece that keeps an SS piece of its series from rising

// False, and nothing changes, unless these are just enough and all of them still candidates.
bool TryMerge(const Piece& target, const Pieces& materials);

// Merges every four of a kind from grade C to A; None stands for all classes. Gives the pieces that have risen and are
// still there, in the order of their first rise.
Pieces AutoUpgrade(EquipmentItem::eEquipType equipType, eWeaponClass weaponClass);
}
