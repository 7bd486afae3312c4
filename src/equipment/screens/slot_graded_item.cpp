#include "slot_graded_item.h"

#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(SlotGradedItem)

void SlotGradedItem::SetGrade(int grade) {
    Grade = grade;
    gradeBackground->SetPicture(GameResourceController::GetGradedSlotBackgroundSprite(grade));
    gradeAlfabatIcon->SetPicture(GameResourceController::GetGradeAlfabatIcon(grade));
    gradeAlfabatIcon->SetNaturalSize();
    gradeAlfabatIcon->GetNode().SetActive(grade != 0);
}

void SlotGradedItem::SetEmpty(const std::string& background) {
    Grade = 0;
    gradeBackground->SetPicture(background);
    gradeAlfabatIcon->GetNode().SetActive(false);
}
}
