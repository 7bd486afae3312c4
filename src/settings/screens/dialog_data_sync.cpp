#include "dialog_data_sync.h"

#include "backend/commands.h"
#include "backend/nakama_session_api.h"
#include "backend/network_manager.h"
#include "engine/base/trimmed.h"
#include "ui/game_ui_controller.h"
#include "ui/server_wait.h"

namespace Orvane {
COMPONENT(DialogDataSync)

void DialogDataSync::OnCreated() {
    inputField->EnterBy(*buttonConfirm);
    Hear(inputField->onEntered, [this](const std::string&) { OnClickSync(); });
}

Task<> DialogDataSync::OnClickSync() {
    constexpr float AnswerSeconds = 6;
    if (reqLock) co_return;

    std::string code = Trimmed(inputField->Value());
    std::erase(code, ' ');  // they come along when it is pasted
    if (code.empty()) co_return GameUIController::ShowAlert("ui_dialog_set_sync_content_3");

    auto network = NetworkManager::Instance();
    reqLock = true;
    ServerWait wait(AnswerSeconds, "ui_failed_to_sync", [this, network] {
        reqLock = false;
        network->IsStopNetwork = false;
    });
    if (!co_await NakamaSessionApi::Instance()->EnsureSession() || wait.IsOver()) co_return wait.Fail();

    auto request = AnswerTo<ResPacketSetUserSyncData>(
        [code](auto handler) { NetRequestSetUserSyncData::Request(std::move(handler), code); });
    network->IsStopNetwork = true;
    auto answer = co_await request;
    if (!answer) co_return wait.Fail("ui_sync_failed_2");

    // Also when it comes too late: the next upload would write over the save that has arrived.
    if (answer->Status == "ok" && answer->data) {
        wait.End();
        network->IsStopNetwork = true;
        co_return OnSyncComplete.Raise(true);
    }

    if (!wait.End()) co_return;
    if (answer->Status != "failed") co_return OnSyncComplete.Raise(false);

    GameUIController::ShowAlert("sync_failed");
    Close();
}
}
