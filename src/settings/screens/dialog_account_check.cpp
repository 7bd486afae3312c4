#include "dialog_account_check.h"

#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "settings/linked_account.h"
#include "settings/nickname.h"
#include "ui/screens/dialog_ask.h"

namespace Orvane {
COMPONENT(DialogAccountCheck)

void DialogAccountCheck::OnCreated() {
    buttonClose->OnClick([this] { OnClickClose(); });
    buttonConfirm->OnClick([this] { OnClickConfirm(); });
}

void DialogAccountCheck::OnOpened() {
    auto player = PlayerDataController::Instance();
    Nickname::Show(*_ownNick, player->NickName);
    _ownLevel->Set(std::to_string(player->GetLevel()));
    _takeNote->SetKey(LinkedAccount::LeadsBackHere() ? "account_check_take_note" : "account_check_lose_note");
}

void DialogAccountCheck::UpdateNickName(const std::string& name) { Nickname::Show(*_accountCheckNick, name); }

void DialogAccountCheck::OnClickClose() {
    AskOnceMore("account_check_cut_off", [this] {
        Close();
        OnClose.Raise();
    });
}

void DialogAccountCheck::OnClickConfirm() {
    if (LinkedAccount::LeadsBackHere()) return Confirm();
    AskOnceMore("account_check_lose", [this] { Confirm(); });
}

void DialogAccountCheck::AskOnceMore(std::string_view question, std::function<void()> agree) {
    DialogAsk& ask = DialogAsk::Get();
    ask.SetTitle(ToLocalizedString("account_check_title"))
        .SetCotentText(ToLocalizedString(question))
        .SetOnEventOK(
            [agree] {
                DialogAsk::Leave();
                agree();
            },
            ToLocalizedString("ui_btn_yes"))
        .SetOnEventNO(DialogAsk::Leave, ToLocalizedString("ui_btn_no"));
    ask.Open();
}

void DialogAccountCheck::Confirm() {
    if (!std::exchange(_reqLock, true)) OnConfirm.Raise();
}
}
