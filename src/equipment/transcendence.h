// Transcendence stats: the five lines of an SSS piece, which dice roll anew. One is open from the start, and each star
// opens another. A locked line stays, and makes the roll dearer.
#pragma once
#include <array>
#include <span>

#include "data/save/equipment/equipment_item.h"

namespace Orvane {

struct TranscendenceSpecData;

enum class eTranscendenceStatType { OPEN, STANDBY, OFF };  // a line with a stat, one without yet, one that is shut

namespace Transcendence {

// The stats that can be rolled, each with the option that holds its weight.
struct Kind {
    eStatType stat;
    std::string_view option;

    int Weight() const;
};
std::span<const Kind> Kinds();

using GradeWeights = std::array<int, GradedItem::MAX_GRADE>;  // tenths of a per cent, from C on
GradeWeights GetGradeWeights(int star);

eTranscendenceStatType GetTranscendenceState(const EquipmentItem& piece, int line);
bool WouldRoll(const EquipmentItem& piece, int line);  // it is open and not locked
int GetCost(const EquipmentItem& piece);               // dice
bool IsStatCaution(const EquipmentItem& piece);        // a roll would take a line of the best grade that it can have

enum class Outcome { Rolled, AllLocked, TooFewDice, NoSuchStat };
Outcome ChangeStat(EquipmentItem& piece);  // the dice are taken only when it is Rolled

float RoundToUnit(float value, float unit);                   // halves go to the even step
std::string StatText(std::string_view statKey, float value);  // "1,200", "2.5%"
std::string StatNameKey(std::string_view statKey);  // of the name beside that text: "Attack" also for "Attack %"
}
}
