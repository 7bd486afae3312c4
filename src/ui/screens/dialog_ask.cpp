#include "dialog_ask.h"

#include "core/texts.h"
#include "ui/dialog_manager.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(DialogAsk)

namespace {
void Offer(Button& button, std::function<void()> answer, const std::string& text) {
    button.GetNode().SetActive(answer != nullptr);
    if (!answer) return;

    button._label->Set(text);
    button.SetOnClick(std::move(answer));
}
}

DialogAsk& DialogAsk::Get() { return *DialogManager::Instance()->GetDialog<DialogAsk>(DialogType::DialogAsk); }

void DialogAsk::AskToReset(const ResetQuestion& question, std::function<void()> reset) {
    DialogAsk& ask = Get();
    ask.SetTitle(ToLocalizedString(question.titleKey))
        .SetCotentText(question.text)
        .SetOnEventOK(std::move(reset), ToLocalizedString(question.agreeKey))
        .SetOnEventNO(Leave, ToLocalizedString("button_cancel"));
    ask.Open();

    ask.ShowCostRect(CurrencyType::GEM, Utils::GetThousandCommaText(question.gems));
    if (const auto& refund = question.refund)
        ask.ShowCurrencyRect(ToLocalizedString(refund->captionKey), refund->currency,
                             Utils::GetThousandCommaText(refund->amount));
}

DialogAsk& DialogAsk::SetTitle(const std::string& text) {
    _title->Set(text);
    return *this;
}

DialogAsk& DialogAsk::SetCotentText(const std::string& text) {
    dialogContentText->Set(text);
    return *this;
}

DialogAsk& DialogAsk::SetOnEventOK(std::function<void()> eventOK, const std::string& text) {
    Offer(*buttonPositive, std::move(eventOK), text);
    return *this;
}

DialogAsk& DialogAsk::SetOnEventNO(std::function<void()> eventNo, const std::string& text) {
    Offer(*buttonNegative, std::move(eventNo), text);
    return *this;
}

DialogAsk& DialogAsk::ShowCurrencyRect(const std::string& desc, CurrencyType currencyType, const std::string& amount) {
    currencyRect->SetActive(true);
    currencyDesc->Set(desc);
    currencyIcon->SetPicture(GameResourceController::GetCurrencyIcon(currencyType));
    currencyAmount->Set(amount);
    return *this;
}

DialogAsk& DialogAsk::ShowCostRect(CurrencyType currencyType, const std::string& amount) {
    costRect->SetActive(true);
    costIcon->SetPicture(GameResourceController::GetCurrencyIcon(currencyType));
    costAmount->Set(amount);
    return *this;
}

void DialogAsk::OnOpened() {
    currencyRect->SetActive(false);
    costRect->SetActive(false);
}
}
