#include "text_input.h"
#include <SDL2/SDL.h>
#include <cmath>
#include "canvas.h"
#include "engine/time/game_clock.h"
#include "graphics.h"
#include "user_interface.h"

namespace Orvane::inline Engine {

COMPONENT(TextInput)

namespace {
bool IsInsideLetter(char byte) { return (byte & 0xC0) == 0x80; }

size_t Next(const std::string& text, size_t place) {
    while (place < text.size() && IsInsideLetter(text[++place])) {
    }
    return std::min(place, text.size());
}

size_t Before(const std::string& text, size_t place) {
    while (place > 0 && IsInsideLetter(text[--place])) {
    }
    return place;
}

int CountLetters(const std::string& text) {
    return int(std::count_if(text.begin(), text.end(), [](char byte) { return !IsInsideLetter(byte); }));
}
}

void TextInput::OnCreated() {
    auto& keyboard = UserInterface::Get().keyboard;
    Hear(keyboard.onText, [this](const std::string& text) {
        if (_takesKeys) Write(text);
    });
    Hear(keyboard.onComposing, [this] {
        if (!_takesKeys) return;
        if (_isAllSelected && !UserInterface::Get().keyboard.Composing().empty()) Handle(Key::Delete);
        Show();
    });
    Hear(keyboard.onWritersKey, [this](Key key, const Node& writer) {
        if (&writer == &GetNode()) Handle(key);
    });
    Show();
}

void TextInput::SetValue(const std::string& value) {
    _value = value;
    _caretPlace = value.size();
    _isAllSelected = false;
    Show();
}

void TextInput::Select() {
    Touches::Get().selected = GetNode();
    TakeKeys(true);
}

void TextInput::EnterBy(Button& key) {
    key.OnClick([this] {
        Select();
        onEntered.Raise(_value);
    });
}

void TextInput::OnPress(Vec2 at) {
    TakeKeys(true);
    _isAllSelected = false;
    float x = at.x - AreaOnScreen(_text->GetNode()).x;
    auto middle = [&](size_t letter) {
        return (WidthOf(_value.substr(0, letter)) + WidthOf(_value.substr(0, Next(_value, letter)))) / 2;
    };
    for (_caretPlace = 0; _caretPlace < _value.size() && middle(_caretPlace) <= x;)
        _caretPlace = Next(_value, _caretPlace);
    Show();
}

void TextInput::TakeKeys(bool takes) {
    if (std::exchange(_takesKeys, takes) == takes) return;
    _isAllSelected = false;
    auto& keyboard = UserInterface::Get().keyboard;
    takes ? keyboard.BeginWriting(GetNode()) : keyboard.EndWriting(GetNode());
    Show();
}

void TextInput::OnFrame() {
    if (_takesKeys && Touches::Get().selected != &GetNode()) TakeKeys(false);
    double now = GameClock::Get().RealNow();
    _caret->GetNode().SetActive(_takesKeys && std::fmod(now, 1.) < .6);
}

void TextInput::Write(const std::string& text) {
    if (_isAllSelected) SetValue("");

    std::string fits;
    int room = maxLetters ? maxLetters - CountLetters(_value) : 1 << 30;
    for (size_t at = 0, next; at < text.size() && room > 0; at = next) {
        next = Next(text, at);
        if (static_cast<unsigned char>(text[at]) < ' ') continue;  // line ends and the like
        fits += text.substr(at, next - at);
        --room;
    }
    _value.insert(_caretPlace, fits);
    _caretPlace += fits.size();
    Show();
    onChanged.Raise(_value);
}

void TextInput::Handle(Key key) {
    auto moveTo = [this](size_t place, bool selectsAll = false) {
        _caretPlace = place;
        _isAllSelected = selectsAll;
        Show();
    };
    auto erase = [&, this](size_t from, size_t to) {
        if (from == to) return;

        _value.erase(from, to - from);
        moveTo(from);
        onChanged.Raise(_value);
    };
    size_t end = _value.size();
    size_t left = _isAllSelected ? 0 : Before(_value, _caretPlace), right = Next(_value, _caretPlace);

    switch (key) {
        case Key::Left:
            return moveTo(left);
        case Key::Right:
            return moveTo(right);
        case Key::Home:
            return moveTo(0);
        case Key::End:
            return moveTo(end);
        case Key::SelectAll:
            return moveTo(end, /*selectsAll=*/!_value.empty());
        case Key::Backspace:
            return erase(left, _caretPlace);
        case Key::Delete:
            return erase(_isAllSelected ? 0 : _caretPlace, right);
        case Key::Enter:
            return onEntered.Raise(_value);
        case Key::Tab:
            return PassKeysOn();
        case Key::Copy:
            SDL_SetClipboardText(_value.c_str());
            return;
        case Key::Cut:
            SDL_SetClipboardText(_value.c_str());
            return erase(0, end);
        case Key::Paste:
            if (char* pasted = SDL_GetClipboardText()) {
                std::string text = pasted;
                SDL_free(pasted);
                Write(text);
            }
            return;
        default:
            return;
    }
}

// To the next field beside it; the last passes them to the first.
void TextInput::PassKeysOn() {
    std::vector<TextInput*> fields;
    GetNode().Parent()->CollectBelow(fields);
    std::erase_if(fields, [](const TextInput* field) { return !field->GetNode().IsActive(); });

    auto next = std::ranges::find(fields, this) + 1;
    TextInput& field = next == fields.end() ? *fields.front() : **next;
    TakeKeys(false);
    field.Select();
    field.Handle(Key::SelectAll);
}

float TextInput::WidthOf(const std::string& letters) const {
    if (letters.empty()) return 0;
    TextLayout layout(Graphics::Get().glyphs);
    layout.SetStyle(_text->Style());
    layout.SetText(letters);
    return layout.Measure().x;
}

void TextInput::Show() {
    std::string before = _value.substr(0, _caretPlace);
    if (_takesKeys) before += UserInterface::Get().keyboard.Composing();
    _text->Set(before + _value.substr(_caretPlace));
    if (_hint) _hint->GetNode().SetActive(_text->Shown().empty());
    // What is too long slides along, so that the caret is always seen.
    Node &text = _text->GetNode(), &caret = _caret->GetNode();
    Rect room = text.Parent()->Area();
    float width = WidthOf(before), last = room.w - caret.Area().w;
    _slide = std::min(_slide, std::max(0.f, text.Area().w - last));
    _slide = std::clamp(_slide, width - last, width);
    text.SetPosition({room.x - _slide - text.Area().x, text.Position().y});
    caret.SetPosition({room.x - _slide + width - caret.Area().x, caret.Position().y});

    _selection->GetNode().SetActive(_isAllSelected);
    _selection->GetNode().EditPlacement([&](Placement& place) { place.size.x = width - _slide; });
}
}
