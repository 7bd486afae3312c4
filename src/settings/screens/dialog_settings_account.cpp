// The account section of the settings: signing in, linking, going on with the account's own game, signing out.
#include "analytics/button_log.h"
#include "backend/nakama_storage_api.h"
#include "backend/network_manager.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "dialog_settings.h"
#include "engine/base/log.h"
#include "settings/linked_account.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"
#include "ui/server_wait.h"

namespace Orvane {
namespace {
// Shared by the waits of sign-in, linking, moving the device and signing out, so all four complain
// with the same text.
constexpr const char* accountComplaint = "Network_Error_Dialog_title";
constexpr float LookUpSeconds = 7, LinkSeconds = 8, MoveDeviceSeconds = 6;
constexpr float FarewellSeconds = 1.5f, SecondTapSeconds = 1.5f;
}

void DialogSettings::BindAccount() {
    _google->OnClick([this] { OnClickLogin(GoogleLogin::Type); });
    _apple->OnClick([this] { OnClickLogin(AppleLogin::Type); });
    _facebook->OnClick([this] { OnClickLogin(FacebookLogin::Type); });
    _logOut->OnClick([this] { LogOut(); });

    Hear(_dialogAccountCheck->OnClose, [this] { LinkAccount(); });
    Hear(_dialogAccountCheck->OnConfirm, [this] { SetAsSecondaryDevice(); });
}

// Exactly one of the two nodes is on after this. The provider's name becomes part of a text key,
// so a new provider needs a text "sign_in_" plus its name.
void DialogSettings::RefreshAccountUI() {
    bool isSignedIn = LinkedAccount::IsSignedIn();
    _goLogin->SetActive(!isSignedIn);
    _goLoginOut->SetActive(isSignedIn);
    if (isSignedIn) _linkedWith->SetKey("sign_in_" + LinkedAccount::Provider());
}

// Another game may have taken the sign since the server was asked last.
Task<> DialogSettings::FollowAccount() {
    // Shown twice: at once from what is known already, so that the page need not wait for the
    // server, and again after the answer.
    RefreshAccountUI();
    co_await LinkedAccount::AskAgain();
    RefreshAccountUI();
}

// The provider is taken by value, so the coroutine keeps its own copy across the waits.
Task<> DialogSettings::OnClickLogin(std::string provider) {
    GameEventDataContainer::LogButtonInteractionDetail("login_" + provider, "settings", "");
    auto identity = co_await LinkedAccount::SignIn(provider);
    if (!identity) co_return GameUIController::ShowAlert("Login Fail!");

    // Kept in the dialog because the player's choice arrives later, through the handlers of
    // BindAccount, when this coroutine has ended.
    _authTemp = *identity;
    // Started only after the sign-in, so the time that the player spends there does not count
    // against the seconds.
    ServerWait wait(LookUpSeconds, accountComplaint);
    co_await NetRequestSetUserData::Request();  // whichever game is chosen, this one can go on elsewhere from here
    auto owner = co_await LinkedAccount::FindOwner(*identity);
    if (!owner) co_return wait.Fail();
    if (!wait.End()) co_return;
    // An account without a save leaves nothing to choose between, so it is linked without a
    // question.
    if (!owner->hasSave) co_return co_await LinkAccount();

    Open();  // the back key may have closed it meanwhile
    _dialogAccountCheck->UpdateNickName(owner->nickname);
    _dialogAccountCheck->UpdateLevel(std::to_string(owner->level));
    _dialogAccountCheck->Open();
}

Task<> DialogSettings::LinkAccount() {
    LogInfo("[LinkAccount] start.");
    ServerWait wait(LinkSeconds, accountComplaint);
    if (!co_await LinkedAccount::HijackLink(_authTemp)) co_return wait.Fail();

    // The result of End is not asked: the link stands by now, so the page has to show it even
    // after a late answer.
    wait.End();
    RefreshAccountUI();
    GameUIController::ShowAlert("logout_desc2");
}

Task<> DialogSettings::SetAsSecondaryDevice() {
    auto network = NetworkManager::Instance();
    network->IsStopNetwork = true;
    // The callback undoes both locks, the stopped network here and the check dialog's own, so that
    // the player can go on or try again.
    ServerWait wait(MoveDeviceSeconds, accountComplaint, [this, network] {
        network->IsStopNetwork = false;
        _dialogAccountCheck->_reqLock = false;
    });
    if (!co_await LinkedAccount::SetAsSecondaryDevice(_authTemp)) co_return wait.Fail();

    // Also when the answer comes too late: the server knows this device as the other account's now.
    wait.End();
    // Set once more, because the wait's callback may have switched the network on again before a
    // late answer came.
    network->IsStopNetwork = true;
    _dialogAccountCheck->Close();
    // Nothing here releases the input again, for the game quits as soon as the farewell has been
    // shown.
    MainController::Instance()->SetInputLock(true);
    GameUIController::ShowAlert("dialog_title_exit_game");

    co_await RealSeconds(FarewellSeconds);
    LinkedAccount::QuitForOtherAccount();
}

Task<> DialogSettings::LogOut() {
    GameEventDataContainer::LogButtonInteractionDetail("logout", "settings", "");
    // The first tap only arms the button and shows a hint; a second within 1.5 real seconds signs
    // out, and after that the timer sets the step back to 0.
    if (_logoutStep == 0) {
        _logoutStep = 1;
        After(SecondTapSeconds, [this] { _logoutStep = 0; }).Real().Of(*this);
        co_return GameUIController::ShowAlert("logout_desc");
    }

    GameUIController::HideAlert();
    ServerWait wait(LinkSeconds, accountComplaint);
    if (!co_await LinkedAccount::UnlinkPlatform()) co_return wait.Fail();

    wait.End();
    RefreshAccountUI();
}
}
