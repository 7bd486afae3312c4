// A button whose look follows a state. The look that its element gives it is that of Enabled; a ButtonStateOption says
// what differs in a state. A state is only a look: a Disabled button still clicks, and can say what is missing.
//
//   <ButtonCommon name="_claim" style="confirm" key="claim">
//     <ButtonStateOption state="Disabled" key="claimed"/>
//   </ButtonCommon>
#pragma once
#include "engine/ui/button.h"

namespace Orvane {

class ButtonCommon : public Button {
public:
    enum class State { Enabled, Disabled, Focused, Positive, Negative, None };

    // What is left empty stays as it is.
    struct Look {
        State state = State::Enabled;
        std::string key;
        std::string face, pressedFace, disabledFace;
        std::string iconSprite;
        Color textColor = White, buttonIconColor = White;
        bool isGrey = false;
    };

    State ButtonState() const { return buttonState; }
    void SetState(State state);
    void UpdateButton();  // a state without a look changes nothing

    void SetText(const std::string& label);    // in the player's language already
    void SetKey(const std::string& labelKey);  // for all states, from the next UpdateButton on

    // Each call adds one more run to a click, of the action that was given last: call it once.
    void AddListener(std::function<void()> action);
    void OnClickButton();
    std::function<void()> OnEventButton;

    State buttonState = State::Enabled;
    FIELDS_OF(Button, buttonState)

protected:
    void OnMade() override;
    void OnCopied() override { UpdateButton(); }

private:
    friend class ButtonStateOption;
    void Wear(const Look& look);

    std::vector<Look> buttonStateOptions;  // its own first; a later one holds over an earlier one of its state
};

// One look of the ButtonCommon in which it stands. It takes the styles of buttons.
class ButtonStateOption : public Component, public ButtonCommon::Look {
    void OnMade() override;

    FIELDS(state, key, face, pressedFace, disabledFace, iconSprite, textColor, buttonIconColor, isGrey)
};
}
