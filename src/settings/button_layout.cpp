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
constexpr float canvas = Screen::Canvas.w / 2;  // its edge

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

// How far it reaches beyond the canvas.
float TakenBeside(const Ref<Node>& button) {
    Rect area = AreaOnScreen(*button);
    return std::max(-area.x, area.Right()) - canvas;
}

void MoveCloser(const std::vector<Ref<Node>>& buttons, float share) {
    for (const auto& button : buttons) {
        Vec2 place = button->WorldPosition();
        float beside = std::abs(place.x) - canvas;
        if (beside > 0) button->SetWorldPosition({std::copysign(canvas + beside * share, place.x), place.y});
    }
}

void SendHome(const std::vector<Ref<Node>>& buttons, float room) {
    std::vector<Rect> staying;
    for (const auto& button : buttons)
        if (TakenBeside(button) <= room) staying.push_back(AreaOnScreen(*button));

    bool isOneInTheWay = false;
    for (size_t i = 0; i < buttons.size(); ++i) {
        if (TakenBeside(buttons[i]) <= room) continue;
        Put(base, i, *buttons[i]);
        isOneInTheWay |= std::ranges::any_of(staying, std::bind_front(&Rect::Meets, AreaOnScreen(*buttons[i])));
    }
    if (isOneInTheWay)
        for (size_t i = 0; i < buttons.size(); ++i) Put(base, i, *buttons[i]);
}
}

bool Apply(size_t button, Node& node) { return Put(saved, button, node); }

bool KeepInWindow(const std::vector<Ref<Node>>& buttons) {
    constexpr float overhang = 40;    // may be hidden, of one that has been enlarged at the edge
    constexpr float tightest = .85f;  // any closer, and they would lie on each other
    float room = Utils::WindowOnCanvas().w / 2 - canvas;
    float taken = TakenBeside(*std::ranges::max_element(buttons, {}, TakenBeside));
    if (taken <= room + overhang) return true;

    bool hasRoom = room >= taken * tightest;
    hasRoom ? MoveCloser(buttons, room / taken) : SendHome(buttons, room + overhang);
    return false;
}

void Store(size_t button, const Node& node) { Write(saved, button, node); }

void StoreAsDefault(size_t button, const Node& node) { Write(base, button, node); }

void RestoreDefault(size_t button) {
    for (const char* what : {"X", "Y", "scale"})
        FileStore().SetText(KeyOf(saved, what, button), FileStore().GetText(KeyOf(base, what, button)));
}
}
