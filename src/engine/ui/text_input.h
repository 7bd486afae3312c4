// A text field of one line, with whatever input method the machine has. It takes keys while it is the selected
// thing on screen.
#pragma once
#include "button.h"
#include "user_interface.h"

namespace Orvane::inline Engine {

class TextInput : public Component, public Touchable {
public:
    int maxLetters = 0;  // 0: any number
    Ref<Text> _text;
    Ref<Image> _caret, _selection;
    Optional<Text> _hint;  // shown while it is empty
    FIELDS(maxLetters, _text, _caret, _selection, _hint)

    const std::string& Value() const { return _value; }
    void SetValue(const std::string& value);
    void Select();              // as if it had been pressed
    void EnterBy(Button& key);  // which does what the enter key does, and leaves the field selected too
    Event<std::string> onChanged;
    Event<std::string> onEntered;  // with the enter key, or the one that does the same

    bool Clicks() const override { return true; }
    void OnPress(Vec2 at) override;

protected:
    void OnCreated() override;
    void OnFrame() override;
    void OnDisabled() override { TakeKeys(false); }

private:
    void TakeKeys(bool takes);
    void Write(const std::string& text);
    void Handle(Key key);
    void PassKeysOn();
    void Show();
    float WidthOf(const std::string& letters) const;

    std::string _value;
    size_t _caretPlace = 0;  // bytes
    float _slide = 0;        // how far a text that is too long has gone to the left
    bool _takesKeys = false;
    bool _isAllSelected = false;  // what is written next takes the place of the text
};
}
