// Keyboard input: the keys that the game knows, and the text that an input method puts together.
#pragma once
#include <functional>
#include <optional>
#include <set>
#include <string>
#include "engine/base/geometry.h"
#include "engine/time/event.h"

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

// While somebody writes, all keys but Escape are the writer's: the hero does not walk off with a "w".
class Keyboard {
public:
    bool IsDown(Key key) const { return !_writer && _down.contains(key); }
    void Press(Key key) {
        _down.insert(key);
        if (_writer && key != Key::Escape)
            onWritersKey.Raise(key, *_writer);
        else
            onPress.Raise(key);
    }
    void Release(Key key) { _down.erase(key); }
    void Write(const std::string& text) { onText.Raise(text); }  // as the input method has put it together
    void LetGo() { _down.clear(); }                              // the window has lost the focus

    Event<Key> onPress;
    Event<Key, const Object&> onWritersKey;  // who writes may change at it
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
    bool IsWriting() const { return bool(_writer); }
    std::function<void(std::optional<Rect>)> onWriting;

private:
    Ref<const Object> _writer;
    std::set<Key> _down;
};
}
