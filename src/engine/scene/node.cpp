/*
 * Keeps the tree of nodes and tells components when they are created, enabled, disabled and
 * destroyed. Changes of switch, parent or life lead to Node::Refresh, which first marks the
 * affected nodes and only then runs hooks, so that these find the tree's new state in place.
 * Component::Refresh compares that state with its own and enters or leaves the game loop. A node
 * holds its position itself until it gets a box; from then on the box does, and the tree of boxes
 * has to follow this one.
 */
#include "node.h"

#include <pugixml.hpp>

#include "engine/drawing/painter.h"
#include "engine/game_loop.h"

namespace Orvane::inline Engine {
namespace {
// A failing hook is logged under its node's name and the caller goes on, so the remaining
// components still get their turn.
template <class Call> void Guarded(const Component& component, const char* hook, Call call) {
    try {
        call();
    } catch (...) {
        ReportFailure(std::current_exception(), component.GetNode().name + "'s " + hook);
    }
}
}

// --- Component

void Component::Attach(Node& node) {
    _node = &node;
    _nodesMemory = std::make_unique<Pin>(node);
}

void Component::SetEnabled(bool enabled) {
    _isSwitchedOn = enabled;
    // Before it is attached, a component just remembers its switch; Add refreshes it later.
    if (_node) Refresh();
}

void Component::Refresh() {
    auto isOn = [this] { return IsAlive() && _isSwitchedOn && _node->_isActive; };
    if (!_isEnabled && isOn()) enabled.FreeCutOff();  // their destructors must not undo what the new use sets up

    // Asked again, as the destructors that may just have run can have switched something off.
    bool on = isOn();
    if (on == _isEnabled) return;
    // Set before the hooks: HearWhileEnabled refuses subscriptions without it, and a hook that
    // switches its own component finds the right state.
    _isEnabled = on;
    if (on) {
        enabled.Begin();
        GameLoop::Get().Enter(*this);
        Guarded(*this, "enabled hook", [this] { OnEnabled(); });
    } else {
        GameLoop::Get().Leave(*this);
        enabled.End();
        // Dropped before the hook, so that nothing is heard any more while it runs.
        _heardWhileEnabled.clear();
        Guarded(*this, "disabled hook", [this] { OnDisabled(); });
    }
}

void Component::End() {
    if (!IsAlive()) return;
    // Switching off first gives the disabled hook its place before the destroyed one. A component
    // that was never active gets neither.
    _isSwitchedOn = false;
    Refresh();
    if (_isCreated) Guarded(*this, "destroyed hook", [this] { OnDestroyed(); });
    _heard.clear();
    EndLife();
    FreeWhenDone();
}

// --- Node

Node::Node(std::string name, Node* parent, bool active) : name(std::move(name)), _isSwitchedOn(active) {
    if (parent) SetParent(parent);
}

Node::~Node() = default;

void Node::Destroy() {
    if (!IsAlive()) return;
    _isSwitchedOn = false;
    // Disables the whole branch before End destroys any of it, so the disabled hooks still find
    // their neighbours alive.
    Refresh();
    End();
    if (_parent) std::erase(_parent->_children, this);
    if (_box) _box->SetParent(nullptr);
    _parent = nullptr;
}

void Node::End() {
    // Children go before the node's own components, the last ones first. A child's End leaves this
    // list alone, so the indices hold.
    for (size_t i = _children.size(); i-- > 0;) _children[i]->End();
    for (size_t i = _components.size(); i-- > 0;) _components[i]->End();
    if (EndLife()) FreeWhenDone();
}

void Node::SetActive(bool active) {
    if (!IsAlive() || _isSwitchedOn == active) return;
    _isSwitchedOn = active;
    // The box has its own copy of the switch for the layout.
    if (_box) EditPlacement([&](Placement& place) { place.active = active; });
    Refresh();
}

void Node::Refresh() {
    bool active = _isSwitchedOn && _parent && _parent->_isActive;
    if (active == _isActive) return;
    std::vector<Node*> changed;
    MarkActive(active, changed);
    // Memory of what a hook destroys stays until the end of the phase, so the pointers hold.
    if (active) {
        for (Node* node : changed)
            for (size_t i = 0; i < node->_components.size(); ++i) {
                // The loop asks for the size each time, because a hook may add components to this
                // node.
                Component& one = *node->_components[i];
                // An earlier hook may have switched the node off again; its components are then
                // created at a later activation. The flag changes before the call, so no second
                // round creates them twice.
                if (node->_isActive && !std::exchange(one._isCreated, true))
                    Guarded(one, "created hook", [&] { one.OnCreated(); });
            }
        // A second pass, so that an enabled hook finds the components of the whole branch created,
        // also those further down.
        for (Node* node : changed)
            for (size_t i = 0; i < node->_components.size(); ++i) node->_components[i]->Refresh();
    } else {
        // The reverse of enabling: children before their parents, the last component first.
        for (auto node = changed.rbegin(); node != changed.rend(); ++node)
            for (size_t i = (*node)->_components.size(); i-- > 0;) (*node)->_components[i]->Refresh();
    }
}

void Node::MarkActive(bool active, std::vector<Node*>& changed) {
    _isActive = active;
    changed.push_back(this);
    // A child that is switched off keeps its whole branch out of this, whatever happens above it.
    for (Node* child : _children)
        if (child->_isSwitchedOn && child->_isActive != active) child->MarkActive(active, changed);
}

void Node::Add(Component* component) {
    component->Attach(*this);
    _components.push_back(component);
    component->OnMade();
    // In an inactive node, the created hook waits for the first activation.
    if (!_isActive) return;
    component->_isCreated = true;
    Guarded(*component, "created hook", [&] { component->OnCreated(); });
    component->Refresh();
}

void Node::SetParent(Node* parent, bool keepWorldPlace) {
    // Read before the parent changes, since it depends on all nodes above.
    Affine world = keepWorldPlace ? WorldPlace() : Affine();
    if (_parent) std::erase(_parent->_children, this);
    _parent = parent;
    if (parent) parent->_children.push_back(this);
    if (parent && parent->_box)
        GetBox().SetParent(parent->_box.get());
    else if (_box)
        _box->SetParent(nullptr);
    if (keepWorldPlace) {
        // Undoing the new parent's place leaves what this node must add to end up where it was.
        Affine own = parent ? parent->WorldPlace().Inverse() * world : world;
        SetPosition({own.x, own.y});
        _rotation = Vec2{own.a, own.b}.Angle();
        // A negative determinant means a mirrored place. The rotation follows the x axis, so the
        // mirroring goes into the y scale: a = -1, d = 1 becomes half a turn with scale (1, -1).
        bool mirrored = own.a * own.d - own.b * own.c < 0;
        _scale = {Vec2{own.a, own.b}.Length(), Vec2{own.c, own.d}.Length() * (mirrored ? -1.f : 1.f)};
    }
    Refresh();
}

bool Node::IsIn(const Node& branch) const { return this == &branch || (_parent && _parent->IsIn(branch)); }

void Node::SetChildPlace(int place) {
    if (!_parent) return;
    auto& all = _parent->_children;
    std::erase(all, this);
    int count = int(all.size());
    // Negative places count from the end. With three siblings, -1 gives 3, the last place, and -2
    // gives 2; what lies outside is clamped.
    size_t at = size_t(std::clamp(place < 0 ? count + 1 + place : place, 0, count));
    all.insert(all.begin() + int(at), this);
    if (_box && _parent->_box) _box->SetParent(_parent->_box.get(), int(at));
}

Node* Node::FindChild(std::string_view wanted) const {
    for (Node* child : _children)
        if (child->name == wanted) return child;
    return nullptr;
}

Vec2 Node::Position() const { return _box ? _box->Local() : _position; }

void Node::SetPosition(Vec2 position) {
    if (!_box) {
        _position = position;
        return;
    }
    // The layout decides where a box lies, so the placement is moved by the difference: from 30 to
    // 40 adds 10 to `at`, whatever it was.
    Vec2 way = position - _box->Local();
    if (way != Vec2{}) EditPlacement([&](Placement& place) { place.at += way; });
}

void Node::SetWorldPosition(Vec2 position) {
    SetPosition(_parent ? _parent->WorldPlace().Inverse() * position : position);
}

Affine Node::WorldPlace() const {
    Affine place = Place();
    // Each node above is multiplied on from the left, up to the root. Nothing is cached, so deep
    // nodes cost more.
    for (const Node* above = _parent; above; above = above->_parent) place = above->Place() * place;
    return place;
}

// Whatever lies below a box has one, so that the layout reaches it.
Box& Node::GetBox() {
    if (!_box) {
        _box = std::make_unique<Box>(_parent ? _parent->_box.get() : nullptr);
        // Position and switch move over into the new box, as Position() no longer reads the node's
        // own value from here on.
        EditPlacement([&](Placement& place) {
            place.at = _position;
            place.active = _isSwitchedOn;
        });
        // Goes down the whole branch, since GetBox does the same for the children's children.
        for (Node* child : _children) child->GetBox().SetParent(_box.get());
    }
    return *_box;
}

Rect Node::Area() const { return _box ? _box->Area() : Rect{}; }

void Node::DrawTree(Painter& painter, bool sortedApart) {
    // They lie scattered in memory, which takes longer to reach than what is done with it.
    for (Node* child : _children) {
        __builtin_prefetch(&child->_isSwitchedOn);
        __builtin_prefetch(&child->_components);
    }

    auto kept = painter.Keep();
    painter.now.place = painter.now.place * Place();
    // A class without a drawing hook clears its bit at the first call and is passed over from then
    // on.
    for (Component* one : _components)
        if (one->_isEnabled && one->_hears & Component::Drawing)
            Guarded(*one, "drawing", [&] { one->OnDraw(painter); });
    // Raised children are left out here, and so are those with a sorting if they are drawn apart.
    // The flag is handed down, so this holds at any depth.
    for (Node* child : _children)
        if (child->_isSwitchedOn && !child->isRaised && !(sortedApart && child->sorting))
            child->DrawTree(painter, sortedApart);
    for (Component* one : _components)
        if (one->_isEnabled && one->_hears & Component::DrawingAbove)
            Guarded(*one, "drawing", [&] { one->OnDrawAbove(painter); });
}

void Node::RenewLeases() {
    RenewLease();
    for (Component* one : _components) one->RenewLease();
    // A pooled child is passed over together with everything below it.
    for (Node* child : _children)
        if (!child->_isPooled) child->RenewLeases();
}
}
