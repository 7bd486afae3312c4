// What the game relies on between rows and tables. Who breaks a rule is told by the build.
// Each subject has its file in rules/; here stands what several of them need.
#pragma once
#include <algorithm>

#include "checks.h"

namespace Orvane {

void CheckEquipment(Checks& check);
void CheckGrowth(Checks& check);
void CheckSkinsTitlesAndClover(Checks& check);
void CheckMonsterCards(Checks& check);
void CheckMates(Checks& check);
void CheckStages(Checks& check);
void CheckTutorial(Checks& check);
void CheckTasks(Checks& check);
void CheckShop(Checks& check);
void CheckVipAndSeasons(Checks& check);
void CheckSeasonEvent(Checks& check);
void CheckBiweeklyEvents(Checks& check);
void CheckOptions(Checks& check);
void CheckTexts(Checks& check);

using Words = std::set<std::string_view>;

bool IsStat(std::string_view key);
bool IsReward(std::string_view word);
bool IsNumber(std::string_view text);
bool IsWhole(std::string_view text);

bool IsDate(std::string_view text);  // "2026/01/05 09:00:00": dates of one form can be compared as texts
constexpr auto dateForm = "is no date like 2026/01/05 00:00:00";

int OptionOf(const Checks& check, std::string_view key);

bool IsPiece(const Checks& check, int series, int grade);  // as missions and the tasks of an event name their reward
constexpr auto noPiece = "is no equipment of this grade";

// ("gem{}", 2, 4) are gem2, gem3 and gem4.
std::vector<std::string> Numbers(std::string_view name, int first, int last);

template <class Row, class Key>
std::map<Key, std::vector<const Row*>> GroupsOf(const std::vector<Row>& table, Key Row::* column) {
    std::map<Key, std::vector<const Row*>> groups;
    for (const auto& row : table) groups[row.*column].push_back(&row);
    return groups;
}
}
