#include "dialog_copy_data.h"

#include "backend/environment.h"
#include "community.h"
#include "engine/this_machine.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(DialogCopyData)

void DialogCopyData::OnCreated() {
    buttonCopy->OnClick([this] { OnClickCopy(); });
    buttonDownload->OnClick([] { Utils::OpenPage(Environment::Get().appUrl); });
    _close->OnClick([this] { root->SetActive(false); });
}

void DialogCopyData::OnClickCopy() {
    if (CopyToClipboard(syncText->Shown())) GameUIController::ShowAlert("copy_desc");
}
}
