// CSV reader for the game's tables: the first line names the columns, every other line is a row.
// The columns are the FIELDS of the row type. Every mistake is told with its place, all of them in one go:
//   content/tables/spec_vip.csv:4, stat_value_1: "0,05" is not a number
#pragma once
#include <algorithm>
#include <charconv>
#include <string>
#include <vector>
#include "fields.h"

namespace Orvane::inline Engine {

using Mistakes = std::vector<std::string>;

struct CsvLine {
    int number;  // as an editor counts, also behind a cell that runs over several lines
    std::vector<std::string> cells;
};
std::vector<CsvLine> SplitCsv(const std::string& file, std::string_view text, Mistakes& mistakes);

// An empty cell is the member's default. Returns what was expected, or nothing when all is well.
template <class T> const char* ReadCell(std::string_view cell, T& value) {
    if (cell.empty()) return nullptr;
    if constexpr (std::is_arithmetic_v<T>) {
        auto [end, error] = std::from_chars(cell.data(), cell.data() + cell.size(), value);
        if (error == std::errc::result_out_of_range) return "too large for this column";
        if (error != std::errc{} || end != cell.data() + cell.size())
            return std::is_integral_v<T> ? "not a whole number" : "not a number";
    } else {
        value = std::string(cell);
    }
    return nullptr;
}

template <class Row> std::vector<Row> ReadTable(const std::string& file, std::string_view text, Mistakes& mistakes) {
    std::vector<Row> rows;
    auto lines = SplitCsv(file, text, mistakes);
    if (lines.empty()) {
        mistakes.push_back(file + ":1: the line with the columns' names is missing");
        return rows;
    }

    const auto& columns = lines[0].cells;
    std::vector<size_t> places;  // of each member, in the order of FIELDS
    auto unknown = columns;
    Row sample;
    FieldAccess::Walk<Row>(sample, [&](std::string_view name, auto&) {
        places.push_back(std::ranges::find(columns, name) - columns.begin());
        if (places.back() == columns.size())
            mistakes.push_back(file + ":1: column " + std::string(name) + " is missing");
        std::erase(unknown, name);
    });
    std::erase_if(unknown, [](const std::string& name) { return name.starts_with('#'); });  // notes for people
    for (const auto& name : unknown) mistakes.push_back(file + ":1: nothing reads a column \"" + name + "\"");
    if (!unknown.empty() || std::ranges::count(places, columns.size())) return rows;

    for (size_t i = 1; i < lines.size(); ++i) {
        const auto& [number, cells] = lines[i];
        std::string place = file + ":" + std::to_string(number);
        if (cells.size() != columns.size()) {
            mistakes.push_back(place + ": " + std::to_string(cells.size()) + " cells, but " +
                               std::to_string(columns.size()) + " columns");
            continue;
        }
        auto at = places.begin();
        FieldAccess::Walk<Row>(rows.emplace_back(), [&](std::string_view name, auto& member) {
            const auto& cell = cells[*at++];
            if (auto problem = ReadCell(cell, member))
                mistakes.push_back(place + ", " + std::string(name) + ": \"" + cell + "\" is " + problem);
        });
    }
    return rows;
}
}
