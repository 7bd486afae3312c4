// What the player's side of a running game shares: touches, keys and the language of all texts.
#pragma once
#include <functional>
#include <set>
#include "engine/time/event.h"
#include "touches.h"

namespace Orvane::inline Engine {

enum class Key {
    None,
    Escape,
    Enter,
    Space,
    Tab,
    Backspace,
    Delete,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    W,
    A,
    S,
    D,
    N1,
    N2,
    N3,
    N4,
    Copy,
    Cut,
    Paste,
    SelectAll,
    F11,
};

// While somebody writes, all keys but Escape are his: the hero does not walk off with a "w".
class Keyboard {
public:
    bool IsDown(Key key) const { return !_writer && _down.contains(key); }
    void Press(Key key) {
        _down.insert(key);
        (_writer && key != Key::Escape ? onWritersKey : onPress).Raise(key);
    }
    void Release(Key key) { _down.erase(key); }
    void Write(const std::string& text) { onText.Raise(text); }  // as the input method has put it together
    void LetGo() { _down.clear(); }                              // the window has lost the focus

    Event<Key> onPress, onWritersKey;
    Event<std::string> onText;
    Event<std::string> onComposing;  // what the input method has not finished yet

    // Whoever writes says where on the canvas, for the input method's window.
    void BeginWriting(const Object& writer, Rect place) {
        _writer = writer;
        if (onWriting) onWriting(place);
    }
    void EndWriting(const Object& writer) {  // unless it is somebody else's turn by now
        if (_writer != &writer) return;
        _writer = nullptr;
        if (onWriting) onWriting({});
    }
    std::function<void(std::optional<Rect>)> onWriting;

private:
    Ref<const Object> _writer;
    std::set<Key> _down;
};

// Where texts by key come from. Whatever is on screen follows when the language changes.
class Language {
public:
    std::string Find(const std::string& key) const { return lookUp ? lookUp(key) : key; }
    std::function<std::string(const std::string&)> lookUp;
    Event<> onChanged;
};

class Interface {
public:
    Interface() : _outer(std::exchange(_current, this)) {}
    ~Interface() { _current = _outer; }
    Interface(const Interface&) = delete;
    static Interface& Get() { return *_current; }

    Touches touches;
    Keyboard keyboard;
    Language language;
    std::function<void(const std::string& name)> playSound;  // of presses

    // Screens hold the looks of all events side by side; only those of the present one are shown.
    void SetTheme(const std::string& name) {
        if (std::exchange(theme, name) != name) onThemeChanged.Raise();
    }
    std::string theme;
    Event<> onThemeChanged;

private:
    Interface* _outer;
    static inline Interface* _current = nullptr;
};
}
