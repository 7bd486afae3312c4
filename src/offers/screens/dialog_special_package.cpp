/*
 * Shows one offer panel at a time and passes its purchase to the store. SetCurrentPackage chooses
 * the panel before the opening, OnOpened fills it and lets it spring up, and OnClosed frees the
 * place for the next. Panels are made on first use and kept by type.
 */
#include "dialog_special_package.h"

#include "core/main_controller.h"
#include "data/tables/shop_rows.h"
#include "effects/orv_sound.h"
#include "offer_looks.h"
#include "rewards/special_package_system.h"
#include "shop/iap_controller.h"
#include "ui/dialog_manager.h"
#include "ui/flourishes.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(DialogSpecialPackage)

void DialogSpecialPackage::SetCurrentPackage(SpecialPackageType type, bool firstOpen) {
    // The first choice holds until OnClosed clears it, so an offer that arrives meanwhile does not
    // replace the panel in view.
    if (CurrentActivedElement) return;

    Ref<SpecialPackageElement>& panel = created[type];
    if (!panel) {
        std::string pid = ShopSpecData::GetPID(type);
        // LookOf is read unchecked, so a type that is passed here needs a row in the table of
        // looks. The panel starts inactive and gets its type before it is shown.
        panel = Prefabs::Get().Make<SpecialPackageElement>(Offers::LookOf(pid)->panel, _root.Get(), /*active=*/false);
        panel->SetSpec(type);
    }
    CurrentActivedElement = panel;
    panel->GetNode().SetActive(true);

    if (firstOpen)
        ORVSound::PlaySound(UiSound::Triumph);
    else
        panel->OpenFullDialog();
}

void DialogSpecialPackage::OnOpened() {
    constexpr float popSeconds = .1f;
    if (!CurrentActivedElement) ShowAnyRunning();
    if (!CurrentActivedElement) return;

    SpringFrom(CurrentActivedElement->GetNode(), 0, popSeconds);
    // Done at each opening, since a kept panel still shows what it had last time.
    CurrentActivedElement->UpdateView();
}

// For an opener who has named none.
void DialogSpecialPackage::ShowAnyRunning() {
    for (const auto& offer : MainController::Instance()->GetSpecialPackageSystem().CurrentActivated)
        if (auto* look = Offers::LookOf(offer->_id)) return SetCurrentPackage(look->type, /*firstOpen=*/true);
}

void DialogSpecialPackage::OnClosed() {
    if (CurrentActivedElement) CurrentActivedElement->GetNode().SetActive(false);
    CurrentActivedElement = nullptr;
}

void DialogSpecialPackage::OnClickBackKey() {
    // The first press closes an open detail and leaves the dialog; only when there was none does
    // the dialog close.
    if (!CurrentActivedElement || !CurrentActivedElement->CloseDetail()) Close();
}

// The goods and the end of the offer come with the grant, which may also be at the next start.
void DialogSpecialPackage::TryPurchase() {
    // Saves before the order, so that picks which a choice panel has just written are in the save
    // when the store is asked.
    MainController::Instance()->ForceSaveUserData();

    const ShopSpecData* row = CurrentActivedElement ? CurrentActivedElement->Spec() : nullptr;
    if (!row || !row->live) return GameUIController::ShowAlert("shop_notLiveProduct");

    // The answer may come after the dialog has gone or been closed, hence both tests.
    IAPController::Order(row->pid, [dialog = Ref<DialogSpecialPackage>(*this)] {
        if (dialog && dialog->IsOpened()) dialog->Close();
    });
}
}
