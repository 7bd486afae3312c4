#include "save_warning.h"

#include "data/tables/spec_data_controller.h"
#include "engine/time/game_clock.h"

namespace Orvane {
COMPONENT(SaveWarning)

void SaveWarning::OnCreated() { GetNode().SurviveScenes(); }

void SaveWarning::OnFrame() {
    auto tables = SpecDataController::Instance();
    if (!tables || !tables->SpecInitialized) return;

    bool tellsOfDamage = !_isFailing && _damageSecondsLeft > 0;
    if (tellsOfDamage) _damageSecondsLeft -= GameClock::Get().RealDelta();

    _failing->SetActive(_isFailing);
    _damaged->SetActive(tellsOfDamage);
}
}
