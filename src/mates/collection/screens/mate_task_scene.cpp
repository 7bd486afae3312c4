/*
 * Show sets the pictures, the rolling speeds and the visible mates from the state of the task, and
 * OnFrame keeps the mates bobbing. The rolling starts and stops only in Show, so it has to be
 * called again when the state changes.
 */
#include "mate_task_scene.h"

#include <numbers>

#include "data/save/mates/mate.h"
#include "data/save/mates/mate_box_item.h"
#include "data/save/mates/mate_task.h"
#include "data/tables/mate_rows.h"
#include "engine/time/game_clock.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(MateTaskScene)

namespace {
constexpr float HorizonPace = .3f;  // of the ground's
}

void MateTaskScene::Show(MateTask& task) {
    const MateTaskSpecData& row = *task.Spec();
    gradeIconText->Set(MateBoxItem::Grade[row.task_grade]);
    gradeIcon->color = GameResourceController::GetGradeColor(row.task_grade);

    bool isOnTheRoad = task.TaskState() == MateTask::State::InProgress;
    // Units a second become tiles a second: with tile.x at 350, a speed of 35 gives -0.1. The
    // horizon gets 0.3 of that.
    float tilesASecond = isOnTheRoad ? -speed / areaImage->tile.x : 0;
    areaImage->SetPicture(fmt::format("expeditions/{}-ground", row.area_image_id));
    areaImage->scroll = {tilesASecond, 0};
    _horizon->SetPicture(fmt::format("expeditions/{}-horizon", row.area_image_id));
    _horizon->scroll = {tilesASecond * HorizonPace, 0};

    for (size_t place = 0; place < mateImages.size(); ++place) {
        bool isTaken = isOnTheRoad && place < task.inProgress.size();
        mateImageRoots[place]->SetActive(isTaken);
        if (!isTaken) continue;

        const auto& mate = task.inProgress[place];
        mateImages[place]->SetPicture(
            GameResourceController::GetMateSprite(Mate::GetSpriteId(mate.mateId, mate.grade)));
    }
}

// They bob, each out of step with the one before.
void MateTaskScene::OnFrame() {
    constexpr double height = 9, secondsUp = 1, lag = .7;
    double time = GameClock::Get().RealNow();

    for (const auto& mate : mateImages) {
        // The cosine shifts a picture from 0 to 9 in one second and brings it back in the next;
        // each later picture is 0.7 seconds behind.
        mate->GetNode().Shift({0, float(height * (1 - std::cos(std::numbers::pi * time / secondsUp)) / 2)});
        time -= lag;
    }
}
}
