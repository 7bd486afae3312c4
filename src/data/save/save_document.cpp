#include "save_document.h"

#include <algorithm>

template void Orvane::WriteJson(std::string&, const Orvane::PlayerData&);
template void Orvane::ReadJson(simdjson::dom::element, Orvane::PlayerData&, const JsonPath&, JsonProblems&);

namespace Orvane {
namespace {
// Without these a player would begin anew and write that over everything reached so far.
constexpr std::string_view essentials[] = {"obscuredlevel", "_stageObscured", "_bestStageObscured", "currency"};

bool IsEssential(std::string_view path) {
    return std::ranges::any_of(essentials, [&](auto name) { return path.substr(0, path.find('.')) == name; });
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
    for (auto name : essentials)
        if (simdjson::dom::element found; json[name].get(found) || found.is_null()) save.problems.emplace_back(name);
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
