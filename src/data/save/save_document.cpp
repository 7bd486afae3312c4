#include "save_document.h"

#include <algorithm>

template void Orvane::WriteJson(std::string&, const Orvane::PlayerData&);
template void Orvane::ReadJson(simdjson::dom::element, Orvane::PlayerData&, const JsonPath&, JsonProblems&);

namespace Orvane {
namespace {
// Without these a player would begin anew and write that over everything reached so far.
constexpr std::string_view essentials[] = {"obscuredlevel", "_stageObscured", "_bestStageObscured", "currency"};

// Every save has these, older ones too: where one is missing or null, the text is damaged.
constexpr std::string_view expected[] = {"obscuredlevel",
                                         "_stageObscured",
                                         "_bestStageObscured",
                                         "currency._goldObscuredULong",
                                         "currency._gemObscuredULong",
                                         "equipmentInventory.itemList",
                                         "abilityDataSet.activeAbilityList"};

bool IsEssential(std::string_view path) {
    return std::ranges::any_of(essentials, [&](auto name) { return path.substr(0, path.find('.')) == name; });
}

bool Has(simdjson::dom::element json, std::string_view path) {
    std::string pointer = "/" + std::string(path);
    std::ranges::replace(pointer, '.', '/');
    simdjson::dom::element found;
    return !json.at_pointer(pointer).get(found) && !found.is_null();
}
}

SaveText ReadSave(std::string_view text) {
    SaveText save;
    simdjson::dom::parser parser;
    simdjson::dom::element json;
    if (parser.parse(text.data(), text.size()).get(json) || !json.is_object()) {
        save.problems = {"no JSON"};
        return save;
    }
    auto player = std::make_shared<PlayerData>();
    ReadJson(json, *player, JsonPath{}, save.problems);
    for (auto path : expected)
        if (!Has(json, path)) save.problems.emplace_back(path);
    if (std::ranges::none_of(save.problems, IsEssential)) save.player = std::move(player);
    return save;
}

std::string WriteSave(const PlayerData& player) {
    std::string text;
    text.reserve(1 << 20);  // growing takes longer than writing, and what stays unused costs nothing
    WriteJson(text, player);
    return text;
}
}
