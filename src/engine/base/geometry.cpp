#include "geometry.h"

#include <fmt/core.h>

#include <charconv>
#include <utility>

namespace Orvane::inline Engine {

std::optional<Color> ParseColor(std::string_view text) {
    static constexpr std::pair<std::string_view, uint32_t> names[]{
        {"white", 0xFFFFFF}, {"black", 0x000000},  {"red", 0xFF0000},    {"green", 0x008000},  {"blue", 0x0000FF},
        {"cyan", 0x00FFFF},  {"yellow", 0xFFFF00}, {"orange", 0xFFA500}, {"purple", 0x800080}, {"grey", 0x808080}};
    if (text.size() > 1 && text.front() == '"' && text.back() == '"') text = text.substr(1, text.size() - 2);
    for (auto& [name, rgb] : names)
        if (text == name) return Color::Hex(rgb);
    if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return {};
    uint32_t value = 0;
    auto end = text.data() + text.size();
    if (std::from_chars(text.data() + 1, end, value, 16).ptr != end) return {};
    return text.size() == 7 ? Color::Hex(value) : Color::Hex(value >> 8, float(value & 255) / 255);
}

std::string ToText(Color color) {
    auto byte = [](float part) { return int(std::clamp(part, 0.f, 1.f) * 255 + .5f); };
    auto text = fmt::format("#{:02x}{:02x}{:02x}", byte(color.r), byte(color.g), byte(color.b));
    return byte(color.a) == 255 ? text : text + fmt::format("{:02x}", byte(color.a));
}
}
