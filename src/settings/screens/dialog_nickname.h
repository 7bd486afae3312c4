// The nickname dialog: the device tests the name, then the server, whose answer is what the player is called.
#pragma once
#include "engine/ui/text_input.h"
#include "ui/dialog_model.h"

namespace Orvane {

class DialogNickname : public DialogModel {
protected:
    void OnCreated() override;
    void OnOpened() override;

private:
    void OnValueChanged();
    Task<> OnClickSetName();
    void OnNicknameChanged();

    bool reqLock = false;

    Ref<TextInput> inputField;
    Ref<Text> _letters;
    Ref<Button> _confirm;
    FIELDS_OF(DialogModel, inputField, _letters, _confirm)
};
}
