// Node of the scene tree, in the world or on a screen: a name, a place, children, and its components.
//
// In the world places are in world units. On a canvas a node has a box, and its place comes from the layout.
#pragma once
#include <optional>

#include "component.h"
#include "engine/drawing/layout.h"

namespace Orvane::inline Engine {

class Canvas;

// Where something lies in the world's drawing: layers over each other, in a layer by order.
struct Sorting {
    int layer = 0, order = 0;
};

class Node : public Object {
public:
    explicit Node(std::string name, Node* parent = nullptr, bool active = true);
    ~Node() override;
    void Destroy();  // at once, with everything below it

    std::string name;
    std::string tag;
    std::optional<Sorting> sorting;  // none: drawn with the node above it
    bool isRaised = false;           // drawn and touched above all else on its canvas, which sees to it
    Canvas* canvas = nullptr;        // the one that begins here

    // Switched on or off by itself; active when all nodes above are on, too. Hooks have run when the call returns.
    void SetActive(bool active);
    bool IsSwitchedOn() const { return _isSwitchedOn; }
    bool IsActive() const { return _isActive; }

    // The tree. Order is layout order and drawing order: the last child lies on top.
    Node* Parent() const { return _parent; }
    const std::vector<Node*>& Children() const { return _children; }
    void SetParent(Node* parent, bool keepWorldPlace = false);
    bool IsIn(const Node& branch) const;           // below it, or it itself
    void SetChildPlace(int place);                 // negative: from the end, -1 is the last
    Node* FindChild(std::string_view name) const;  // direct ones only
    void SurviveScenes() { _survives = true; }

    // Where it is. Scale and rotation never change the layout.
    Vec2 Position() const;  // from the parent's pivot
    void SetPosition(Vec2 position);
    Vec2 WorldPosition() const { return WorldPlace() * Vec2{}; }
    void SetWorldPosition(Vec2 position);
    float Rotation() const { return _rotation; }
    void SetRotation(float degrees) { _rotation = degrees; }
    Vec2 Scale() const { return _scale; }
    void SetScale(Vec2 scale) { _scale = scale; }
    void SetScale(float scale) { _scale = {scale, scale}; }
    void Shift(Vec2 shift) { _shift = shift; }        // drawn beside its place, for shakes; no layout hears of it
    void Swell(float factor) { _swelling = factor; }  // and larger or smaller than it is, for presses
    Affine Place() const { return Affine::Of(Position() + _shift, _rotation, _scale * _swelling); }
    Affine WorldPlace() const;

    // On a canvas, and for whatever has a size.
    Box& GetBox();                                               // made on first use
    template <class Change> void EditPlacement(Change change) {  // [](Placement& place) { place.size.x = 40; }
        Placement placement = GetBox().Placed();
        change(placement);
        _box->Place(placement);
    }
    template <class Change> void EditFlow(Change change) {
        Flow flow = GetBox().Flowing();
        change(flow);
        _box->SetFlow(flow);
    }
    bool HasBox() const { return _box != nullptr; }
    Rect Area() const;  // around its own pivot; empty without a box

    template <class T> T& Add(std::unique_ptr<T> component) {
        T& added = *component;
        Add(static_cast<Component*>(component.release()));
        return added;
    }
    const std::vector<Component*>& Components() const { return _components; }
    template <class T> T* Find() const {
        for (Component* one : _components)
            if (auto* found = dynamic_cast<T*>(one)) return found;
        return nullptr;
    }
    template <class T> T* FindBelow() const {  // itself included, also what is switched off
        if (T* own = Find<T>()) return own;
        for (Node* child : _children)
            if (T* found = child->FindBelow<T>()) return found;
        return nullptr;
    }
    template <class T> T* FindAbove() const {  // itself included
        for (const Node* node = this; node; node = node->_parent)
            if (T* found = node->Find<T>()) return found;
        return nullptr;
    }
    template <class T> void CollectBelow(std::vector<T*>& found) const {
        for (Component* one : _components)
            if (auto* match = dynamic_cast<T*>(one)) found.push_back(match);
        for (Node* child : _children) child->CollectBelow(found);
    }

    void DrawTree(Painter& painter, bool sortedApart = false);  // sortedApart: what has a sorting comes by itself
    using Object::RenewLease;
    // A pool hands it out, or has it back: all earlier leases are over. Pooled objects that hang on it keep theirs.
    void RenewLeases();

private:
    friend class Component;
    friend class GameLoop;
    friend class Pools;
    friend class Prefabs;
    void Add(Component* component);
    void Refresh();
    void MarkActive(bool active, std::vector<Node*>& changed);
    void End();

    Node* _parent = nullptr;
    std::vector<Node*> _children;
    std::vector<Component*> _components;
    Vec2 _position, _scale{1, 1}, _shift;
    float _rotation = 0, _swelling = 1;
    std::unique_ptr<Box> _box;
    std::shared_ptr<const void> _source;  // the element of the prefab that it was made of
    bool _isSwitchedOn, _isActive = false, _survives = false, _isCopy = false, _isPooled = false;
};

template <class T> T* Component::Find() const { return _node->Find<T>(); }
}
