#include "layout.h"

namespace Orvane::inline Engine {

// A label without words, as on a key that shows only a picture, must not push its neighbours off the middle.
static bool IsBlank(const Box& box, float width) { return box.Placed().size.x == AutoSize && width == 0; }

Box::~Box() {
    SetParent(nullptr);
    for (Box* child : _children) child->_parent = nullptr;
}

void Box::SetParent(Box* parent, int place) {
    if (_parent) {
        std::erase(_parent->_children, this);
        _parent->Mark();
    }
    _parent = parent;
    if (!parent) return;
    auto& children = parent->_children;
    children.insert(place < 0 || place > int(children.size()) ? children.end() : children.begin() + place, this);
    _marked = false;
    Mark();
}

void Box::Place(const Placement& placement) {
    if (placement == _placement) return;
    _placement = placement;
    Mark();
}

void Box::SetFlow(const Flow& flow) {
    if (flow == _flow) return;
    _flow = flow;
    Mark();
}

void Box::Mark() {
    for (Box* box = this; box && !box->_marked; box = box->_parent) {
        box->_marked = true;
        box->_known = {};
    }
}

Vec2 Box::Local() {
    Settle();
    return _parent ? Pivot() + _corner - _parent->Pivot() : _placement.at;
}

Rect Box::Area() {
    Settle();
    Vec2 pivot = Pivot();
    return {-pivot.x, -pivot.y, _size.x, _size.y};
}

void Box::Settle() {
    Box* canvas = this;
    while (canvas->_parent) canvas = canvas->_parent;
    if (!canvas->_marked) return;
    for (Axis axis : {Axis::X, Axis::Y}) canvas->Arrange(axis, canvas->Wish(axis));  // heights depend on widths
}

int Box::Columns() const {
    if (_flow.columns > 0) return _flow.columns;
    return std::max(1, int((_size.x - Padding(Axis::X) + _flow.gap.x) / (_flow.cell.x + _flow.gap.x)));
}

float Box::Wish(Axis axis) {
    if (_placement.size[axis] > AutoSize) return _placement.size[axis];
    if (_known[int(axis)]) return _wish[axis];
    float sum = 0, widest = 0;
    int count = 0, blanks = 0;
    if (_flow.kind != Flow::None)
        for (Box* child : _children)
            if (child->Flows()) {
                float wish = _flow.kind == Flow::Grid ? 0 : child->Wish(axis);
                if (axis == Axis::X && IsBlank(*child, wish)) ++blanks;
                sum += wish;
                widest = std::max(widest, wish);
                ++count;
            }
    float wish = _content ? _content->Wish(axis, _size.x) : 0;
    if (_flow.kind == Flow::Grid) {
        int lines = axis == Axis::X ? std::max(1, _flow.columns) : (count + Columns() - 1) / Columns();
        wish = lines * (_flow.cell[axis] + _flow.gap[axis]) - (lines ? _flow.gap[axis] : 0) + Padding(axis);
    } else if (count) {
        int gaps = std::max(0, count - blanks - 1);
        wish = Padding(axis) + (IsAlong(axis) ? sum + gaps * _flow.gap[axis] : widest);
    }
    _known[int(axis)] = true;
    return _wish[axis] = wish;
}

void Box::Arrange(Axis axis, float size) {
    if (!_marked && size == _size[axis]) return;
    if (size != _size[axis]) {  // narrower texts grow higher
        _marked = true;
        _known[int(Axis::Y)] = false;
    }
    _size[axis] = size;
    if (_flow.kind != Flow::None) LineUp(axis);
    for (Box* child : _children)
        if (_flow.kind == Flow::None || !child->Flows()) child->Hang(axis, size);
    if (axis == Axis::Y) _marked = false;
}

// By its own anchors.
void Box::Hang(Axis axis, float room) {
    const Placement& p = _placement;
    float stretch = (p.anchorMax[axis] - p.anchorMin[axis]) * room;
    bool fills = p.size[axis] == FillSize;
    float size = fills ? room : p.size[axis] == AutoSize && stretch > 0 ? stretch : stretch + Wish(axis);
    size = std::max(0.f, size);
    float anchor = p.anchorMin[axis] * room + p.pivot[axis] * stretch;
    _corner[axis] = fills ? p.at[axis] : anchor + p.at[axis] - p.pivot[axis] * size;
    Arrange(axis, size);
}

float Box::Spare() {
    if (_placement.size.x != AutoSize) return 0;
    if (_flow.kind == Flow::None) return _content && _content->CanNarrow() ? Wish(Axis::X) : 0;
    if (_flow.kind == Flow::Grid) return 0;

    float spare = 0, widestRest = 0;
    for (Box* child : _children) {
        if (!child->Flows()) continue;
        float own = child->Spare();
        spare += own;
        widestRest = std::max(widestRest, child->Wish(Axis::X) - own);
    }
    return _flow.kind == Flow::Row ? spare : std::max(0.f, Wish(Axis::X) - Padding(Axis::X) - widestRest);
}

void Box::LineUp(Axis axis) {
    constexpr float Rounding = .001f;  // a sum of wishes may miss itself by this much
    float room = _size[axis] - Padding(axis), left = room, place = 0;
    float share = axis == Axis::X ? _flow.align.x : 1 - _flow.align.y;  // of the room before the first child
    float narrowing = 0;  // the share of its spare width that each child gives up
    int fills = 0, index = 0, columns = Columns();
    auto gapAfter = [&](Box& child) {
        return axis == Axis::X && IsBlank(child, child.Wish(axis)) ? 0 : _flow.gap[axis];
    };

    if (IsAlong(axis)) {
        left += _flow.gap[axis];
        for (Box* child : _children) {
            if (!child->Flows()) continue;
            bool fill = child->_placement.size[axis] == FillSize;
            fills += fill;
            left -= gapAfter(*child) + (fill ? 0 : child->Wish(axis));
        }
        if (axis == Axis::X && left < -Rounding) {
            float spare = 0;
            for (Box* child : _children)
                if (child->Flows()) spare += child->Spare();
            narrowing = spare > 0 ? std::min(1.f, -left / spare) : 0;
            left += spare * narrowing;
        }
        place = fills ? 0 : left * share;
    }

    for (Box* child : _children) {
        if (!child->Flows()) continue;
        float size, start;  // from the left, or from the top
        bool fill = child->_placement.size[axis] == FillSize;
        if (_flow.kind == Flow::Grid) {
            size = _flow.cell[axis];
            start = (axis == Axis::X ? index % columns : index / columns) * (size + _flow.gap[axis]);
            ++index;
        } else if (IsAlong(axis)) {
            size = fill ? std::max(0.f, left) / fills : child->Wish(axis);
            if (narrowing > 0) size -= child->Spare() * narrowing;
            start = place;
            place += size + gapAfter(*child);
        } else {
            size = fill ? room : child->Wish(axis);
            if (axis == Axis::X && size > room + Rounding) size = std::max(room, size - child->Spare());
            start = (room - size) * share;
        }
        child->_corner[axis] = axis == Axis::X ? _flow.left + start : _flow.bottom + room - start - size;
        child->Arrange(axis, size);
    }
}
}
