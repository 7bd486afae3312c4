/*
 * Shows just the time to the next refresh, without the day texts of the base class.
 */
#include "dialog_ranking_global.h"

#include "core/texts.h"
#include "rankings/ranking_data_controller.h"

namespace Orvane {
COMPONENT(DialogRankingGlobal)

void DialogRankingGlobal::RefreshTimeUI() {
    _txtRefresh->Set(ToLocalizedString("refresh_remain", TimeUntil(RankingDataController::Instance()->RefreshTime())));
}
}
