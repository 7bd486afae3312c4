#include "scroll_area.h"
#include "canvas.h"
#include "engine/drawing/painter.h"
#include "engine/game_loop.h"

namespace Orvane::inline Engine {

COMPONENT(ScrollView)

void ScrollArea::Stop() {
    _speed = _moved = _pace = 0;
    _shownOffset = _offset;  // the last step counts as no roll
    Tweens::Get().KillAllOf(*this);
}

void ScrollArea::ScrollTo(float offset) {
    Stop();
    Move(std::clamp(offset, 0.f, MaxOffset()));
    _shownOffset = _offset;
}

Tween ScrollArea::ScrollTo(float offset, float seconds, Engine::Ease ease) {
    Stop();
    return Animate(_offset, std::clamp(offset, 0.f, MaxOffset()), seconds, [this](float to) { Move(to); })
        .Ease(ease)
        .Real()
        .Of(*this);
}

void ScrollArea::Settle() {
    float before = _offset;
    Move(std::clamp(_offset, 0.f, MaxOffset()));
    _shownOffset += _offset - before;  // a leap is no roll
}

void ScrollArea::Move(float offset) {
    if (_offset == offset) return Place(offset);
    _offset = offset;
    Place(offset);
    onScroll.Raise();
}

bool ScrollArea::Opens(Vec2 at) const { return AreaOnScreen(GetNode()).Holds(at); }

void ScrollArea::OnDrag(Vec2, Vec2 step) {
    if (!std::exchange(_isHeld, true)) Stop();  // the finger wins over whatever moved it
    float way = sideways ? -step.x : step.y;
    bool isBeyond = _offset < 0 || _offset > MaxOffset();
    _moved += way;
    Move(_offset + way * (isBeyond ? .4f : 1.f));
}

bool ScrollArea::Scrolls() const {
    const Node* parent = GetNode().Parent();
    const ScrollArea* page = sideways && parent ? parent->FindAbove<ScrollArea>() : nullptr;
    return MaxOffset() > 0 && !(page && !page->sideways && page->Scrolls());
}

void ScrollArea::OnScroll(float lines) { ScrollTo(_offset - lines * wheelStep); }

void ScrollArea::OnFrame() {
    float time = GameClock::Get().RealDelta();
    if (time <= 0) return;
    float way = _offset - std::exchange(_shownOffset, _offset);
    // Where its end has stopped it, nobody has seen yet what lies there.
    _pace = _isHeld ? 0 : std::max(std::abs(way) / time, _pace * std::exp(-8 * time));
    if (_isHeld) {
        _speed = Lerp(_speed, std::exchange(_moved, 0.f) / time, .4f);  // what a throw begins with
        return;
    }
    float nearest = std::clamp(_offset, 0.f, MaxOffset());
    if (nearest != _offset) {  // back from beyond an end
        float to = Lerp(_offset, nearest, 1 - std::exp(-14 * time));
        _speed = 0;
        Move(std::abs(to - nearest) < .5f ? nearest : to);
    } else if (std::abs(_speed) > 8) {
        _speed *= std::exp(-3.5f * time);
        Move(_offset + _speed * time);
    }
}

void ScrollArea::OnDraw(Painter& painter) { painter.ClipTo(GetNode().Area()); }

void ScrollView::OnMade() {
    ScrollArea::OnMade();
    // Its beginning hangs on the window's, so that it may grow at any time.
    _content->EditPlacement([this](Placement& place) {
        place.anchorMin[ScrollAxis()] = place.anchorMax[ScrollAxis()] = place.pivot[ScrollAxis()] = sideways ? 0 : 1;
    });
}

void ScrollView::Place(float offset) {
    _content->EditPlacement([&](Placement& place) { place.at[ScrollAxis()] = sideways ? -offset : offset; });
}

void ScrollView::Reveal(const Node& node) {
    Rect area = (_content->WorldPlace().Inverse() * node.WorldPlace()).Bounds(node.Area());
    Rect content = _content->Area();
    float from = sideways ? area.x - content.x : content.Top() - area.Top(), length = area.Size()[ScrollAxis()];
    if (from < Offset())
        ScrollTo(from);
    else if (from + length > Offset() + Window())
        ScrollTo(from + length - Window());
}
}
