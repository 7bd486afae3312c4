/*
 * Follows the main controller's start-up progress frame by frame, shows it as bar and percentage,
 * and fades the view out once the game is initialized.
 */
#include "view_login.h"

#include <cmath>

#include "backend/game_configuration.h"
#include "backend/screens/dialog_net_work_error.h"
#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "engine/time/game_clock.h"
#include "engine/ui/curtain.h"
#include "engine/ui/motions.h"

namespace Orvane {
COMPONENT(ViewLogin)

void ViewLogin::OnFrame() {
    auto main = MainController::Instance();
    // Once the fade has begun nothing here runs again, so it is started only once.
    if (!main || _fades) return;

    Curtain& curtain = *GetNode().FindAbove<Curtain>();
    curtain.SetOpaque(!main->Initialized);
    curtain.MarkChanged();  // the hero moves
    bool isTold = DialogNetWorkError::Instance() && DialogNetWorkError::Instance()->IsActive();
    // Real time since the last progress; an open network error panel holds it at 0, so the delay
    // text does not show as well.
    _seconds = isTold ? 0 : _seconds + GameClock::Get().RealDelta();
    // exchange stores the new progress and returns the old: going from 0.2 to 0.4 hurries the
    // curtain and restarts the count.
    if (std::exchange(_progress, main->InitStepProgress) != main->InitStepProgress) {
        curtain.Hurry();
        _seconds = 0;
    }
    constexpr float patience = 10;
    _delay->Set(_seconds < patience ? "" : DialogNetWorkError::DelayText());

    progressBar->SetValue(main->InitStepProgress);
    progressText->Set(fmt::format("{:.0f}%", std::round(main->InitStepProgress * 100)));
    auto player = PlayerDataController::Instance();
    if (player && !player->UID.empty()) {
        progressText2->Set("UID: " + player->UID);
        progressText3->Set(AppSettings::VersionText());
    }
    if (!main->Initialized) return;

    constexpr float fadeSeconds = .35f;
    _fades = true;
    FadeTo(*_all, 0, fadeSeconds).Real().OnComplete([this] { GetNode().SetActive(false); });
}
}
