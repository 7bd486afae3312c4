#include "screen_faults.h"

#include <fmt/format.h>

#include <algorithm>
#include <regex>

#include "core/texts.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphics.h"
#include "engine/ui/group.h"
#include "engine/ui/scroll_area.h"

namespace Orvane {
namespace {
constexpr float LeastSize = .7f;
constexpr float Slack = 2;  // canvas units

bool LooksLikeAKey(const std::string& text) {
    auto fits = [](unsigned char letter) { return std::isalnum(letter) || letter == '_'; };
    return text.find('_') != text.npos && std::ranges::all_of(text, fits);
}

Vec2 Measure(const Text& text, float width) {
    TextLayout layout(Graphics::Get().glyphs);
    layout.SetStyle(text.Style());
    layout.SetText(text.Shown());
    return layout.Measure(width);
}

bool FitsAtLeastSize(const Text& text) {
    Vec2 room = text.GetNode().Area().Size() / (text.Style().squeezes ? LeastSize : 1);
    Vec2 needed = Measure(text, room.x);
    return text.Style().wraps ? needed.y <= room.y + Slack : needed.x <= room.x + Slack;
}

// Half of a list's last entry may lie outside, but a text whose middle is seen is seen whole.
bool IsCut(const Text& text, const Rect& window) {
    Rect area = AreaOnScreen(text.GetNode());
    float written = std::min(Measure(text, area.w).x, area.w);
    float left = area.x + (area.w - written) * text.Style().align.x, right = left + written;
    float middle = (left + right) / 2;
    return middle > window.x && middle < window.Right() && (left < window.x - Slack || right > window.Right() + Slack);
}

bool IsPanel(const Node& node) {
    auto isFace = [](const Node* part) { return part->Find<Image>() && part->Find<Image>()->picture == "panel"; };
    return isFace(&node) || (!node.Children().empty() && isFace(node.Children().front()));
}

// Then it may stand anywhere, also in the middle of a text.
bool IsScrolledSideways(const Node& node) {
    auto* list = node.Find<ScrollArea>();
    return list && list->sideways && list->Offset() > 0;
}

bool Clips(const Node& node) { return node.Find<ScrollArea>() || (node.Find<Group>() && node.Find<Group>()->clips); }

// A comma between thousands where a point or a blank belongs, or the other way round. In a share it stands before
// decimals, where the wrong one is known by their number, or by a lone zero.
bool HasForeignNumber(const std::string& text) {
    static const std::regex tags("<[^>]*>"), commas(R"([0-9],[0-9]{3}(?![0-9]*%)|(\b0\.[0-9]+|\.[0-9]{1,2})%)"),
        points(R"([0-9]\.[0-9]{3}(?![0-9]*%)|(\b0,[0-9]+|,[0-9]{1,2})%)");
    bool groupsByComma = Utils::GetThousandCommaText(1000) == "1,000";
    return std::regex_search(std::regex_replace(text, tags, ""), groupsByComma ? points : commas);
}

struct Proofreader {
    std::vector<std::string> faults;

    // `bounds`: none where things may lie outside, in a scroll view or hung on a panel's rim.
    // `window`: beyond it nothing is drawn.
    void Read(Node& node, const std::string& above, std::optional<Rect> bounds, Rect window) {
        auto* group = node.Find<Group>();
        if (!node.IsSwitchedOn() || (group && group->alpha == 0)) return;

        std::string path = above + "/" + node.name;
        if (node.HasBox() && node.GetBox().Placed().loose) bounds.reset();

        auto* text = node.Find<Text>();
        bool hasWords = text && !text->Shown().empty();
        if (hasWords) ReadText(*text, path, bounds.has_value());
        if (hasWords && IsCut(*text, window)) faults.push_back(path + " is cut off at the side");
        if (bounds && (hasWords || node.Find<Button>()) && !bounds->Holds(AreaOnScreen(node)))
            faults.push_back(path + " sticks out of its panel");

        if (IsPanel(node)) {
            Rect panel = AreaOnScreen(node);
            bounds = Rect::Around(panel.Centre(), panel.Size() + Vec2{Slack, Slack} * 2);
            if (!Rect::Around({}, Screen::Canvas.Size()).Holds(panel)) faults.push_back(path + " leaves the screen");
        }
        if (Clips(node)) {
            bounds.reset();
            window = IsScrolledSideways(node) ? Rect::Around({}, {1e6, 1e6}) : AreaOnScreen(node);
        }
        for (Node* child : node.Children()) Read(*child, path, bounds, window);
    }

    void ReadText(const Text& text, const std::string& path, bool isBounded) {
        const std::string& shown = text.Shown();
        if (shown == text.GetKey() || LooksLikeAKey(shown) || shown.find("{0}") != shown.npos)
            faults.push_back(fmt::format("{} shows the raw text \"{}\"", path, shown));
        else if (HasForeignNumber(shown))
            faults.push_back(fmt::format("{} writes the number of \"{}\" as another language does", path, shown));
        else if ((text.Style().squeezes || isBounded) && !FitsAtLeastSize(text))
            faults.push_back(fmt::format("{} has no room for \"{}\"", path, shown));
    }
};
}

std::vector<std::string> FaultsOf(Node& screen) {
    Proofreader reader;
    Rect canvas = Rect::Around({}, Screen::Canvas.Size());
    reader.Read(screen, "", canvas, canvas);
    return reader.faults;
}
}
