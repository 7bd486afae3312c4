// Scroll views. The content follows the finger and the wheel, runs on after a throw, and gives a
// little at its ends. What lies beyond the window is neither seen nor touched.
#pragma once
#include "engine/scene/prefab.h"
#include "engine/time/tween.h"
#include "touches.h"

namespace Orvane::inline Engine {

class ScrollArea : public Component, public Touchable {
public:
    bool sideways = false;
    float wheelStep = 120;  // canvas units a line of the wheel
    FIELDS(sideways, wheelStep)

    float Offset() const { return _offset; }  // from the top, or from the left
    float MaxOffset() const { return std::max(0.f, Length() - Window()); }
    float Position() const { return MaxOffset() > 0 ? _offset / MaxOffset() : 0; }  // 0 at the beginning, 1 at the end
    void ScrollTo(float offset);
    Tween ScrollTo(float offset, float seconds, Engine::Ease ease = Engine::Ease::OutQuad);
    void SetPosition(float position) { ScrollTo(position * MaxOffset()); }
    Event<> onScroll;

    bool IsSolid() const override { return true; }
    bool Opens(Vec2 at) const override;
    bool Drags() const override { return MaxOffset() > 0; }
    bool YieldsDrag(Vec2 way) const override { return std::abs(way.x) > std::abs(way.y) != sideways; }
    bool ScrollsSideways() const override { return sideways && MaxOffset() > 0; }
    bool Scrolls() const override;                       // a row within a page leaves the wheel to the page
    bool Rolls() const override { return _pace > 100; }  // slower, a key stays under the finger
    void OnPressedInside(Vec2) override { Stop(); }
    void OnDrag(Vec2 at, Vec2 step) override;
    void OnDragEnd(Vec2) override { _isHeld = false; }
    void OnScroll(float lines) override;

protected:
    virtual float Length() const = 0;  // of all there is
    virtual void Place(float offset) = 0;
    float Window() const { return GetNode().Area().Size()[ScrollAxis()]; }
    Axis ScrollAxis() const { return sideways ? Axis::X : Axis::Y; }
    void Settle();  // after its length has changed

    void OnMade() override { GetNode().GetBox(); }
    void OnFrame() override;
    void OnDraw(Painter& painter) override;

private:
    void Stop();
    void Move(float offset);
    float _offset = 0, _speed = 0, _moved = 0;
    float _shownOffset = 0, _pace = 0;  // in the last frame; how fast it goes by itself, or has gone just now
    bool _isHeld = false;
};

// Around one node of any size.
class ScrollView : public ScrollArea {
public:
    Ref<Node> _content;
    FIELDS_OF(ScrollArea, _content)
    void Reveal(const Node& node);  // one that lies in the content

protected:
    float Length() const override { return _content->Area().Size()[ScrollAxis()]; }
    void Place(float offset) override;
    void OnMade() override;
    void OnStarted() override { Settle(); }
};
}
