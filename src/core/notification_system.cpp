/*
 * Lighting a node lights every ancestor. Clearing one makes its parent recount its children, and
 * this climbs until a node still has a lit child.
 */
#include "notification_system.h"

#include <algorithm>

namespace Orvane {

void Notification::SetValue(bool value) {
    _value = value;
    if (_parent) value ? _parent->SetValue(true) : _parent->Update();
    OnUpdateValue.Raise();
}

void Notification::Update() {
    _value = std::ranges::any_of(_children, [](auto& child) { return child.second->_value; });
    if (!_value) SetValue(false);
}

Notification& NotificationSystem::Find(std::string_view path) {
    Notification* node = &_root;
    while (!path.empty()) {
        std::string_view key = path.substr(0, path.find('/'));
        auto& child = node->_children[std::string(key)];
        if (!child) child = std::make_shared<Notification>(node);
        node = child.get();
        // The last key has no slash after it, so without the min one character too many would be
        // removed.
        path.remove_prefix(std::min(path.size(), key.size() + 1));
    }
    return *node;
}
}
