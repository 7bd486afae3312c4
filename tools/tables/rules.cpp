/*
 * Holds the small tests and lookups that the subjects share, and runs the subjects one after
 * another over the same content. CheckRules wraps the content in one Checks and hands it to each
 * subject in turn. The caller must have read the content without mistakes, since rows may be
 * missing otherwise.
 */
#include "rules.h"

#include "rewards/reward_data.h"
#include "stats/stat.h"

namespace Orvane {

bool IsStat(std::string_view key) { return Stat::IsStatValue(key); }

bool IsReward(std::string_view word) { return Utils::GetStringToItemType(word) != eItemType::None; }

bool IsNumber(std::string_view text) {
    float number;
    // ReadCell's result counts as true when the text does not fit, hence the negation; an empty
    // cell is refused before it is asked.
    return !text.empty() && !ReadCell(text, number);
}

bool IsWhole(std::string_view text) {
    int64_t number;
    return !text.empty() && !ReadCell(text, number);
}

bool IsDate(std::string_view text) {
    // Each d stands for one digit, and the other characters stand for themselves.
    constexpr std::string_view form = "dddd/dd/dd dd:dd:dd";
    return text.size() == form.size() && std::ranges::equal(text, form, [](char letter, char wanted) {
               return wanted == 'd' ? '0' <= letter && letter <= '9' : letter == wanted;
           });
}

int OptionOf(const Checks& check, std::string_view key) {
    // An absent option gives 0, just like one whose value is 0.
    int value = 0;
    for (const auto& option : check.spec.spec_option)
        if (option.option_id == key) value = option.option_value;
    return value;
}

bool IsPiece(const Checks& check, int series, int grade) {
    const auto& table = check.spec.spec_equipment;
    // With no equipment at all any piece passes, so that one empty table does not bring complaints
    // from others.
    return table.empty() || std::ranges::any_of(table, [=](const EquipmentSpecData& row) {
               return row.group == series && row.grade == grade;
           });
}

std::vector<std::string> Numbers(std::string_view name, int first, int last) {
    std::vector<std::string> names;
    for (int number = first; number <= last; ++number) names.push_back(fmt::format(fmt::runtime(name), number));
    return names;
}

void CheckRules(GameContent& content) {
    Checks check(content);
    check.Texts();
    CheckEquipment(check);
    CheckGrowth(check);
    CheckSkinsTitlesAndClover(check);
    CheckMonsterCards(check);
    CheckMates(check);
    CheckStages(check);
    CheckTutorial(check);
    CheckTasks(check);
    CheckShop(check);
    CheckVipAndSeasons(check);
    CheckSeasonEvent(check);
    CheckBiweeklyEvents(check);
    CheckOptions(check);
    CheckTexts(check);
}
}
