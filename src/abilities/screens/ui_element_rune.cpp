#include "ui_element_rune.h"

#include "core/texts.h"
#include "data/save/abilities/card_abilities.h"
#include "data/save/player_data_controller.h"
#include "effects/orv_sound.h"
#include "growth/ability_growth.h"
#include "ui/game_ui_controller.h"
#include "ui/screens/dialog_ask.h"

namespace Orvane {
COMPONENT(UIElementRune)

namespace {
constexpr const char* RuneSound = "yinxiao_fuwen_zhuangbei";
}

void UIElementRune::OnCreated() {
    equipButton->OnClick([this] { OnClickEquip(); });
}

void UIElementRune::SetData(std::shared_ptr<Ability> ability, size_t place) {
    BindedAbilityData = std::move(ability);
    _rune = BindedAbilityData->runes.at(place);

    slot->SetData(_rune);
    runeName->Set(_rune->Name());
    runeDesc->Set(_rune->Desc());
    runeUnlockConditionText->Set(ToLocalizedString("rune_condition", Rune::UnlockLevels.at(place)));
    unlockRoot->SetActive(_rune->locked);

    using enum ButtonCommon::State;
    equipButton->SetState(_rune->enabled ? Negative : HasCardsFor(_rune->id) ? Positive : Disabled);
    equipButton->GetNode().SetActive(!_rune->locked);
    bool needsSlot = equipButton->ButtonState() == Positive && !BindedAbilityData->HasFreeRuneSlot();
    equipButton->_icon->GetNode().SetActive(needsSlot);
}

void UIElementRune::OnClickEquip() {
    if (!_rune || _rune->locked) return;

    if (_rune->enabled) {
        ORVSound::PlaySingleSound(RuneSound);
        BindedAbilityData->TryUnEquipRune(*_rune);
        OnEventEquipButton.Raise();
    } else if (!HasCardsFor(_rune->id)) {
        GameUIController::ShowAlert("moster_card_temporary_059");
    } else if (BindedAbilityData->TryEquipRune(*_rune)) {
        TellEquipped();
    } else {
        OfferSlot();
    }
}

void UIElementRune::TellEquipped() {
    ORVSound::PlaySingleSound(RuneSound);
    OnEventEquipButton.Raise();
    onEquipped.Raise(*_rune);
}

void UIElementRune::OfferSlot() {
    int price = AbilityGrowth::RuneSlotPrice(*BindedAbilityData);
    bool canPay = PlayerDataController::Instance()->CurrencyIsEnough(CurrencyType::GEM, price);
    std::string priceText = Utils::GetThousandCommaText(price);

    std::function<void()> buy;
    if (canPay) buy = [this] { BuySlot(); };

    DialogAsk& ask = DialogAsk::Get();
    ask.SetTitle(ToLocalizedString("dialog_title_purchase_rune_slot"))
        .SetCotentText(ToLocalizedString("dialog_content_purchase_rune_slot", priceText))
        .SetOnEventOK(buy, ToLocalizedString("ui_btn_yes"))
        .SetOnEventNO(DialogAsk::Leave, ToLocalizedString("ui_btn_no"));
    ask.Open();
    ask.ShowCostRect(CurrencyType::GEM, priceText);
    if (!canPay) GameUIController::ShowAlert("alert_4");
}

void UIElementRune::BuySlot() {
    if (!AbilityGrowth::TryBuyRuneSlot(*BindedAbilityData, *_rune)) return GameUIController::ShowAlert("alert_4");

    DialogAsk::Leave();
    TellEquipped();
}
}
