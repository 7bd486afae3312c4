// The root of the running game: whether it has started, and what every part of it reaches.
#pragma once
#include "mono_singleton.h"
#include "notification_system.h"

namespace Orvane {

class MainController : public MonoSingleton<MainController> {
public:
    bool Initialized = false;  // the save is there and everything is set up
    Event<> OnGameInitialized;
    bool StopSave = false;     // the save has moved to another account: nothing of it is written any more

    void SetNotification(std::string_view path, bool value) { _notifications.Find(path).SetValue(value); }
    Notification& GetNotification(std::string_view path) { return _notifications.Find(path); }

private:
    NotificationSystem _notifications;
    FIELDS()
};
}
