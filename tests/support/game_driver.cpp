#include "game_driver.h"

#include <fmt/format.h>

#include <sstream>

#include "engine/application.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/group.h"
#include "engine/ui/text.h"

namespace Orvane {
namespace {
using Nodes = std::vector<Node*>;

constexpr int Finger = 0;

// "_icon _icons[3]" goes by "_icon", "_icons[3]" and "_icons".
bool GoesBy(const Node& node, const std::string& name) {
    if (node.name.find(name) == name.npos) return false;

    std::istringstream names(node.name);
    for (std::string one; names >> one;)
        if (one == name || one.starts_with(name + '[')) return true;
    return false;
}

bool CanHoldShown(const Node& node) {
    auto* group = node.Find<Group>();
    auto* canvas = node.Find<Canvas>();
    bool isFadedOut = group && group->IsActive() && group->alpha <= 0;
    bool isUndrawn = canvas && !(canvas->IsActive() && canvas->isDrawn);
    return node.IsActive() && !isFadedOut && !isUndrawn;
}

void CollectNamed(const Node& above, const std::string& name, Nodes& found) {
    for (Node* child : above.Children()) {
        if (!CanHoldShown(*child)) continue;
        if (GoesBy(*child, name) && std::ranges::find(found, child) == found.end()) found.push_back(child);
        CollectNamed(*child, name, found);
    }
}

Nodes NamedBelow(const Nodes& branches, const std::string& name) {
    Nodes found;
    for (Node* branch : branches) CollectNamed(*branch, name, found);

    size_t bracket = name.find('[');
    if (!found.empty() || bracket == name.npos) return found;

    // Where the prefab numbers them itself, one that is hidden must not be mistaken for its neighbour.
    Nodes all = NamedBelow(branches, name.substr(0, bracket));
    std::erase_if(all, [&](Node* node) { return node->name.find(name.substr(0, bracket + 1)) != name.npos; });
    size_t place = std::stoul(name.substr(bracket + 1));
    return place < all.size() ? Nodes{all[place]} : Nodes{};
}

std::string PathOf(const Node& node) {
    const Node* parent = node.Parent();
    return parent && parent->Parent() ? PathOf(*parent) + '/' + node.name : node.name;
}

int FramesOf(double seconds) { return std::max(1, int(std::lround(seconds / GameLoop::FrameLength))); }

void PlayFrame() { Application::Get().Play(GameLoop::FrameLength); }

void Touch(Vec2 from, Vec2 way, double seconds) {
    Touches& touches = Touches::Get();
    int frames = FramesOf(seconds);

    touches.Press(Finger, from);
    for (int frame = 1; frame <= frames; ++frame) {
        if (way != Vec2()) touches.Move(Finger, from + way * (float(frame) / float(frames)));
        PlayFrame();
    }
    touches.Release(Finger, from + way);
    PlayFrame();
}
}

Nodes GameDriver::FindAll(std::string_view path) {
    Nodes found{&GameLoop::Get().Root()};
    std::istringstream names{std::string(path)};
    for (std::string name; std::getline(names, name, '/');) found = NamedBelow(found, name);

    std::erase_if(found, [](Node* node) { return !CanvasOf(*node); });
    return found;
}

Node& GameDriver::TheOnly(const Nodes& found, std::string_view wanted) {
    if (found.empty()) throw std::runtime_error(fmt::format("no {} is shown", wanted));
    if (found.size() == 1) return *found.front();

    std::string all;
    for (Node* node : found) all += "\n  " + PathOf(*node);
    throw std::runtime_error(fmt::format("{} is shown {} times:{}", wanted, found.size(), all));
}

std::string GameDriver::TextAt(std::string_view path) { return Find<Text>(path).Shown(); }

std::string GameDriver::WhyUnreachable(const Node& node) {
    Vec2 middle = AreaOnScreen(node).Centre();
    Rect window = Graphics::Get().HasScreen() ? Graphics::Get().GetScreen().Visible() : Screen::Canvas;
    if (!window.Holds(middle)) return "lies off the screen";

    Node* hit = Touches::Get().Hit(middle);
    if (!hit) return "takes no touches now";

    // A label stands for the button that it is written on.
    auto* button = node.FindAbove<Button>();
    if (hit->IsIn(button ? button->GetNode() : node)) return "";
    return "is covered by " + PathOf(*hit);
}

Vec2 GameDriver::Reach(const Node& node) {
    for (Ref<const Node> wanted = node; Touches::Get().IsTooSoon(AreaOnScreen(*wanted).Centre());) PlayFrame();
    if (auto why = WhyUnreachable(node); !why.empty()) throw std::runtime_error(PathOf(node) + ' ' + why);
    return AreaOnScreen(node).Centre();
}

void GameDriver::Click(const Node& node) { ClickAt(Reach(node)); }

void GameDriver::ClickAt(Vec2 place) { Touch(place, Vec2(), GameLoop::FrameLength); }

void GameDriver::Hold(std::string_view path, double seconds) { Touch(Reach(Find(path)), Vec2(), seconds); }

void GameDriver::Drag(std::string_view path, Vec2 way, double seconds) { Touch(Reach(Find(path)), way, seconds); }

void GameDriver::Press(Key key, double seconds) {
    Keyboard& keyboard = UserInterface::Get().keyboard;
    keyboard.Press(key);
    PlayFor(std::max(seconds, GameLoop::FrameLength));
    keyboard.Release(key);
    PlayFrame();
}

void GameDriver::Write(const std::string& text) {
    UserInterface::Get().keyboard.Write(text);
    PlayFrame();
}

void GameDriver::PlayFor(double seconds) { Application::Get().Play(seconds); }

bool GameDriver::PlayUntil(const std::function<bool()>& holds, double seconds) {
    for (int left = FramesOf(seconds); left > 0; --left) {
        if (holds()) return true;
        PlayFrame();
    }
    return holds();
}

Snapshot GameDriver::Picture(const std::filesystem::path& file) {
    if (!Graphics::Get().HasScreen()) throw std::runtime_error("a picture needs a program with a screen");
    Snapshot seen = Application::Get().Draw();
    seen.Save(file);
    return seen;
}
}
