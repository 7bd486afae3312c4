#include "button.h"
#include "canvas.h"
#include "engine/game_loop.h"
#include "user_interface.h"

namespace Orvane::inline Engine {

COMPONENT(Button)

void Button::OnMade() {
    GetNode().GetBox();
    if (_label && !key.empty())
        _label->SetKey(key);
    else if (_label && !text.empty())
        _label->Set(text);
    if (_icon && !icon.empty()) {
        _icon->SetPicture(icon);
        _icon->GetNode().SetActive(true);
    }
    ShowState();
}

void Button::OnDisabled() {
    Hold(false);
    Tweens::Get().Kill({"button_", InstanceId()});
    GetNode().Swell(_swelling = 1);
}

void Button::SetInteractable(bool enabled) {
    if (std::exchange(isEnabled, enabled) == enabled) return;
    if (!enabled) Hold(false);
    ShowState();
}

void Button::SetGrey(bool grey) {
    if (std::exchange(isGrey, grey) == grey) return;
    // The second half of a double click would only be refused for what the first has done.
    if (grey && Touches::Get().selected == &GetNode()) Touches::Get().Startle(GetNode());
    if (!grey) Touches::Get().Calm(GetNode());
    ShowState();
}

void Button::SetFace(const std::string& picture) {
    face = picture;
    ShowState();
}

double Button::HeldSeconds() const { return _isHeld ? GameClock::Get().RealNow() - _heldSince : 0; }

void Button::OnPress(Vec2) {
    if (!isEnabled) return;
    auto& playSound = UserInterface::Get().playSound;
    if (playSound && !sound.empty()) playSound(sound);
    _skipsClick = false;
    Hold(true);
}

void Button::OnClick() {
    if (!_skipsClick) Click();
}

void Button::Click() {
    if (!isEnabled) return;
    auto clicks = _clicks;  // a click may exchange them
    for (auto& click : clicks) click();
    onClick.Raise();
}

void Button::Repeat(const std::function<void()>& act) {
    _skipsClick = true;
    Touches::Get().ActAgain(act);
}

void Button::Hold(bool held) {
    if (std::exchange(_isHeld, held) == held) return;
    ShowState();
    AnimatePress(held);
    if (!held) return onRelease.Raise();

    _heldSince = GameClock::Get().RealNow();
    onPress.Raise();
}

void Button::AnimatePress(bool held) {
    TweenId swelling{"button_", InstanceId()};
    Tweens::Get().Kill(swelling);
    Animate(_swelling, held ? shrink : 1, held ? .05f : .16f, [this](float to) { GetNode().Swell(_swelling = to); })
        .Ease(held ? Ease::OutQuad : Ease::OutBack)
        .Real()
        .Of(*this)
        .Id(swelling);
}

void Button::ShowState() {
    bool grey = LooksGrey();
    bool hasGreyFace = grey && !disabledFace.empty();
    bool sunk = _isHeld && !pressedFace.empty() && !hasGreyFace;

    if (_face && !face.empty()) _face->SetPicture(hasGreyFace ? disabledFace : sunk ? pressedFace : face);
    if (_face) _face->grey = grey && !hasGreyFace;
    if (_icon) _icon->grey = grey;
    for (Node* part : {_label ? &_label->GetNode() : nullptr, _icon ? &_icon->GetNode() : nullptr})
        if (part) part->Shift({0, sunk ? -sink : 0});
}
}
