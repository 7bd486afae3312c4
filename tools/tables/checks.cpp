/*
 * Checks that game texts exist and that their numbered places fit the values given to them. The
 * constructor indexes the localizing table by key; HasText looks keys up there and has CheckPlaces
 * judge the English text, while Texts holds the other columns to English. Names works apart from
 * this and expands shorthand lists.
 */
#include "checks.h"

namespace Orvane {
namespace {
// The numbers of the places "{0}", "{1:0.##}" in a text.
std::set<int> PlacesIn(std::string_view text) {
    // Being a set, it lets a translation reorder or repeat places and still compare equal.
    std::set<int> places;
    for (size_t at = text.find('{'); at != text.npos; at = text.find('{', at + 1)) {
        int number = 0;
        auto [end, error] = std::from_chars(text.data() + at + 1, text.data() + text.size(), number);
        if (error == std::errc() && end != text.data() + text.size() && (*end == '}' || *end == ':'))
            places.insert(number);
    }
    return places;
}
}

std::vector<std::string> Names(std::string_view text) {
    std::vector<std::string> names;
    for (size_t at = text.find_first_not_of(" \n"); at != text.npos; at = text.find_first_not_of(" \n", at)) {
        auto name = text.substr(at, text.find_first_of(" \n", at) - at);
        at += name.size();
        auto open = name.find('{'), close = name.find('}');
        if (open == name.npos) {
            names.emplace_back(name);
            continue;
        }
        // "A_{1-3}" reads 1, stops at the dash and reads 3 behind it; a falling range adds no
        // names.
        int first = 0, last = 0;
        auto dash = std::from_chars(name.data() + open + 1, name.data() + close, first).ptr;
        std::from_chars(dash + 1, name.data() + close, last);
        for (int number = first; number <= last; ++number)
            names.push_back(fmt::format("{}{}{}", name.substr(0, open), number, name.substr(close + 1)));
    }
    return names;
}

// The index points into the table, so its rows must not move while this object lives. Of equal
// keys the first is kept.
Checks::Checks(GameContent& content) : spec(content.spec), _content(content) {
    for (const auto& text : spec.spec_localizing) _texts.emplace(text.key, &text);
}

void Checks::CheckPlaces(const LocalizedTextControllerSpecData& text, int arguments) {
    auto places = PlacesIn(text.en);
    // With 2 values, {0} and {1} pass and {2} is told; values that the text leaves unused are
    // accepted.
    if (!places.empty() && *places.rbegin() >= arguments)
        Wrong(text, text.en, fmt::format("has {{{}}}, but only {} values are given", *places.rbegin(), arguments));
}

bool Checks::HasText(const std::string& key, int values) {
    auto text = _texts.find(key);
    if (text != _texts.end()) CheckPlaces(*text->second, values);
    // An empty table accepts whatever key is asked for.
    return text != _texts.end() || _texts.empty();
}

void Checks::Texts() {
    Unique<&LocalizedTextControllerSpecData::key>(spec.spec_localizing);
    for (const auto& row : spec.spec_localizing) {
        if (row.key.empty()) Wrong(row, row.key, "a text needs a key");
        if (row.en.empty()) Wrong(row, row.en, "English may not be empty: the key would be shown");
        auto places = PlacesIn(row.en);
        FieldAccess::Walk<LocalizedTextControllerSpecData>(row, [&](std::string_view column, const std::string& text) {
            if (column != "key" && PlacesIn(text) != places) Wrong(row, text, "has other places for values than en");
        });
    }
}
}
