/*
 * Offers a number of cards from whichever pack the summon page has selected; the price is worked
 * out afresh from that pack, and a press is passed to the page, which charges and draws.
 */
#include "freak_card_summon_button.h"

#include "cards/monster_card_system.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "freak_card_summon_ui.h"

namespace Orvane {
COMPONENT(FreakCardSummonButton)

void FreakCardSummonButton::OnCreated() {
    ButtonCurrency::OnCreated();
    OnEventSubCurrency = [this](ButtonCurrency&) {
        FreakCardSummonUI::Instance()->OnClickSummonButton(summonType, animating);
    };
}

void FreakCardSummonButton::OnEnabled() {
    ButtonCurrency::OnEnabled();
    // The selected pack may have changed while the button was disabled.
    UpdateView();
}

void FreakCardSummonButton::UpdateView() {
    SetCurrencyType(FreakCardSummonUI::SelectedPack().currencyType);
    UpdateButton(Price());
    UpdateButtonText(ToLocalizedString("moster_card_summon_button", MonsterCardSystem::GetSummonCount(summonType)));
}

bool FreakCardSummonButton::CanDraw() const {
    // Only compares; the tickets are taken in OnClickSummonButton.
    return PlayerDataController::Instance()->CurrencyIsEnough(FreakCardSummonUI::SelectedPack().currencyType, Price());
}

uint64_t FreakCardSummonButton::Price() const {
    // The cost is per card: at 5 tickets, 10 cards make 50.
    return FreakCardSummonUI::SelectedPack().cost * uint64_t(MonsterCardSystem::GetSummonCount(summonType));
}
}
