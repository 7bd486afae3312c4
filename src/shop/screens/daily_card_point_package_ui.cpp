/*
 * Shows the panel once the monster cards are opened, and has its cells redraw themselves.
 */
#include "daily_card_point_package_ui.h"

#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "package_card_point_element.h"

namespace Orvane {
COMPONENT(DailyCardPointPackageUI)

void DailyCardPointPackageUI::OnCreated() {
    // Static, so the lambda can use it without a capture.
    static constexpr int days = 7;
    title->SetSource([] { return ToLocalizedString("shop_daily_card_pack_desc_3", days); });
}

void DailyCardPointPackageUI::UpdateView() {
    GetNode().SetActive(PlayerDataController::Instance()->Option().monsterCardOpened);

    for (int pack = 0; const auto& cell : products) {
        // The cell's place picks its pack, so it is set before the redraw.
        cell->packIndex = pack++;
        cell->UpdateView();
    }
}
}
