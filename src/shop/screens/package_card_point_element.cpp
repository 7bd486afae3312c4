/*
 * Redraws a ticket pack's cell from its table row and the save: the save tells whether the pack at
 * packIndex runs and how many days remain, the row gives the count and the length on offer.
 */
#include "package_card_point_element.h"

#include "core/texts.h"
#include "data/save/game_play_data.h"
#include "data/save/player_data_controller.h"

namespace Orvane {
COMPONENT(PackageCardPointElement)

void PackageCardPointElement::UpdateView() {
    const ShopSpecData* row = Spec();
    if (!row) return;

    RefreshUI();
    cntRewards->Set(Utils::GetThousandCommaText(row->item_cnt_1));

    const GamePlayData& record = PlayerDataController::Instance()->GetGamePlayData();
    bool isRunning = record.CardDailyPackageInUse(packIndex);
    if (isRunning)
        ShowDays(*remainDays, std::chrono::days(record.GetRemainedDays(packIndex)));
    else
        ShowDays(*dayDesc, std::chrono::seconds(row->item_cnt_2));

    // Both lists follow the one flag, so a cell switches over as a whole.
    for (const auto& node : activeInUse) node->SetActive(isRunning);
    for (const auto& node : inactiveInUse) node->SetActive(!isRunning);
}
}
