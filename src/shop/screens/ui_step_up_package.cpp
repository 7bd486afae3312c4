/*
 * Sells a package in five steps that must be bought in order. The selected tab is the step, and
 * UpdateView loads that step's row into the inherited product cell and draws its rewards and
 * state. Two hooks join it to the buy flow: SavePage checks the order and stores the chosen reward
 * before a purchase, and OnEndBuy redraws after one.
 */
#include "ui_step_up_package.h"

#include "data/save/game_play_data.h"
#include "data/save/player_data_controller.h"
#include "package_element_step_up.h"
#include "shop/iap_controller.h"
#include "shop/package_purchases.h"
#include "ui/game_ui_controller.h"
#include "ui/select_team.h"

namespace Orvane {
COMPONENT(UIStepUpPackage)

namespace {
// Steps count from 1, so step 1 is row 60 and step 5 is row 64.
constexpr int StepUpSteps = 5, RowBeforeStepUp = 59;

int StepsBought() { return PlayerDataController::Instance()->GetGamePlayData().stepUpPackageLevel; }
}

bool UIStepUpPackage::CanPurchase(int step) { return step == StepsBought() + 1; }

bool UIStepUpPackage::IsAlreadyPurchased(int step) { return step <= StepsBought(); }

void UIStepUpPackage::OnCreated() {
    PartProduct::OnCreated();
    selectGroup->OnEventChangeIndex = [this] { UpdateView(); };
    OnStartBuy = [this] { return SavePage(); };
    OnEndBuy = [this] {
        // The hook runs however the purchase ended, so the save is asked. A redraw would call
        // SetRewards, which goes back to page 0 and loses the choice.
        bool isBought = IsAlreadyPurchased(selectGroup->CurrentSelectedTabIndex());
        if (isBought) UpdateView();  // else the choice stays, for another try
    };
}

void UIStepUpPackage::OnEnabled() {
    PartProduct::OnEnabled();
    // With two steps bought tab 3 opens; with all five bought the min keeps it from asking for a
    // sixth.
    selectGroup->OnPressTabButton(std::min(StepsBought() + 1, StepUpSteps));
}

void UIStepUpPackage::UpdateView() {
    constexpr size_t bonusGroup = 2;
    if (IsAlreadyPurchased(StepUpSteps)) return GetNode().SetActive(false);

    int shown = selectGroup->CurrentSelectedTabIndex();
    // Changes the row first: the name, the price and the logged product then follow the selected
    // step.
    Init(RowBeforeStepUp + shown);

    std::optional<int> choice;
    // A bought step passes on the page saved for it; otherwise no choice is given.
    if (IsAlreadyPurchased(shown)) choice = PlayerDataController::Instance()->GetGamePlayData().stepSelected.at(shown);
    auto groups = Utils::ParseStepUpPackageReward(shown, choice);
    for (size_t i = 0; i < groups.size(); ++i) stepUpPackageElements.at(i)->SetRewards(groups[i], i == bonusGroup);

    // With two steps bought, the button is hidden on step 2, live on step 3 and grey on step 4,
    // where SavePage tells what is missing.
    _btnBuy->SetGrey(!CanPurchase(shown));
    _btnBuy->GetNode().SetActive(!IsAlreadyPurchased(shown));
    goPurchased->SetActive(IsAlreadyPurchased(shown));

    for (int step = 1; const auto& tab : selectGroup->_tabs) {
        bool isBought = IsAlreadyPurchased(step++);
        tab->_icon->GetNode().SetActive(isBought);
        tab->_label->GetNode().SetActive(!isBought);
    }
}

bool UIStepUpPackage::SavePage() {
    int step = selectGroup->CurrentSelectedTabIndex();
    if (!CanPurchase(step)) {
        GameUIController::ShowAlert(IsAlreadyPurchased(step) ? "ui_alert_already_purchased"
                                                             : "ui_alert_need_to_purchase_previous_product_first");
        return false;
    }

    // One page is stored for each step, that of the first group that offers a choice. It is
    // written before the purchase is known to succeed, and another try overwrites it.
    auto choice = std::ranges::find_if(stepUpPackageElements, [](const auto& group) { return group->Selected(); });
    if (choice != stepUpPackageElements.end())
        PlayerDataController::Instance()->GetGamePlayData().stepSelected.at(step) = (*choice)->Page();
    return true;
}

void UIStepUpPackage::PriceSettings() {
    constexpr float discount = .8f;
    PartProduct::PriceSettings();

    auto store = IAPController::Instance();
    // This also runs from Init, when the store or the row may be absent; the old price is then
    // hidden.
    auto before = store && Spec() ? store->GetPriceBeforeDiscount(Spec()->pid, discount) : std::nullopt;
    _txtPriceBeforeDiscount->GetNode().SetActive(before.has_value());
    if (before) _txtPriceBeforeDiscount->Set(*before);
}
}
