// Hit testing and the routing of fingers, mouse and wheel.
//
// - The node drawn last at that place is hit. What is switched off, cut off by a scroll view or lets touches through is
//   not there. While the tutorial has a focus, only what lies in it or in the Spotlight can be hit.
// - Every node around the hit one hears OnPressedInside, whoever takes the press: there a dialog closes its panels.
// - The nearest one that clicks gets press, release and click; the nearest one that drags that way gets the drag. After
//   Slack units of the way the drag wins: the button hears OnLeave, so a list scrolls under its buttons and none fires.
// - A pointer that leaves a button ends its press, also when it comes back. A held button takes no second finger.
// - A press selects the nearest one that clicks, or nothing.
// - A press that comes too soon for what lies there now does nothing: it was meant for what lay there before. Quick
//   presses at one place are all meant for what the first of them hit, and none for what Startle has announced just
//   now. Whoever only steers or scrolls is always obeyed.
// - A press into a list that rolls by itself is meant for the list: it stops it, and may drag it on.
#pragma once
#include <algorithm>
#include <map>
#include "engine/scene/node.h"

namespace Orvane::inline Engine {

// The side of a component that can be touched. Places are in the canvas units of the screen.
class Touchable {
public:
    virtual ~Touchable() = default;
    virtual bool IsSolid() const { return true; }        // false: touches pass through to what lies below
    virtual bool Opens(Vec2) const { return true; }      // false: nothing of this branch is there at this place
    virtual bool FillsWindow() const { return false; }   // it is hit beyond its own area too
    virtual bool IgnoresFocus() const { return false; }  // its branch can be hit while the focus is elsewhere
    virtual bool Clicks() const { return false; }
    virtual bool Drags() const { return false; }
    virtual bool YieldsDrag(Vec2 /*way*/) const { return false; }  // to whoever drags around it
    virtual bool Scrolls() const { return false; }
    virtual bool ScrollsSideways() const { return false; }  // with a wheel that turns sideways
    virtual bool Rolls() const { return false; }  // by itself, so that what lies in it passes under the finger
    virtual void OnPressedInside(Vec2) {}
    virtual void OnPress(Vec2) {}
    virtual void OnDrag(Vec2 /*at*/, Vec2 /*step*/) {}
    virtual void OnDragEnd(Vec2) {}
    virtual void OnRelease(Vec2) {}  // after OnPress exactly one of OnRelease and OnLeave comes
    virtual void OnLeave() {}        // dragged away, switched off or covered: no click
    virtual void OnClick() {}
    virtual void OnScroll(float /*lines*/) {}  // upwards, or to the left
};

class Touches {
public:
    static constexpr float Slack = 16;

    Touches() : _outer(std::exchange(_current, this)) {}
    ~Touches() { _current = _outer; }
    Touches(const Touches&) = delete;
    static Touches& Get() { return *_current; }

    void Press(int finger, Vec2 at);
    void Move(int finger, Vec2 at);
    void Release(int finger, Vec2 at);
    void Scroll(Vec2 at, float lines, Axis wheel = Axis::Y);
    void LetGo();     // of all, where nobody will see them go up
    void EndFrame();  // a button that has gone while it was held is let go

    Node* Hit(Vec2 at) const;
    Node* KeyAt(Vec2 at) const;                     // what a press there would select
    std::vector<Vec2> Places() const;               // of all fingers that are down
    bool BeganThisFrame() const { return _began; }  // somewhere
    Event<Vec2, Node*, bool> onPress;  // anywhere, also on nothing, before anybody gets it; false: it is too soon
    Event<const Node&> onClick;        // of what clicks, also a disabled key, before it hears it itself

    Ref<Node> focus;     // only what lies in it can be hit
    Ref<Node> selected;  // by the last press
    Vec2 pointer;        // the mouse, also while nothing is pressed
    bool isLocked = false;

    double LastAct() const { return _lastAct; }  // of the player, on his clock: what comes at that moment is his doing
    void HearKey();                              // which is an act, too
    void ActAgain(const std::function<void()>& act);  // and so is what a held key repeats, while it does it

    bool IsTooSoon(Vec2 at) const;  // a press there
    void Startle(Node& newcomer);   // the player has not asked for it, and has to see it first
    void Calm(const Node& known);   // it is what he knows, after all
    bool IsUnseen(const Node& newcomer) const;
    void TurnOver(const Node& key);  // it means something else from now on

private:
    struct Touch {
        Vec2 start, last;
        Ref<Node> button, surface;
        bool isDragging = false;
    };
    bool IsHeld(const Node& button) const;
    bool IsOver(const Node& button, Vec2 at) const;
    static void ChooseSurface(Touch& touch, Vec2 way);
    static void LetGo(Touch& touch, bool all);
    std::map<int, Touch> _touches;
    bool _began = false;
    double _lastAct = -60;
    std::vector<std::pair<Ref<Node>, double>> _newcomers;  // with the moment from which each has been seen
    Ref<Node> _meant;                                      // by the last press that was not too soon
    Vec2 _meantAt;
    bool _isTurnedOver = false;  // since that press
    double _lastThere = -60;     // when a press or a held finger has found it there last
    double _pausesFrom = -60;    // until then another press there is one more of the same
    Touches* _outer;
    static inline Touches* _current = nullptr;
};
}
