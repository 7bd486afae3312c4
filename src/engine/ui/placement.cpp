#include "placement.h"

#include <charconv>
#include <stdexcept>

#include "engine/scene/node.h"

namespace Orvane::inline Engine {
namespace {
class Words {
public:
    explicit Words(std::string_view text) : _rest(text) {}

    std::string_view Next() {
        _rest.remove_prefix(std::min(_rest.find_first_not_of(' '), _rest.size()));
        auto word = _rest.substr(0, _rest.find(' '));
        _rest.remove_prefix(word.size());
        return word;
    }

    float Number(float otherwise = 0) {
        auto word = Next();
        if (word.empty()) return otherwise;
        if (word == "auto") return AutoSize;
        if (word == "fill") return FillSize;
        float number = 0;
        auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
        if (error != std::errc() || end != word.data() + word.size())
            throw std::runtime_error("'" + std::string(word) + "' is no number");
        return number;
    }

    Vec2 Pair() {  // one number stands for both
        float x = Number();
        return {x, Number(x)};
    }

private:
    std::string_view _rest;
};

// "top right", "left", "middle".
Vec2 Corner(std::string_view text) {
    Vec2 corner{.5f, .5f};
    Words words(text);
    for (auto word = words.Next(); !word.empty(); word = words.Next()) {
        if (word == "left" || word == "right")
            corner.x = word == "right";
        else if (word == "top" || word == "bottom")
            corner.y = word == "top";
        else if (word != "middle")
            throw std::runtime_error("'" + std::string(word) + "' is no side");
    }
    return corner;
}

bool Yes(std::string_view text) {
    if (text != "true" && text != "false") throw std::runtime_error("'" + std::string(text) + "' is not true or false");
    return text == "true";
}

Flow::Kind Kind(std::string_view text) {
    if (text == "row") return Flow::Row;
    if (text == "column") return Flow::Column;
    if (text == "grid") return Flow::Grid;
    throw std::runtime_error("'" + std::string(text) + "' is no row, column or grid");
}

using PlacementField = void (*)(Placement&, std::string_view, Words&);
const std::pair<std::string_view, PlacementField> placementFields[] = {
    {"size", [](Placement& place, std::string_view, Words& words) { place.size = words.Pair(); }},
    {"loose", [](Placement& place, std::string_view text, Words&) { place.loose = Yes(text); }},
    {"pivot", [](Placement& place, std::string_view text, Words&) { place.pivot = Corner(text); }},
    // The pivot too, so that "at" counts from edge to edge.
    {"anchor", [](Placement& place, std::string_view text,
                  Words&) { place.anchorMin = place.anchorMax = place.pivot = Corner(text); }},
    // "x", "y" or "x y": hangs on both edges of the parent, and its size is added to that.
    {"stretch",
     [](Placement& place, std::string_view text, Words&) {
         for (Axis axis : {Axis::X, Axis::Y})
             if (text.find(axis == Axis::X ? 'x' : 'y') != text.npos) {
                 place.anchorMin[axis] = 0;
                 place.anchorMax[axis] = 1;
                 if (place.size[axis] == AutoSize) place.size[axis] = 0;
             }
     }},
};
using FlowField = void (*)(Flow&, std::string_view, Words&);
const std::pair<std::string_view, FlowField> flowFields[] = {
    {"flow", [](Flow& flow, std::string_view text, Words&) { flow.kind = Kind(text); }},
    {"line", [](Flow& flow, std::string_view text, Words&) { flow.align = Corner(text); }},
    {"gap", [](Flow& flow, std::string_view, Words& words) { flow.gap = words.Pair(); }},
    {"cell", [](Flow& flow, std::string_view, Words& words) { flow.cell = words.Pair(); }},
    {"columns", [](Flow& flow, std::string_view, Words& words) { flow.columns = int(words.Number()); }},
    {"padding",
     [](Flow& flow, std::string_view, Words& words) {
         for (float Flow::* side : {&Flow::left, &Flow::top, &Flow::right, &Flow::bottom}) flow.*side = words.Number();
     }},
};
}

bool PlaceNode(Node& node, std::string_view field, std::string_view text) {
    Words words(text);
    for (auto& [name, set] : placementFields)
        if (name == field) {
            node.EditPlacement([&](Placement& place) { set(place, text, words); });
            return true;
        }
    for (auto& [name, set] : flowFields)
        if (name == field) {
            node.EditFlow([&](Flow& flow) { set(flow, text, words); });
            return true;
        }
    if (field == "at") {
        Vec2 at = words.Pair();
        node.HasBox() ? node.EditPlacement([&](Placement& place) { place.at = at; }) : node.SetPosition(at);
    } else if (field == "active") {
        node.SetActive(Yes(text));
    } else if (field == "rotation") {
        node.SetRotation(words.Number());
    } else if (field == "scale") {
        node.SetScale(words.Pair());
    } else if (field == "sorting") {  // layer and order
        int layer = int(words.Number());
        node.sorting = {layer, int(words.Number())};
    } else if (field == "tag") {
        node.tag = text;
    } else {
        return false;
    }
    return true;
}
}
