// Component: one ability of a node. Its hooks run synchronously inside the call that causes them, in this order:
//   created (once, at the first activation, children and fields ready) → enabled (each activation)
//   → started (once, before its first step or frame) → step, frame, late frame → disabled → destroyed
// A failure ends that hook only and is logged.
#pragma once
#include <string>

#include "engine/time/event.h"

namespace Orvane::inline Engine {

class Node;
class Painter;

class Component : public Object {
public:
    Component() = default;
    Node& GetNode() const { return *_node; }
    bool IsActive() const { return _isEnabled; }  // switched on, and all nodes above too
    void SetEnabled(bool enabled);                // this component alone
    bool IsSwitchedOn() const { return _isSwitchedOn; }
    template <class T> T* Find() const;  // another component of the same node

    Period enabled;

    // The prefab's side, made from the FIELDS of the class.
    virtual bool ReadField(std::string_view field, const std::string& value) = 0;
    virtual bool TakeNamed(std::string_view field, int place, Component& named) = 0;
    virtual std::string MissingFields() const = 0;
    virtual void CopyFields(const Component& from, const class CopyMap& map) = 0;

    // Keeps a subscription as long as this component lives.
    template <class Event, class Handler> void Hear(Event& event, Handler handler) {
        _heard.push_back(event.Subscribe(std::move(handler)));
    }

protected:
    virtual void OnMade() {}    // fields are filled, nothing is switched on yet: for what the layout needs to know
    virtual void OnCopied() {}  // as a template's copy it has the template's values by now
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    virtual void OnStarted() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}

    // Keeps a subscription until this component is next disabled: call it in OnEnabled. While it is disabled, nothing
    // is heard.
    template <class Event, class Handler> void HearWhileEnabled(Event& event, Handler handler) {
        HearWhileEnabled(event.Subscribe(std::move(handler)));
    }
    void HearWhileEnabled(Subscription subscription) {
        if (_isEnabled) _heardWhileEnabled.push_back(std::move(subscription));
    }

private:
    // Override these, but never call them: they strike a class that has no hook of its own from the loop's lists.
    virtual void OnStep() { _hears &= ~Step; }
    virtual void OnFrame() { _hears &= ~Frame; }
    virtual void OnLateFrame() { _hears &= ~LateFrame; }
    virtual void OnDraw(Painter&) { _hears &= ~Drawing; }            // below its children
    virtual void OnDrawAbove(Painter&) { _hears &= ~DrawingAbove; }  // above them
    virtual void OnPause(bool /*paused*/) { _hears &= ~Pause; }      // the application was put away, or has come back

    friend class Node;
    friend class GameLoop;
    friend class Prefabs;
    enum Hears { Step = 1, Frame = 2, LateFrame = 4, Drawing = 8, DrawingAbove = 16, Pause = 32 };
    void Attach(Node& node);
    void Refresh();  // enabled or disabled, as its node and its own switch say
    void End();

    Node* _node = nullptr;
    std::unique_ptr<Pin> _nodesMemory;
    std::vector<Subscription> _heard, _heardWhileEnabled;
    int _hears = Step | Frame | LateFrame | Drawing | DrawingAbove | Pause;
    bool _isSwitchedOn = true, _isCreated = false, _isEnabled = false, _isStarted = false;
};
}
