#include "button.h"
#include "engine/game_loop.h"
#include "interface.h"

namespace Orvane::inline Engine {

COMPONENT(Button)

void Button::OnMade() {
    GetNode().GetBox();
    if (_label && !key.empty())
        _label->SetKey(key);
    else if (_label && !text.empty())
        _label->Set(text);
    if (_icon && !icon.empty()) _icon->SetPicture(icon), _icon->GetNode().SetActive(true);
    ShowState();
}
void Button::OnDisabled() { Hold(false); }

void Button::SetInteractable(bool enabled) {
    if (std::exchange(isEnabled, enabled) == enabled) return;
    if (!enabled) Hold(false);
    ShowState();
}
void Button::SetFace(const std::string& picture) {
    face = picture;
    ShowState();
}
double Button::HeldSeconds() const { return _isHeld ? GameClock::Get().RealNow() - _heldSince : 0; }

void Button::OnPress(Vec2) {
    Hold(true);
    auto& playSound = Interface::Get().playSound;
    if (playSound && !sound.empty()) playSound(sound);
    onPress.Raise();
}
void Button::OnRelease(Vec2) {
    Hold(false);
    onRelease.Raise();
}
void Button::OnLeave() {
    Hold(false);
    onRelease.Raise();
}
void Button::OnClick() {
    if (!_wasHeldLong) Click();
}
void Button::Click() {
    if (!isEnabled) return;
    auto clicks = _clicks;  // a click may exchange them
    for (auto& click : clicks) click();
    onClick.Raise();
}

void Button::Hold(bool held) {
    if (std::exchange(_isHeld, held) == held) return;
    _heldSince = GameClock::Get().RealNow();
    ShowState();
    TweenId holding{"button_hold_", InstanceId()};
    Tweens::Get().Kill(holding);
    if (held) _wasHeldLong = false;
    if (held && holdSeconds > 0)
        After(holdSeconds,
              [this] {
                  _wasHeldLong = true;
                  onHold.Raise();
              })
            .Real()
            .Of(*this)
            .Id(holding);
    Vec2 from = GetNode().Scale(), to = held ? Vec2{shrink, shrink} : Vec2{1, 1};
    Tweens::Get().Kill({"button_", InstanceId()});
    Animate(from, to, held ? .05f : .16f, [node = Ref<Node>(GetNode())](Vec2 scale) { node->SetScale(scale); })
        .Ease(held ? Ease::OutQuad : Ease::OutBack)
        .Real()
        .Of(*this)
        .Id({"button_", InstanceId()});
}
void Button::ShowState() {
    bool sunk = _isHeld && !pressedFace.empty();
    if (_face && !face.empty()) {
        _face->SetPicture(!isEnabled && !disabledFace.empty() ? disabledFace : sunk ? pressedFace : face);
        _face->grey = !isEnabled && disabledFace.empty();
    }
    for (Node* part : {_label ? &_label->GetNode() : nullptr, _icon ? &_icon->GetNode() : nullptr})
        if (part) part->Shift({0, sunk ? -sink : 0});
    if (_icon) _icon->grey = !isEnabled;
}
}
