/*
 * Shows a condition by the letter and frame of its grade and the icon of its region; the alert is
 * switched separately and survives a new condition.
 */
#include "mate_task_condition_slot.h"

#include "data/tables/mate_rows.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(MateTaskConditionSlot)

void MateTaskConditionSlot::SetConditionData(MateCondition condition) {
    gradeIcon->SetPicture(GameResourceController::GetGradeAlfabatIcon(condition.grade));
    areaIcon->SetPicture(GameResourceController::GetRegionIcon(condition.region));
    bg->SetPicture(GameResourceController::GetGradedSlotBackgroundSprite(condition.grade));
}
}
