#include "button_task.h"

#include "core/main_controller.h"
#include "data/save/game_play_data.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane {
COMPONENT(ButtonTask)

namespace {
constexpr Color Pale = White.WithAlpha(105.f / 255);
}

void ButtonTask::OnStarted() {
    MainController::Instance()->WhenInitialized(*this, [this] { UpdateState(); });
}

void ButtonTask::UpdateState() {
    auto player = PlayerDataController::Instance();
    bool isOpen = player->Option().taskOpened;
    taskImage->color = isOpen ? White : Pale;
    taskbgImage->color = taskImage->color;
    for (auto& part : taskRectsOnActivated) part->SetActive(isOpen);
    for (auto& part : taskRectsOnDeactivated) part->SetActive(!isOpen);
    if (isOpen) return;

    auto mission = player->GetCurrentMission();
    int current = mission ? mission->step - 1 : 0;
    int last = SpecDataController::Instance()->LastMissionStep();
    taskProgressText->Set(fmt::format("{:02}/{:02}", current, last));
    taskProgress->SetValue(float(current) / float(last));
}
}
