#include "dialog_nickname.h"

#include "backend/commands.h"
#include "backend/nakama_session_api.h"
#include "data/save/player_data_controller.h"
#include "dialog_settings.h"
#include "effects/orv_sound.h"
#include "settings/nickname.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"
#include "ui/screens/bar_top.h"
#include "ui/server_wait.h"

namespace Orvane {
COMPONENT(DialogNickname)

void DialogNickname::OnCreated() {
    inputField->EnterBy(*_confirm);
    Hear(inputField->onEntered, [this](const std::string&) { OnClickSetName(); });
    Hear(inputField->onChanged, [this](const std::string&) { OnValueChanged(); });
}

void DialogNickname::OnOpened() {
    inputField->SetValue(PlayerDataController::Instance()->NickName);
    inputField->Select();
    OnValueChanged();
}

void DialogNickname::OnValueChanged() {
    if (Nickname::CountLetters(inputField->Value()) > Nickname::MostLetters) {
        inputField->SetValue(Nickname::Cut(inputField->Value()));
        GameUIController::ShowAlert("local_372");
    }

    _letters->Set(fmt::format("{} / {}", Nickname::CountLetters(inputField->Value()), Nickname::MostLetters));
}

Task<> DialogNickname::OnClickSetName() {
    constexpr float AnswerSeconds = 6;
    if (reqLock) co_return;

    // What is typed from now on has not been through the filter.
    std::string name = inputField->Value();
    if (const char* objection = Nickname::FindObjection(name)) co_return GameUIController::ShowAlert(objection);

    reqLock = true;
    ServerWait wait(AnswerSeconds, "local_367", [this] { reqLock = false; });
    if (!co_await NakamaSessionApi::Instance()->EnsureSession()) co_return wait.Fail();

    auto check = co_await AnswerTo<ResPacketCheckNickname>(
        [name](auto handler) { NetRequestCheckNickname::Request(std::move(handler), name); });
    if (wait.IsOver() || !check || check->Status != "ok" || !check->data) co_return wait.Fail();
    if (check->data->exist) co_return wait.Fail("local_371");

    auto set = co_await AnswerTo<ResPacketSetNickname>(
        [name](auto handler) { NetRequestSetNickname::Request(std::move(handler), name); });
    if (!set || set->Status != "ok" || !set->data || !set->data->userInfo) co_return wait.Fail();

    wait.End();
    PlayerDataController::Instance()->SetNickname(set->data->userInfo->nickname);
    OnNicknameChanged();
}

void DialogNickname::OnNicknameChanged() {
    GameUIController::ShowAlert("local_366");
    ORVSound::PlaySound(UiSound::LevelUp);
    if (IsOpened()) Close();

    if (auto bar = BarTop::Instance()) bar->UpdateUserProfile();
    if (DialogManager::IsOpened(DialogType::DialogSettings))
        DialogManager::Instance()->GetDialog<DialogSettings>(DialogType::DialogSettings)->UpdateView();
}
}
