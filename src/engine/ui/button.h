// A button. Its looks come from its style: a face for each state, a label, an icon.
//
//   _exit->OnClick([this] { SaveAndQuit(); });
#pragma once
#include "image.h"
#include "text.h"

namespace Orvane::inline Engine {

class Button : public Component, public Touchable {
public:
    std::string text, key, icon;                  // handed on to the label and the icon
    std::string face, pressedFace, disabledFace;  // pictures by state; without one the plain face is turned grey
    float sink = 8;                               // how far label and icon go down with a press
    float shrink = .96f;                          // of the whole, while it is held
    bool isEnabled = true;
    bool isGrey = false;
    std::string sound;
    Optional<Image> _face, _icon;
    Optional<Text> _label;
    FIELDS(text, key, icon, face, pressedFace, disabledFace, sink, shrink, isEnabled, isGrey, sound, _face, _icon,
           _label)

    void OnClick(std::function<void()> handler) { _clicks.push_back(std::move(handler)); }  // behind those there are
    void SetOnClick(std::function<void()> handler) {
        _clicks.clear();
        OnClick(std::move(handler));
    }
    Event<> onPress, onClick;
    Event<> onRelease;  // once after each onPress, however it ends

    void SetInteractable(bool enabled);  // false: grey, and takes no clicks
    void SetGrey(bool grey);             // only the look: its click can tell the player what is missing
    bool LooksGrey() const { return isGrey || !isEnabled; }
    void SetFace(const std::string& picture);
    bool IsHeld() const { return _isHeld; }
    double HeldSeconds() const;
    void Click();  // as if it had been pressed

    bool Clicks() const override { return true; }  // a disabled one too: nothing behind it gets its presses
    void OnPress(Vec2) override;
    void OnRelease(Vec2) override { Hold(false); }
    void OnLeave() override { Hold(false); }
    void OnClick() override;

protected:
    void OnMade() override;
    void OnDisabled() override;

    virtual void ShowState();  // face, label and icon, whenever it is pressed, let go or turned grey
    virtual void AnimatePress(bool held);
    void Repeat(const std::function<void()>& act);  // what a held press does anew: no click comes at its end

private:
    void Hold(bool held);
    std::vector<std::function<void()>> _clicks;
    bool _isHeld = false, _skipsClick = false;
    double _heldSince = 0;  // on the player's clock
    float _swelling = 1;
};
}
