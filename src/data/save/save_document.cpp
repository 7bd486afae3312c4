#include "save_document.h"

#include <algorithm>

#include "backend/game_configuration.h"
#include "player_data.h"
#include "save_state.h"

template void Orvane::WriteJson(std::string&, const Orvane::PlayerData&);
template void Orvane::ReadJson(simdjson::dom::element, Orvane::PlayerData&, const JsonPath&, JsonProblems&);

namespace Orvane {
namespace {
// Without all of them nothing that matters is left, and without one of them it is only a rest.
constexpr std::string_view essentials[] = {"obscuredlevel", "_stageObscured", "_bestStageObscured", "currency"};

// Every save has these, older ones too: where one is missing or null, the text is damaged.
constexpr std::string_view expected[] = {"obscuredlevel",
                                         "_stageObscured",
                                         "_bestStageObscured",
                                         "currency._goldObscuredULong",
                                         "currency._gemObscuredULong",
                                         "equipmentInventory.itemList",
                                         "abilityDataSet.activeAbilityList"};

bool IsBelow(std::string_view path, std::string_view member) { return path.substr(0, path.find('.')) == member; }

size_t CountReadEssentials(const JsonProblems& problems) {
    return std::ranges::count_if(essentials, [&](std::string_view member) {
        return std::ranges::none_of(problems, [&](const auto& path) { return IsBelow(path, member); });
    });
}

bool Has(simdjson::dom::element json, std::string_view path) {
    std::string pointer = "/" + std::string(path);
    std::ranges::replace(pointer, '.', '/');
    simdjson::dom::element found;
    return !json.at_pointer(pointer).get(found) && !found.is_null();
}

// Damage leaves a name as long as it was, but one that nobody knows. Where a member is missing and no such name stands,
// the save is only older than the member.
void FindLostMembers(simdjson::dom::object json, const PlayerData& player, JsonProblems& problems) {
    std::vector<std::string_view> unknown;
    for (auto [name, value] : json) unknown.push_back(name);
    FieldAccess::Walk<PlayerData>(player, [&](std::string_view name, const auto&) { std::erase(unknown, name); });

    FieldAccess::Walk<PlayerData>(player, [&](std::string_view name, const auto&) {
        bool isMissing = json[name].error();
        if (isMissing && std::ranges::count(unknown, name.size(), &std::string_view::size)) problems.emplace_back(name);
    });
}

// This build writes no record and no list as null.
void FindEmptyRecords(simdjson::dom::object json, const PlayerData& player, JsonProblems& problems) {
    if (player.lastVersion != AppSettings::buildNumber) return;

    FieldAccess::Walk<PlayerData>(player, [&]<class Member>(std::string_view name, const Member&) {
        constexpr bool isNeverNull =
            std::is_class_v<Member> && !std::is_same_v<Member, NullableText> && !MayBeAbsent<Member>;
        simdjson::dom::element found;
        if (isNeverNull && !json[name].get(found) && found.is_null()) problems.emplace_back(name);
    });
}

constexpr std::string_view jsonSigns = "{}[],: \t\r\n";

// Where the text, the plain value or the sign ends that begins there.
size_t FindEnd(std::string_view json, size_t at) {
    if (jsonSigns.find(json[at]) != jsonSigns.npos) return at + 1;
    if (json[at] != '"') return std::min(json.find_first_of(jsonSigns, at), json.size());

    size_t end = at + 1;
    while (end < json.size() && json[end] != '"') end += json[end] == '\\' ? 2 : 1;
    return std::min(end + 1, json.size());
}

// The parser refuses a whole text for one value that is damaged, or a number beyond 64 bits. This is the text with a
// question mark in their places, which fits no number.
std::string WithoutBadValues(std::string_view json) {
    simdjson::dom::parser parser;
    std::string result;
    for (size_t at = 0, end; at < json.size(); at = end) {
        end = FindEnd(json, at);
        std::string_view part = json.substr(at, end - at);
        bool isSign = jsonSigns.find(part[0]) != jsonSigns.npos;
        result += isSign || !parser.parse(part.data(), part.size()).error() ? part : R"("?")";
    }
    return result;
}
}

SaveText ReadSave(std::string_view text) {
    SaveText save;
    simdjson::dom::parser parser;
    simdjson::dom::element json;
    if (parser.parse(text.data(), text.size()).get(json)) {
        save.problems = {"no JSON"};
        if (parser.parse(WithoutBadValues(text)).get(json)) return save;
    }
    if (!json.is_object()) {
        save.problems = {"no JSON"};
        return save;
    }

    auto player = std::make_shared<PlayerData>();
    ReadJson(json, *player, JsonPath{}, save.problems);
    for (auto path : expected)
        if (!Has(json, path)) save.problems.emplace_back(path);
    FindLostMembers(json, *player, save.problems);
    FindEmptyRecords(json, *player, save.problems);

    if (CountReadEssentials(save.problems) > 0) save.player = std::move(player);
    return save;
}

SaveState StateOf(const SaveText& save) {
    using enum SaveState;
    if (!save.player) return Unreadable;
    if (save.problems.empty()) return Whole;
    return CountReadEssentials(save.problems) == std::size(essentials) ? Damaged : Rest;
}

std::string WriteSave(const PlayerData& player) {
    std::string text;
    text.reserve(1 << 20);  // growing takes longer than writing, and what stays unused costs nothing
    WriteJson(text, player);
    return text;
}
}
