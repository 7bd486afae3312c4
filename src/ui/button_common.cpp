#include "button_common.h"

namespace Orvane {
COMPONENT(ButtonCommon)
TRAIT(ButtonStateOption)

void ButtonStateOption::OnMade() {
    if (auto* button = GetNode().FindAbove<ButtonCommon>()) button->buttonStateOptions.push_back(*this);
}

void ButtonCommon::OnMade() {
    Button::OnMade();

    Look own{.key = key, .face = face, .pressedFace = pressedFace, .disabledFace = disabledFace, .iconSprite = icon};
    if (_label) own.textColor = _label->Style().color;
    buttonStateOptions.insert(buttonStateOptions.begin(), own);
    UpdateButton();
}

void ButtonCommon::SetState(State state) {
    bool turns = std::exchange(buttonState, state) != state;
    // The second half of a double click must not take back the first.
    if (turns && (state == State::Positive || state == State::Negative)) Touches::Get().TurnOver(GetNode());
    UpdateButton();
}

void ButtonCommon::UpdateButton() {
    if (std::ranges::count(buttonStateOptions, buttonState, &Look::state) == 0) return;

    // Nothing of the last state may stay but its label, which a screen may have set itself.
    Look own = buttonStateOptions.front();
    own.key.clear();
    bool wasGrey = std::exchange(isGrey, false);
    Wear(own);

    for (const Look& look : buttonStateOptions)
        if (look.state == buttonState) Wear(look);
    SetGrey(std::exchange(isGrey, wasGrey));
    ShowState();
}

void ButtonCommon::Wear(const Look& look) {
    isGrey = isGrey || look.isGrey;
    if (!look.face.empty()) {
        face = look.face;
        pressedFace = look.pressedFace;
        disabledFace = look.disabledFace;
    }

    if (_label) {
        _label->SetColor(look.textColor);
        if (!look.key.empty()) _label->SetKey(look.key);
    }

    if (_icon) {
        _icon->color = look.buttonIconColor;
        if (!look.iconSprite.empty()) _icon->SetPicture(look.iconSprite);
    }
}

void ButtonCommon::SetText(const std::string& label) { _label->Set(label); }

void ButtonCommon::SetKey(const std::string& labelKey) {
    for (Look& look : buttonStateOptions) look.key = labelKey;
}

void ButtonCommon::AddListener(std::function<void()> action) {
    OnEventButton = std::move(action);
    OnClick([this] { OnClickButton(); });
}

void ButtonCommon::OnClickButton() {
    if (auto action = OnEventButton) action();  // a copy: it may put another in its place
}
}
