#include "button.h"
#include "canvas.h"
#include "engine/game_loop.h"
#include "hurry.h"
#include "user_interface.h"

namespace Orvane::inline Engine {

COMPONENT(Button)

void Button::OnMade() {
    GetNode().GetBox();
    settles |= wantsPause;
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

void Button::OnEnabled() {
    if (settles) Settle();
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
    if (grey && WasJustClicked()) Settle();  // the second half of a double click would only be refused
    ShowState();
}

void Button::SetFace(const std::string& picture) {
    face = picture;
    ShowState();
}

double Button::HeldSeconds() const { return _isHeld ? GameClock::Get().RealNow() - _heldSince : 0; }

void Button::Settle() { _cameAt = GameClock::Get().RealNow(); }

bool Button::WasJustClicked() const { return GameClock::Get().RealNow() < _clickedAt + HurrySeconds; }

void Button::OnPress(Vec2 at) {
    if (!isEnabled) return;
    auto& playSound = UserInterface::Get().playSound;
    if (playSound && !sound.empty()) playSound(sound);
    _skipsClick = IsMeantForPast(at);
    if (_skipsClick) _skippedAt = GameClock::Get().RealNow();
    Hold(true);
}

bool Button::IsMeantForPast(Vec2 press) const {
    constexpr float pause = .45f, pressingOn = 2, longestDraw = 10, fingertip = 80;
    double now = GameClock::Get().RealNow(), windowClosedAt = UserInterface::Get().windowClosedAt;
    double changedAt = settles ? std::max(_cameAt, windowClosedAt) : _cameAt;

    // Whoever has touched another place since the screen changed there, or has changed it by that, means what he sees.
    const Touches::End& last = Touches::Get().lastEnd;
    if (last.when >= changedAt && (press - last.at).SquaredLength() > fingertip * fingertip) return false;
    if (!wantsPause) return now < changedAt + HurrySeconds;

    // So does whoever presses on where he has drawn, to draw again. Others are given time to notice.
    bool drawsAgain = _clickedAt >= windowClosedAt && now < _clickedAt + longestDraw;
    bool pressesOn = !drawsAgain && now < std::min(_skippedAt + pause, changedAt + pressingOn);
    return now < changedAt + pause || pressesOn;
}

void Button::OnClick() {
    if (_skipsClick) return;

    _clickedAt = GameClock::Get().RealNow();
    Click();
}

void Button::Click() {
    if (!isEnabled) return;
    auto clicks = _clicks;  // a click may exchange them
    for (auto& click : clicks) click();
    onClick.Raise();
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
