/*
 * Fills the parts that the offer panels share: title, price, sale, VIP points and clock. The
 * dialog sets the type first and calls UpdateView at each opening; clicks on buy and close go back
 * up to that dialog, so a panel must hang beneath it.
 */
#include "special_package_element.h"

#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "dialog_special_package.h"
#include "offer_looks.h"
#include "shop/package_purchases.h"
#include "ui/dialog_manager.h"

namespace Orvane {

const ShopSpecData* SpecialPackageElement::Spec() const {
    return SpecDataController::Instance()->GetShoptSpecData(ShopSpecData::GetPID(_specialPackageType));
}

void SpecialPackageElement::OnCreated() {
    // Calls the virtual OnClickBuy, so a panel with a choice can check and save its picks before
    // TryPurchase.
    _purchaseButton->AddListener([this] { OnClickBuy(); });
    _close->OnClick([this] { GetNode().FindAbove<DialogSpecialPackage>()->Close(); });
}

void SpecialPackageElement::OnClickBuy() { GetNode().FindAbove<DialogSpecialPackage>()->TryPurchase(); }

void SpecialPackageElement::OpenFullDialog() const {
    if (_fullDialog != DialogType::None) DialogManager::Instance()->Open(_fullDialog);
}

void SpecialPackageElement::UpdateView() {
    const ShopSpecData* row = Spec();
    if (!row) return;

    _title->SetKey(row->key_name);
    _purchaseButton->SetPriceCurrent(*row);
    _purchaseButton->SetSaleAmount(
        row->price_percent > 0 ? ToLocalizedString("special_pack_sale_percent", row->price_percent) : "");

    // A panel may lack this text. With no points to gain, its parent is hidden, and so all that
    // stands around the number.
    if (_vipPoint) {
        int points = Utils::GetVipPointsThatCount(*row);
        _vipPoint->Set("+" + Utils::GetThousandCommaText(points));
        _vipPoint->GetNode().Parent()->SetActive(points > 0);
    }

    // A product without a history gives null, which hides the clock.
    BindedData = PlayerDataController::Instance()->GetGamePlayData().GetSpecialPackageHistory(row->pid);
    _goTime->SetActive(BindedData != nullptr);
    UpdateTime();
}

void SpecialPackageElement::UpdateTime() {
    // Once the offer has expired the text is left as it was, rather than counting on.
    if (BindedData && !BindedData->IsExpired()) _txtTime->Set(Offers::TimeLeft(*BindedData));
}
}
