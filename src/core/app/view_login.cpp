#include "view_login.h"

#include <cmath>

#include "backend/game_configuration.h"
#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "engine/ui/curtain.h"
#include "engine/ui/motions.h"

namespace Orvane {
COMPONENT(ViewLogin)

void ViewLogin::OnFrame() {
    auto main = MainController::Instance();
    if (!main || _fades) return;

    Curtain& curtain = *GetNode().FindAbove<Curtain>();
    curtain.SetOpaque(!main->Initialized);
    curtain.MarkChanged();  // the hero moves
    if (std::exchange(_progress, main->InitStepProgress) != main->InitStepProgress) curtain.Hurry();

    progressBar->SetValue(main->InitStepProgress);
    progressText->Set(fmt::format("{:.0f}%", std::round(main->InitStepProgress * 100)));
    auto player = PlayerDataController::Instance();
    if (player && !player->UID.empty()) {
        progressText2->Set("UID: " + player->UID);
        progressText3->Set(fmt::format("v{} ({})", AppSettings::version, AppSettings::buildNumber));
    }
    if (!main->Initialized) return;

    constexpr float fadeSeconds = .35f;
    _fades = true;
    FadeTo(*_all, 0, fadeSeconds).Real().OnComplete([this] { GetNode().SetActive(false); });
}
}
