#include "cage_chances.h"

#include "core/texts.h"
#include "data/save/mates/mate_box_item.h"
#include "data/tables/spec_data_controller.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(CageChances)

void CageChances::UpdateChances(const CageSpecData& cage) {
    auto odds = SpecDataController::Instance()->GetCageProbabilitySpec(cage.probability_id);
    float sum = 0;
    for (auto* row : odds) sum += float(row->probability);

    for (size_t i = 0; i < _lines.size(); ++i) {
        _lines[i]->SetActive(i < odds.size());
        if (i >= odds.size()) continue;

        chanceGradeIcons[i]->SetPicture(GameResourceController::GetGradeIcon(odds[i]->grade));
        chanceGradeDesc[i]->Set(ToLocalizedString("grade_n_mate", MateBoxItem::Grade[odds[i]->grade]));
        chanceValues[i]->Set(Utils::LocalNumber(fmt::format("{:.1f}%", 100 * float(odds[i]->probability) / sum)));
    }
}
}
