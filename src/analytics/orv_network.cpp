#include "orv_network.h"

#include <cmath>

#include "backend/environment.h"
#include "core/main_controller.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "engine/scene/prefab.h"
#include "engine/stores/data_folder.h"
#include "orvane_game_event.h"

namespace Orvane {
COMPONENT(ORVNetwork)

namespace {
bool IsGameReady() {
    auto main = MainController::Instance();
    return main && main->Initialized;
}
}

void ORVNetwork::OnStarted() {
    enabled.Start([this] { return Wait(); });
}

Routine ORVNetwork::Wait() {
    co_await Until(IsGameReady);
    OrvaneGameEvent::Initialize(Environment::Get().ORVANE_AOS_KEY, PlayerDataController::Instance()->UID);
    StepCheck(-1);
}

// A hundredth for every frame that is played; -1 after the last step.
void ORVNetwork::OnFrame() {
    if (!IsGameReady()) return;
    double& playTime = PlayerDataController::Instance()->GetPlayerData().stepPlayTimeNew;
    if (playTime != -1) playTime = std::round((playTime + 0.01) * 1000) / 1000;
}

void ORVNetwork::StepCheck(int64_t stage) {
    constexpr int lastStep = 12, firstStages[lastStep] = {2, 5, 10, 20, 30, 40, 45, 60, 80, 100, 200, 250};
    auto player = PlayerDataController::Instance();
    if (player->SyncCompleted()) return;
    int step = static_cast<int>(std::ranges::upper_bound(firstStages, stage) - firstStages);
    std::string key = "STEP_NEW_0630_" + std::to_string(step);
    if (FileStore().GetInt(key) == 1) return;
    FileStore().SetInt(key, 1);
    double& playTime = player->GetPlayerData().stepPlayTimeNew;
    OrvaneGameEvent::ReportProgress(step, playTime, player->GetPlayerDataString());
    playTime = step == lastStep ? -1 : 0;
}
}
