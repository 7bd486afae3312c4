#include "button_layout.h"

#include <fmt/format.h>

#include <charconv>
#include <cmath>

#include "engine/stores/data_folder.h"
#include "engine/ui/canvas.h"
#include "field/follower_controller.h"

namespace Orvane::ButtonLayout {
namespace {
constexpr const char* saved = "BUTTON_SETTING";
constexpr const char* base = "BASE_BUTTON_SETTING";

std::string KeyOf(const char* layout, const char* what, size_t button) {
    return fmt::format("{}_{}_{}", layout, what, button);
}

std::optional<float> Read(const char* layout, const char* what, size_t button) {
    std::string text = FileStore().GetText(KeyOf(layout, what, button));
    std::ranges::replace(text, ',', '.');  // as some locales have written it

    float value = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    bool isNumber = error == std::errc() && end == text.data() + text.size() && std::isfinite(value);
    return isNumber ? std::optional(value) : std::nullopt;
}

void Write(const char* layout, size_t button, const Node& node) {
    Vec2 place = node.WorldPosition();
    for (auto [what, value] : {std::pair{"X", place.x}, {"Y", place.y}, {"scale", node.Scale().x}})
        FileStore().SetText(KeyOf(layout, what, button), fmt::format("{}", value));
}

bool Put(const char* layout, size_t button, Node& node) {
    auto x = Read(layout, "X", button);
    auto y = Read(layout, "Y", button);
    if (!x || !y) return false;

    node.SetWorldPosition({*x, *y});
    if (auto scale = Read(layout, "scale", button)) node.SetScale(*scale);
    return true;
}

bool DoAnyMeet(const std::vector<Ref<Node>>& buttons) {
    return std::ranges::any_of(buttons, [&](const auto& one) {
        return std::ranges::any_of(buttons, [&](const auto& other) {
            return &one != &other && AreaOnScreen(*one).Meets(AreaOnScreen(*other));
        });
    });
}
}

bool Apply(size_t button, Node& node) { return Put(saved, button, node); }

bool KeepInWindow(const std::vector<Ref<Node>>& buttons) {
    constexpr float overhang = 40;    // may be hidden, of one that has been enlarged at the edge
    constexpr float tightest = .85f;  // any closer, and they would lie on each other
    constexpr float canvas = Screen::Canvas.w / 2;
    float room = Utils::WindowOnCanvas().w / 2 - canvas;
    auto taken = [](const Ref<Node>& button) {  // beside the canvas
        Rect area = AreaOnScreen(*button);
        return std::max(-area.x, area.Right()) - canvas;
    };
    float most = taken(*std::ranges::max_element(buttons, {}, taken));
    if (most <= room + overhang) return true;

    bool isTooNarrow = room < most * tightest;
    for (size_t i = 0; i < buttons.size(); ++i) {
        Vec2 place = buttons[i]->WorldPosition();
        float beside = std::abs(place.x) - canvas;
        if (isTooNarrow && taken(buttons[i]) > room + overhang)
            Put(base, i, *buttons[i]);
        else if (!isTooNarrow && beside > 0)
            buttons[i]->SetWorldPosition({std::copysign(canvas + beside * room / most, place.x), place.y});
    }
    if (isTooNarrow && DoAnyMeet(buttons))
        for (size_t i = 0; i < buttons.size(); ++i) Put(base, i, *buttons[i]);
    return false;
}

void Store(size_t button, const Node& node) { Write(saved, button, node); }

void StoreAsDefault(size_t button, const Node& node) { Write(base, button, node); }

void RestoreDefault(size_t button) {
    for (const char* what : {"X", "Y", "scale"})
        FileStore().SetText(KeyOf(saved, what, button), FileStore().GetText(KeyOf(base, what, button)));
}
}
