#include "dialog_force_exit.h"

#include "backend/environment.h"
#include "community.h"

namespace Orvane {
COMPONENT(DialogForceExit)

void DialogForceExit::OnCreated() {
    buttonConfirm->OnClick([] { Utils::OpenPage(Environment::Get().appUrl); });
}
}
