// The account-check panel of the settings: the account that has signed in has a game already. Which one goes on here?
// Its close key and the back key leave both games as they are.
#pragma once
#include "settings_panel.h"

namespace Orvane {

class DialogAccountCheck : public SettingsPanel {
public:
    void UpdateNickName(const std::string& name);
    void UpdateLevel(const std::string& levelText) { _accountCheckLevel->Set(levelText); }

    Event<> OnClose;    // the player stays with the game of this device
    Event<> OnConfirm;  // the player takes the account's
    bool _reqLock = false;

protected:
    void OnCreated() override;
    void OnOpened() override;

private:
    void OnClickClose();
    void OnClickConfirm();
    void Confirm();
    static void AskOnceMore(std::string_view question, std::function<void()> agree);

    Ref<Button> buttonClose, buttonConfirm;
    Ref<Text> _accountCheckNick, _accountCheckLevel, _ownNick, _ownLevel, _takeNote;
    FIELDS_OF(SettingsPanel, buttonClose, buttonConfirm, _accountCheckNick, _accountCheckLevel, _ownNick, _ownLevel,
              _takeNote)
};
}
