/*
 * Takes the picture from the costume's id, and the plate, letter and light from its grade.
 */
#include "icon_costume.h"

#include "data/tables/collection_rows.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(IconCostume)

void IconCostume::Init(const SkinSpecData& spec) {
    _imgIcon->SetPicture(GameResourceController::GetSkinIcon(spec.id));
    _imgBgGrade->SetPicture(GameResourceController::GetGradedSlotBackgroundSprite(spec.grad));
    _imgGradeAlafabat->SetPicture(GameResourceController::GetGradeAlfabatIcon(spec.grad));
    _imgGradeAlafabat->SetNaturalSize();
    // The light is optional, so a prefab without one skips this step.
    if (_imgLight) _imgLight->color = GameResourceController::GetSkinLightColor(spec.grad);
}
}
