#include "ui_element_currency.h"

#include "core/count_text.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "game_resource_controller.h"

namespace Orvane {
COMPONENT(UIElementCurrency)

namespace {
constexpr float countSeconds = .3f;
}

void UIElementCurrency::OnMade() { icon->SetPicture(GameResourceController::GetCurrencyIcon(currencyType)); }

void UIElementCurrency::OnCreated() {
    if (auto main = MainController::Instance()) main->WhenInitialized(*this, [this] { Follow(); });
}

void UIElementCurrency::Follow() {
    auto player = PlayerDataController::Instance();
    _amount = player->GetCurrency(currencyType);
    amount->Set(Write(_amount));
    Hear(player->OnUpdateCurrency, [this](CurrencyType type) { UpdateCurrencyUI(type); });
}

void UIElementCurrency::UpdateCurrencyUI(CurrencyType type) {
    if (type != currencyType) return;

    uint64_t from = std::exchange(_amount, PlayerDataController::Instance()->GetCurrency(type));
    Tweens::Get().KillAllOf(*amount);
    DOTextUInt(*amount, from, _amount, countSeconds, [this](uint64_t value) { return Write(value); }).Real();
}

std::string UIElementCurrency::Write(uint64_t value) const {
    if (std::ssize(std::to_string(value)) <= mostDigits) return Utils::GetThousandCommaText(value);
    return Utils::GetTextDamage(int64_t(std::min<uint64_t>(value, INT64_MAX)));
}
}
