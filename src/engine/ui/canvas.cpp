#include "canvas.h"
#include "engine/base/log.h"
#include "engine/drawing/painter.h"
#include "engine/game_loop.h"

namespace Orvane::inline Engine {

COMPONENT(Canvas)
COMPONENT(World)

void Canvas::OnMade() {
    GetNode().canvas = this;
    GetNode().EditPlacement([](Placement& place) { place.size = Screen::Canvas.Size(); });
}

void Canvas::OnCreated() {
    Node* parent = GetNode().Parent();
    if (Canvas* outer = parent ? CanvasOf(*parent) : nullptr)
        LogError("{}: a canvas cannot lie in another ({}); use a Group", GetNode().name, outer->GetNode().name);
}

void Canvas::DrawAll(Painter& painter) {
    auto kept = painter.Keep();
    painter.now.crisp = true;
    GetNode().DrawTree(painter);
    DrawRaised(painter);
}

void Canvas::DrawRaised(Painter& painter) {
    for (auto& node : _raised) {
        if (!node || !node->IsActive()) continue;
        auto kept = painter.Keep();
        painter.now.place = painter.now.place * node->Parent()->WorldPlace();
        node->DrawTree(painter);
    }
}

void Canvas::Raise(Node& node) {
    Lower(node);
    node.isRaised = true;
    _raised.push_back(node);
}

void Canvas::Lower(Node& node) {
    node.isRaised = false;
    std::erase_if(_raised, [&](auto& one) { return !one || one == &node; });
}

void World::DrawAll(Painter& painter) {
    auto kept = painter.Keep();
    painter.now.place = painter.now.place * camera.Place();
    Affine own = GetNode().Place();
    for (Node* child : GetNode().Children()) Collect(*child, own, true);
    Affine seen = painter.now.place;
    _order.Each([&](const Entry& entry) {
        painter.now.place = seen * entry.above;
        entry.node->DrawTree(painter, true);
    });
    painter.now.place = seen;
    DrawRaised(painter);
}

void World::Collect(Node& node, const Affine& above, bool isTop) {
    if (!node.IsActive() || node.isRaised) return;
    if (node.sorting || isTop) {
        Sorting sorting = node.sorting.value_or(Sorting{});
        _order.Add(sorting.layer, sorting.order, {&node, above});
    }
    if (node.Children().empty()) return;
    Affine own = above * node.Place();
    for (Node* child : node.Children()) Collect(*child, own, false);
}

static void Collect(const Node& node, std::vector<Canvas*>& canvases) {
    for (Node* child : node.Children()) {
        if (!child->IsActive()) continue;
        Canvas* canvas = child->canvas;
        if (!canvas) {
            Collect(*child, canvases);
        } else if (canvas->IsActive() && canvas->isDrawn) {
            auto isBehind = [](int order, Canvas* other) { return order < other->order; };
            canvases.insert(std::upper_bound(canvases.begin(), canvases.end(), canvas->order, isBehind), canvas);
        }
    }
}

const std::vector<Canvas*>& CanvasesFromBackToFront() {
    static std::vector<Canvas*> canvases;  // kept only for its memory
    canvases.clear();
    Collect(GameLoop::Get().Root(), canvases);
    return canvases;
}

Canvas* CanvasOf(const Node& node) {
    const Node* above = &node;
    while (above && !above->canvas) above = above->Parent();
    return above ? above->canvas : nullptr;
}

Vec2 PlaceOnScreen(const Node& node, Vec2 point) {
    Canvas* canvas = CanvasOf(node);
    return (canvas ? canvas->View() : Affine()) * (node.WorldPlace() * point);
}

void PutAt(Node& node, Vec2 screenPoint) {
    Canvas* canvas = CanvasOf(node);
    node.SetWorldPosition((canvas ? canvas->View() : Affine()).Inverse() * screenPoint);
}

Rect AreaOnScreen(const Node& node) {
    Canvas* canvas = CanvasOf(node);
    return ((canvas ? canvas->View() : Affine()) * node.WorldPlace()).Bounds(node.Area());
}
}
