// Keyboard input: the keys that the game knows, and the text that an input method puts together.
#pragma once
#include <functional>
#include <set>
#include <string>
#include "engine/scene/node.h"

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
        FinishComposing();
        _down.insert(key);
        if (_writer && key != Key::Escape)
            onWritersKey.Raise(key, *_writer);
        else
            onPress.Raise(key);
    }
    void Release(Key key) { _down.erase(key); }
    void LetGo() {  // the window has lost the focus
        FinishComposing();
        _down.clear();
    }

    // An input method shows what it puts together, and writes it in the end. When the player goes on before, what he
    // sees counts as typed.
    void Compose(const std::string& text) {
        _composing = text;
        onComposing.Raise();
    }
    void Write(const std::string& text) {
        _composing.clear();
        onText.Raise(text);
    }
    void FinishComposing() {
        if (!_composing.empty()) Write(BeginAnew(true));
    }
    const std::string& Composing() const { return _composing; }

    Event<Key> onPress;
    Event<Key, const Node&> onWritersKey;  // who writes may change at it
    Event<std::string> onText;
    Event<> onComposing;

    void BeginWriting(const Node& writer) {
        _writer = writer;
        BeginAnew(false);
    }
    void EndWriting(const Node& writer) {  // unless it is somebody else's turn by now
        if (_writer != &writer) return;
        _writer = nullptr;
        BeginAnew(false);
    }
    const Node* Writer() const { return _writer.Get(); }
    std::function<void(bool goesOn)> onWriting;  // without what was composed so far; else it begins or ends

private:
    std::string BeginAnew(bool goesOn) {
        if (onWriting) onWriting(goesOn);
        return std::exchange(_composing, {});
    }

    Ref<const Node> _writer;
    std::string _composing;
    std::set<Key> _down;
};
}
