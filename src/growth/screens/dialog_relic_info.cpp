#include "dialog_relic_info.h"

#include <cmath>

#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/growth/relic_effect.h"
#include "data/save/growth/relics_data_set.h"
#include "data/save/player_data_controller.h"

namespace Orvane {
COMPONENT(DialogRelicInfo)

void DialogRelicInfo::OnEnabled() {
    if (auto main = MainController::Instance(); main && main->Initialized) UpdateView();
}

void DialogRelicInfo::UpdateView() {
    const RelicsDataSet& relics = PlayerDataController::Instance()->GetRelicsDataSet();
    int levels = 0;
    for (auto& relic : relics.relicDatas) levels += relic->level;
    _txtLevel->Set(std::to_string(levels));

    auto attack = Utils::GetThousandCommaText(std::lround(relics.GetRelicStatData(RelicEffect::AttackPer)));
    _txtAtk->SetSource([attack] { return ToLocalizedString("relics_attackPer_stats", attack); });
}
}
