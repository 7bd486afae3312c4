#include "touches.h"
#include "canvas.h"

namespace Orvane::inline Engine {
namespace {
template <class Call> void Tell(Node* node, Call call) {
    if (!node) return;
    for (size_t i = 0; i < node->Components().size(); ++i) {
        Component* one = node->Components()[i];
        auto* touched = one->IsActive() ? dynamic_cast<Touchable*>(one) : nullptr;
        if (!touched) continue;
        try {
            call(*touched);
        } catch (...) {
            ReportFailure(std::current_exception(), node->name + "'s touch");
        }
    }
}
Node* Nearest(Node* node, bool (Touchable::*kind)() const) {
    for (; node; node = node->Parent()) {
        bool found = false;
        Tell(node, [&](Touchable& it) { found |= (it.*kind)(); });
        if (found) return node;
    }
    return nullptr;
}
// `above` leads from the node's parent to the screen.
Node* HitBelow(Node& node, const Affine& above, Vec2 at, const Node* focus, bool isOpen) {
    if (!node.IsSwitchedOn()) return nullptr;
    bool opens = true, solid = false;
    Tell(&node, [&](Touchable& it) { opens = opens && it.Opens(at), solid |= it.IsSolid(); });
    if (!opens) return nullptr;
    Affine place = above * node.Place();
    isOpen = isOpen || &node == focus;
    for (size_t i = node.Children().size(); i-- > 0;)
        if (Node* hit = HitBelow(*node.Children()[i], place, at, focus, isOpen)) return hit;
    return isOpen && solid && node.Area().Holds(place.Inverse() * at) ? &node : nullptr;
}
}

Node* Touches::Hit(Vec2 at) const {
    if (isLocked) return nullptr;
    auto canvases = CanvasesFromBackToFront();
    for (size_t i = canvases.size(); i-- > 0;) {
        Node& node = canvases[i]->GetNode();
        Affine above = canvases[i]->View() * (node.WorldPlace() * node.Place().Inverse());
        if (Node* hit = HitBelow(node, above, at, focus.Get(), !focus)) return hit;
    }
    return nullptr;
}

void Touches::Press(int finger, Vec2 at) {
    _began = true;
    Node* hit = Hit(at);
    Touch touch{at, at, Nearest(hit, &Touchable::Clicks), Nearest(hit, &Touchable::Drags)};
    selected = touch.button;
    _touches[finger] = touch;
    std::vector<Ref<Node>> around;
    for (Node* node = hit; node; node = node->Parent()) around.push_back(node);
    for (auto& node : around) Tell(node.Get(), [&](Touchable& it) { it.OnPressedInside(at); });
    Tell(touch.button.Get(), [&](Touchable& it) { it.OnPress(at); });
}
void Touches::Move(int finger, Vec2 at) {
    auto found = _touches.find(finger);
    if (found == _touches.end()) return;
    Touch& touch = found->second;
    bool far = (at - touch.start).SquaredLength() > Slack * Slack;
    if (!touch.isDragging && touch.surface && (far || touch.surface == touch.button)) {
        touch.isDragging = true;
        if (touch.surface != touch.button)
            Tell(std::exchange(touch.button, nullptr).Get(), [](Touchable& it) { it.OnLeave(); });
    }
    Vec2 step = at - std::exchange(touch.last, at);
    if (touch.isDragging) Tell(touch.surface.Get(), [&](Touchable& it) { it.OnDrag(at, step); });
}
void Touches::Release(int finger, Vec2 at) {
    auto found = _touches.find(finger);
    if (found == _touches.end()) return;
    Touch touch = found->second;
    _touches.erase(found);
    if (touch.isDragging) Tell(touch.surface.Get(), [&](Touchable& it) { it.OnDragEnd(at); });
    if (!touch.button) return;
    bool inside = Nearest(Hit(at), &Touchable::Clicks) == touch.button.Get();
    Tell(touch.button.Get(), [&](Touchable& it) { inside || touch.isDragging ? it.OnRelease(at) : it.OnLeave(); });
    if (inside && !touch.isDragging) Tell(touch.button.Get(), [](Touchable& it) { it.OnClick(); });
}
void Touches::Scroll(Vec2 at, float lines) {
    Tell(Nearest(Hit(at), &Touchable::Scrolls), [&](Touchable& it) { it.OnScroll(lines); });
}
void Touches::EndFrame() {
    _began = false;
    for (auto& [finger, touch] : _touches)
        if (touch.button && !touch.button->IsActive())
            Tell(std::exchange(touch.button, nullptr).Get(), [](Touchable& it) { it.OnLeave(); });
}
std::optional<Vec2> Touches::First() const {
    if (_touches.empty()) return {};
    return _touches.begin()->second.last;
}
}
