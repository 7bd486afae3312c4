// The red dots: a tree of things that wait for the player, named by paths such as "shop/eqfree". A node is lit when it
// was set or when something below it is lit, so that the dot on a button follows the dots behind it.
#pragma once
#include <map>

#include "engine/time/event.h"

namespace Orvane {

class Notification {
public:
    explicit Notification(Notification* parent = nullptr) : _parent(parent) {}

    bool Value() const { return _value; }
    void SetValue(bool value);
    bool HasChildren() const { return !_children.empty(); }
    Event<> OnUpdateValue;  // whoever lies above hears it first

private:
    friend class NotificationSystem;
    void Update();

    Notification* _parent;
    std::map<std::string, std::shared_ptr<Notification>, std::less<>> _children;
    bool _value = false;
};

class NotificationSystem {
public:
    Notification& Find(std::string_view path);  // made where there is none, with all above it

private:
    Notification _root;
};
}
