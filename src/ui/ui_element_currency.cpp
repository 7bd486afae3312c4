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
    _shown = player->GetCurrency(currencyType);
    amount->SetSource([this] { return Write(_shown, mostDigits); });
    Hear(player->OnUpdateCurrency, [this](CurrencyType type) { UpdateCurrencyUI(type); });
}

void UIElementCurrency::UpdateCurrencyUI(CurrencyType type) {
    if (type == currencyType) Count();
}

void UIElementCurrency::Await(uint64_t gain) {
    _awaited += gain;
    Count();
}

void UIElementCurrency::Land(uint64_t gain) {
    _awaited -= gain;
    Count();
}

void UIElementCurrency::Count() {
    uint64_t owned = PlayerDataController::Instance()->GetCurrency(currencyType);
    Tweens::Get().KillAllOf(*amount);
    DOTextUInt(*amount, _shown, owned - std::min(owned, _awaited), countSeconds, [this](uint64_t value) {
        _shown = value;
        return Write(value, mostDigits);
    }).Real();
}

std::string UIElementCurrency::Write(uint64_t value, int mostDigits) {
    if (std::ssize(std::to_string(value)) <= mostDigits) return Utils::GetThousandCommaText(value);
    return Utils::GetTextDamage(int64_t(std::min<uint64_t>(value, INT64_MAX)));
}
}
