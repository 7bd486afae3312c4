#include "box_currency.h"

#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "game_resource_controller.h"

namespace Orvane {
COMPONENT(BoxCurrency)

void BoxCurrency::OnEnabled() {
    auto main = MainController::Instance();
    if (!main) return;

    if (playerDataDependency) HearWhileEnabled(main->OnGameInitialized, [this] { FollowWallet(); });
    HearWhileEnabled(PlayerDataController::Instance()->OnUpdateCurrency, [this](CurrencyType type) {
        if (type == currencyType) FollowWallet();
    });
    FollowWallet();
}

void BoxCurrency::FollowWallet() {
    if (playerDataDependency) return UpdateBox(Owned());
    if (_price) UpdatePrice(*_price);
}

void BoxCurrency::UpdateBox(uint64_t value) {
    std::string amount = Utils::GetThousandCommaText(value);
    if (!showPlayerDataAmountSuffix) return UpdateBox(amount);

    UpdateBox(fmt::format("{0}/{1}", Utils::GetThousandCommaText(Owned()), amount));
    ShowWhetherPayable(value);
}

void BoxCurrency::UpdatePrice(uint64_t price) {
    _price = price;
    UpdateBox(price);
    ShowWhetherPayable(price);
}

void BoxCurrency::SetCurrencyType(CurrencyType type) {
    currencyType = type;
    UpdateIcon();
    FollowWallet();
}

void BoxCurrency::UpdateIcon() { icon->SetPicture(GameResourceController::GetCurrencyIcon(currencyType)); }

uint64_t BoxCurrency::Owned() const {
    auto player = PlayerDataController::Instance();
    return player && player->HasPlayerData() ? player->GetCurrency(currencyType) : 0;
}

void BoxCurrency::ShowWhetherPayable(uint64_t price) {
    currencyValue->SetColor(GameResourceController::GetPriceColor(CanPay(price)));
}
}
