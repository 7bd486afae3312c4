// How a rule says what it expects, and how a mistake is told: with its file and line, its column and what stands there.
//
//   check.Cells<&VipSpecData::stat_1>(spec.spec_vip, isStat, "is no stat");
//   →  content/tables/spec_vip.csv:4, stat_1: "attack_damge" is no stat
//
// While a table is still missing, nothing is expected of those who refer to it.
#pragma once
#include <fmt/core.h>

#include <map>
#include <set>

#include "game_content.h"

namespace Orvane {

class Checks {
public:
    explicit Checks(GameContent& content);
    const GameSpec& spec;

    // Somebody has to change this cell.
    template <class Row, class Cell> void Wrong(const Row& row, const Cell& cell, std::string_view problem) {
        _content.mistakes.push_back(Told(row, cell, problem));
    }
    // Something is still to be written: a row that code asks for, a text.
    void Missing(std::string what) { _content.gaps.push_back(std::move(what)); }

    // Each cell of these columns, one after the other.
    template <auto... columns, class Row>
    void Cells(const std::vector<Row>& table, auto isRight, std::string_view problem) {
        for (const auto& row : table) ((isRight(row.*columns) ? void() : Wrong(row, row.*columns, problem)), ...);
    }
    // Each row; its cell in this column is the one to look at.
    template <auto column, class Row> void Rows(const std::vector<Row>& table, auto isRight, std::string_view problem) {
        for (const auto& row : table)
            if (!isRight(row)) Wrong(row, row.*column, problem);
    }
    // Each row and the one before it.
    template <auto column, class Row>
    void Neighbours(const std::vector<Row>& table, auto isRight, std::string_view problem) {
        for (size_t i = 1; i < table.size(); ++i)
            if (!isRight(table[i - 1], table[i])) Wrong(table[i], table[i].*column, problem);
    }
    // Code asks for row n by its position, so it must have the id n.
    template <class Row> void Numbered(const std::vector<Row>& table) {
        for (size_t i = 0; i < table.size(); ++i)
            if (table[i].id != static_cast<decltype(table[i].id)>(i + 1))
                Wrong(table[i], table[i].id, fmt::format("must be {}, its place in the table", i + 1));
    }
    // No two rows are the same in these columns.
    template <auto column, auto... more, class Row> void Unique(const std::vector<Row>& table) {
        auto keyOf = [](const Row& row) { return std::tuple(row.*column, row.*more...); };
        std::map<decltype(keyOf(table[0])), const Row*> known;
        for (const auto& row : table) {
            auto [first, isNew] = known.emplace(keyOf(row), &row);
            if (!isNew) Wrong(row, row.*column, "is there already: " + _content.PlaceOf(*first->second));
        }
    }
    // All of these must be found in the column.
    template <auto column, class Row, class Wanted>
    void Has(const std::vector<Row>& table, std::string_view name, const Wanted& wanted) {
        if (table.empty()) return;
        std::string missing;
        for (const auto& one : wanted)
            if (std::ranges::none_of(table, [&](const Row& row) { return row.*column == one; }))
                missing += fmt::format(" {}", one);
        if (!missing.empty()) Missing(fmt::format("{}: code asks for rows that are missing:{}", name, missing));
    }

    // This row needs a text, which a screen shows with so many numbers or names in it.
    template <class Row, class Cell>
    void Text(const Row& row, const Cell& cell, const std::string& key, int values = 0) {
        if (!HasText(key, values)) Missing(Told(row, cell, "needs the text " + key));
    }
    bool HasText(const std::string& key, int values);
    // Texts have the same places for numbers in all languages, and stand once.
    void Texts();

private:
    template <class Row, class Cell> std::string Told(const Row& row, const Cell& cell, std::string_view problem) {
        std::string column;
        FieldAccess::Walk<Row>(row, [&](std::string_view name, const auto& member) {
            if (static_cast<const void*>(&member) == &cell) column = name;
        });
        return fmt::format("{}, {}: \"{}\" {}", _content.PlaceOf(row), column, cell, problem);
    }
    void CheckPlaces(const LocalizedTextControllerSpecData& text, int arguments);

    GameContent& _content;
    std::map<std::string_view, const LocalizedTextControllerSpecData*> _texts;
};

// What may stand in a cell.
inline auto Among(std::set<std::string_view> words) {
    return [words = std::move(words)](std::string_view word) { return words.contains(word); };
}
inline auto Between(double least, double most) {
    return [=](auto number) { return least <= number && number <= most; };
}
inline auto AtLeast(double least) {
    return [=](auto number) { return least <= number; };
}
// The row it names exists.
template <auto column, class Row> auto RowOf(const std::vector<Row>& table) {
    std::set<std::decay_t<decltype(table[0].*column)>> known;
    for (const auto& row : table) known.insert(row.*column);
    return [known = std::move(known)](const auto& key) { return known.empty() || known.contains(key); };
}
// The same, where the cell may be empty.
inline auto IfAny(auto isRight) {
    return [=](const auto& cell) { return cell == std::decay_t<decltype(cell)>() || isRight(cell); };
}

// "A_{1-3} B" are the names A_1, A_2, A_3 and B.
std::vector<std::string> Names(std::string_view text);

void CheckRules(GameContent& content);
}
