#include "box_currency.h"

#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "game_resource_controller.h"

namespace Orvane {
COMPONENT(BoxCurrency)

void BoxCurrency::OnEnabled() {
    auto main = MainController::Instance();
    if (!playerDataDependency || !main) return;

    HearWhileEnabled(main->OnGameInitialized, [this] { ShowOwned(); });
    HearWhileEnabled(PlayerDataController::Instance()->OnUpdateCurrency, [this](CurrencyType) { ShowOwned(); });
    ShowOwned();
}

void BoxCurrency::UpdateBox(uint64_t value) {
    std::string amount = Utils::GetThousandCommaText(value);
    if (!showPlayerDataAmountSuffix) return UpdateBox(amount);

    UpdateBox(fmt::format("{0}/{1}", Utils::GetThousandCommaText(Owned()), amount));
    ShowWhetherPayable(value);
}

void BoxCurrency::UpdatePrice(uint64_t price) {
    UpdateBox(price);
    ShowWhetherPayable(price);
}

void BoxCurrency::SetCurrencyType(CurrencyType type) {
    currencyType = type;
    UpdateIcon();
    ShowOwned();
}

void BoxCurrency::UpdateIcon() { icon->SetPicture(GameResourceController::GetCurrencyIcon(currencyType)); }

uint64_t BoxCurrency::Owned() const {
    auto player = PlayerDataController::Instance();
    return player && player->HasPlayerData() ? player->GetCurrency(currencyType) : 0;
}

void BoxCurrency::ShowOwned() {
    if (playerDataDependency) UpdateBox(Owned());
}

void BoxCurrency::ShowWhetherPayable(uint64_t price) {
    currencyValue->SetColor(GameResourceController::GetPriceColor(CanPay(price)));
}
}
