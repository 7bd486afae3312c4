#include "dialog_force_exit.h"

#include "backend/environment.h"
#include "engine/open_url.h"

namespace Orvane {
COMPONENT(DialogForceExit)

void DialogForceExit::OnCreated() {
    buttonConfirm->OnClick([this] { OnClickConfirm(); });
}

// A toast would lie beneath the start's screen, so the panel itself says that there is no page.
void DialogForceExit::OnClickConfirm() {
    const std::string& store = Environment::Get().appUrl;
    if (store.empty()) return _desc->SetKey("page_missing");

    OpenUrl(store);
}
}
