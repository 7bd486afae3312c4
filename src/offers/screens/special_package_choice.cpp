/*
 * Adds selectors to the offer panel and holds the purchase back until each has a pick. A pick
 * refreshes the buy key, a click on a candidate opens its detail, and a purchase writes the picks
 * into the save before the common path goes on to the store. The subclasses decide which list of
 * the save is used and how a detail looks.
 */
#include "special_package_choice.h"

#include "data/save/player_data_controller.h"
#include "data/save/shop/shop_product.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(PackageEquipmentSpecial)
COMPONENT(MateSpecialPackage)

void SpecialPackageChoice::OnCreated() {
    SpecialPackageElement::OnCreated();
    _detailShade->OnClick([this] { CloseDetail(); });

    for (const auto& selector : _selectRects) {
        Hear(selector->onPicked, [this] { RefreshBuyBtnUI(); });
        Hear(selector->onInspected, [this](int id) {
            _goDetail->SetActive(true);
            ShowDetail(id);
        });
    }
}

void SpecialPackageChoice::UpdateView() {
    SpecialPackageElement::UpdateView();
    // The buy key comes last: Reset sets the picks to 0 without an event, so the key must be
    // greyed here.
    CloseDetail();
    for (const auto& selector : _selectRects) selector->Reset();
    RefreshBuyBtnUI();
}

bool SpecialPackageChoice::CloseDetail() {
    // The answer tells the dialog's back key whether there was a detail to close.
    if (!_goDetail->IsSwitchedOn()) return false;

    _goDetail->SetActive(false);
    return true;
}

bool SpecialPackageChoice::IsComplete() const {
    return std::ranges::all_of(_selectRects, [](const auto& selector) { return selector->GetIndex() != 0; });
}

// Half a choice is not saved: a purchase that is still pending would be paid from it.
void SpecialPackageChoice::OnClickBuy() {
    if (!IsComplete()) return GameUIController::ShowAlert(_incompleteKey);

    // Clears what an earlier try left, then keeps the selectors' order: picks 2 and 7 become {2,
    // 7}.
    SavedPicks().clear();
    for (const auto& selector : _selectRects) SavedPicks().push_back(selector->GetIndex());
    SpecialPackageElement::OnClickBuy();
}

std::vector<int>& PackageEquipmentSpecial::SavedPicks() const {
    ShopProduct& shop = PlayerDataController::Instance()->GetShopProduct();
    // The number of selectors in the panel tells the two offers apart, so it must match the offer
    // that the panel is used for.
    return _selectRects.size() == 1 ? shop.eqSpPack1 : shop.eqSpPack2;
}

void MateSpecialPackage::OnCreated() {
    SpecialPackageChoice::OnCreated();
    // The mate's detail can also be closed by itself; then the node around it must go too, or
    // CloseDetail would still find it switched on.
    Hear(_dialogMateDetail->OnClosed, [this] { CloseDetail(); });
}

std::vector<int>& MateSpecialPackage::SavedPicks() const {
    ShopProduct& shop = PlayerDataController::Instance()->GetShopProduct();
    return _selectRects.size() == 1 ? shop.mateSpPack1 : shop.mateSpPack2;
}

void MateSpecialPackage::ShowDetail(int id) {
    // This mate is made up for display, from the id and the offered grade, and is not taken from
    // the player's own.
    _dialogMateDetail->Open(std::make_shared<Mate>(Mate{.id = id, .grade = RectSelect::OfferedGrade}),
                            PlayerDataController::Instance()->GetSelectedMatePresetId());
}
}
