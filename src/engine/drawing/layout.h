// The layout of a canvas: anchors, rows, columns and grids.
//
// Nobody asks for a layout. Writing marks the way up to the canvas; whoever then reads a size or a place, in the same
// call or at the end of the frame, gets the one that the next picture shows. This also holds for a screen that is
// switched off, so that a panel can be filled before it opens. A child that is switched off takes no room in its row.
// A row or column that is too narrow takes what it lacks from its texts, also from those in its buttons.
#pragma once
#include <array>
#include <vector>
#include "engine/base/geometry.h"

namespace Orvane::inline Engine {

constexpr float AutoSize = -1e9f;  // as large as the content
constexpr float FillSize = -2e9f;  // what the parent has; in a row or column an equal share of what is left

// What prefabs, rules and tweens write.
struct Placement {
    Vec2 anchorMin{.5f, .5f}, anchorMax{.5f, .5f};  // the part of the parent that it hangs on, 0 to 1
    Vec2 pivot{.5f, .5f};
    Vec2 at;                        // from the anchor to the pivot
    Vec2 size{AutoSize, AutoSize};  // added to the distance of the two anchors, so it may be negative
    bool loose = false;             // the parent's row, column or grid leaves it alone: markers, dots, things in flight
    bool active = true;

    bool operator==(const Placement&) const = default;
};

// How a box lines up its children.
struct Flow {
    enum Kind { None, Row, Column, Grid } kind = None;
    Vec2 gap;
    Vec2 align{.5f, .5f};                            // where the children stand in the room that is left, y upwards
    float left = 0, bottom = 0, right = 0, top = 0;  // padding
    Vec2 cell{100, 100};                             // Grid only
    int columns = 0;                                 // Grid only; 0: as many as fit

    bool operator==(const Flow&) const = default;
};

// What a box shows and has its size from: a text, a picture. A text's height depends on the width it was given.
class Content {
public:
    virtual ~Content() = default;
    virtual float Wish(Axis axis, float width) = 0;
    virtual bool CanNarrow() const { return false; }  // it still shows everything in less than it wishes
};

// A rectangle in a tree of rectangles. It owns nothing: whoever has the box takes it out of the tree by ending it.
class Box {
public:
    explicit Box(Box* parent = nullptr) { SetParent(parent); }
    ~Box();
    Box(const Box&) = delete;

    void SetParent(Box* parent, int place = -1);  // -1: behind the last child
    Box* Parent() const { return _parent; }
    const std::vector<Box*>& Children() const { return _children; }

    void Place(const Placement& placement);
    const Placement& Placed() const { return _placement; }
    void SetFlow(const Flow& flow);
    const Flow& Flowing() const { return _flow; }
    void Show(Content* content) {
        _content = content;
        Mark();
    }
    void Mark();  // also called by a content that has changed

    Vec2 Size() {
        Settle();
        return _size;
    }
    Vec2 Corner() {  // lower left, from the parent's lower left
        Settle();
        return _corner;
    }
    Vec2 Local();  // from the parent's pivot to this one's; without a parent where it was put
    Rect Area();   // around its own pivot

private:
    Vec2 Pivot() const { return _placement.pivot * _size; }
    bool Flows() const { return _placement.active && !_placement.loose; }
    float Padding(Axis axis) const { return axis == Axis::X ? _flow.left + _flow.right : _flow.bottom + _flow.top; }
    bool IsAlong(Axis axis) const { return _flow.kind == (axis == Axis::X ? Flow::Row : Flow::Column); }
    int Columns() const;
    void Settle();
    float Wish(Axis axis);  // the size it asks for when nobody gives it one
    float Spare();          // how much of the wished width it can do without
    void Arrange(Axis axis, float size);
    void Hang(Axis axis, float room);
    void LineUp(Axis axis);

    Box* _parent = nullptr;
    Content* _content = nullptr;
    std::vector<Box*> _children;
    Placement _placement;
    Flow _flow;
    Vec2 _size, _corner, _wish;
    std::array<bool, 2> _known{};
    bool _marked = true;
};
}
