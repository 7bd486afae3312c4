// The user interface's shared state: touches, keyboard, language and theme.
#pragma once
#include <functional>
#include "engine/base/geometry.h"
#include "engine/time/event.h"
#include "keyboard.h"
#include "touches.h"

namespace Orvane::inline Engine {

// Localisation: the texts by their keys. Whatever is on screen follows when the language changes.
class Language {
public:
    std::string Find(const std::string& key) const { return lookUp ? lookUp(key) : key; }
    std::function<std::string(const std::string&)> lookUp;
    Event<> onChanged;
};

class UserInterface {
public:
    UserInterface() : _outer(std::exchange(_current, this)) {}
    ~UserInterface() { _current = _outer; }
    UserInterface(const UserInterface&) = delete;
    static UserInterface& Get() { return *_current; }

    Touches touches;
    Keyboard keyboard;
    Language language;
    std::function<void(const std::string& name)> playSound;  // of presses
    Event<> onPopIn;                                         // a popover has come up

    // Screens hold the looks of all events side by side; only those of the present one are shown.
    void SetTheme(const std::string& name) {
        if (std::exchange(theme, name) != name) onThemeChanged.Raise();
    }
    std::string theme;
    Event<> onThemeChanged;

    // The window has lost the focus: the one in front hears of the end of all keys and fingers.
    void LetGo() {
        onLetGo.Raise();
        keyboard.LetGo();
        touches.LetGo();
    }
    Event<> onLetGo;
    bool hasPointer = true;  // else the mouse is outside the window

private:
    Subscription _keys = keyboard.onPress.Subscribe([this](Key) { touches.HearKey(); });
    Subscription _presses = touches.onPress.Subscribe([this](Vec2, Node*, bool) { keyboard.FinishComposing(); });
    UserInterface* _outer;
    static inline UserInterface* _current = nullptr;
};
}
