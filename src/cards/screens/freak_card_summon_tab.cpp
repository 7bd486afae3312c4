/*
 * Shows the balance of the tab's currency, dimmed at zero, and follows its changes while enabled.
 */
#include "freak_card_summon_tab.h"

#include "core/texts.h"
#include "data/save/player_data_controller.h"

namespace Orvane {
COMPONENT(FreakCardSummonTab)

void FreakCardSummonTab::OnEnabled() {
    HearWhileEnabled(PlayerDataController::Instance()->OnUpdateCurrency, [this](CurrencyType type) {
        if (type == currencyType) UpdateView();
    });
    // Changes made while the tab was disabled were not heard, so the balance is read again.
    UpdateView();
}

void FreakCardSummonTab::UpdateView() {
    constexpr Color none = Color::Hex(0xA79EB4);
    uint64_t balance = PlayerDataController::Instance()->GetCurrency(currencyType);
    amountText->Set(Utils::GetThousandCommaText(balance));
    amountText->SetColor(balance == 0 ? none : White);
}
}
