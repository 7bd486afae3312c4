#include "bg_grade_relic.h"

#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(BGGradeRelic)

void BGGradeRelic::SetGrade(int grade) {
    _imageBg->SetPicture(GameResourceController::GetGradeBgIcon(grade));
    _imageGrade->SetPicture(GameResourceController::GetGradeAlfabatIcon(grade));
    _light->color = GameResourceController::GetArtifactLightColor(grade);
}
}
