#include "dialog_account_check.h"

#include "data/save/player_data_controller.h"
#include "settings/nickname.h"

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
}

void DialogAccountCheck::UpdateNickName(const std::string& name) { Nickname::Show(*_accountCheckNick, name); }

void DialogAccountCheck::OnClickClose() {
    Close();
    OnClose.Raise();
}

void DialogAccountCheck::OnClickConfirm() {
    if (!std::exchange(_reqLock, true)) OnConfirm.Raise();
}
}
