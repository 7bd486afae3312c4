// The shop's page of packages.
#include "core/timer.h"
#include "daily_card_point_package_ui.h"
#include "data/save/player_data_controller.h"
#include "data/save/shop/shop_product.h"
#include "data/tables/spec_data_controller.h"
#include "dialog_shop.h"
#include "engine/time/game_clock.h"
#include "level_wrap_root.h"
#include "mates/collection/screens/mini_cage_detail.h"
#include "package_root_info.h"
#include "part_product.h"
#include "shop/iap_controller.h"
#include "shop/package_purchases.h"
#include "shop/timed_packages.h"
#include "ui_google_only_package.h"
#include "ui_grow_up_package.h"

namespace Orvane {

// Brings the whole page up to date without rolling the step rows; whoever wants the roll calls
// LevelPackRefresh(true) afterwards, as UpdateView does. The timed slots come last, and laying
// them out also restarts the interval of OnFrame.
void DialogShop::RefreshPackages() {
    LevelPackRefresh(/*tween=*/false);
    cardPointDailyPack->UpdateView();
    _growUpPack->UpdateView();
    for (const auto& panel : _googlePackageRoots) panel->UpdateView();
    PackageSettingUI();
}

void DialogShop::LevelPackRefresh(bool tween) {
    for (const auto& panel : _levelPackRoots) panel->RefreshUI(tween);
}

void DialogShop::PackageSettingUI() {
    // Reset here and not in OnFrame, so the interval counts from the latest layout, whoever asked
    // for it.
    checkInterval = 0;

    // Panels that stay are not switched off in between: a finger may lie on one.
    const ShopProduct& shop = PlayerDataController::Instance()->GetShopProduct();
    // An empty slot puts a null in the list. It matches no panel below, so that slot's panels are
    // switched off.
    std::vector<PackageRootInfo*> filled{PackageSetting(shop._randPackId1, *_packageRoot1),
                                         PackageSetting(shop._randPackId2, *_packageRoot2)};
    if (Utils::GetMatePackageState() == Utils::MatePackageState::Offered)
        filled.push_back(PackageSetting(TimedPackages::MatePackage, *_packMate));

    // Both equipment panels are in this list too, because a slot may show its pack in one of them
    // in place of its plain panel.
    for (const auto& panel : {_eqPackageRootInfo1, _eqPackageRootInfo2, _packageRoot1, _packageRoot2, _packMate})
        if (!std::ranges::count(filled, panel.Get())) panel->GetNode().SetActive(false);

    // Goes through the panels in the order of `filled`: first slot, second slot, mate package.
    for (PackageRootInfo* panel : filled)
        if (panel) panel->GetNode().SetChildPlace(-1);
}

// Fills the panel that fits the pack and returns it, or returns null when the slot is empty (an id
// of 0 or less), the row is unknown or the pack holds nothing. The caller switches off whatever
// isn't returned.
PackageRootInfo* DialogShop::PackageSetting(int specId, PackageRootInfo& plainPanel) {
    const ShopSpecData* row = specId > 0 ? SpecDataController::Instance()->GetShoptSpecData(specId) : nullptr;
    RewardDatas goods = row ? TimedPackages::Contents(*row) : RewardDatas{};
    if (goods.empty()) return nullptr;

    PackageRootInfo* panel = &plainPanel;
    // These packs have panels of their own, whichever slot they came in; the rest keep the plain
    // panel of their slot.
    if (row->key_name == "eqGradeA_All") panel = _eqPackageRootInfo1.Get();
    if (row->key_name == "eqGradeA_Armor") panel = _eqPackageRootInfo2.Get();
    if (row->id == TimedPackages::MatePackage) panel = _packMate.Get();

    panel->Init(goods, specId);
    return panel;
}

// Each kind of box in the mate package has odds of its own.
void DialogShop::ShowMatePackOdds() {
    auto tables = SpecDataController::Instance();
    RewardDatas boxes = TimedPackages::Contents(*tables->GetShoptSpecData(TimedPackages::MatePackage));

    // Panels without a box are hidden: with two kinds of box and three panels, the third goes off.
    // Boxes are read only after the index check.
    for (size_t i = 0; i < _cageDetailMini.size(); ++i) {
        _cageDetailMini[i]->GetNode().SetActive(i < boxes.size());
        if (i < boxes.size()) _cageDetailMini[i]->Init(*tables->GetCageSpec(boxes[i].itemIdx), boxes[i].cnt);
    }
    _matePackOdds->SetActive(true);
}

void DialogShop::OnFrame() {
    constexpr double secondsBetweenLayouts = 10;

    ShopProduct& shop = PlayerDataController::Instance()->GetShopProduct();
    // The update check is left out while a store purchase is under way, so it can't run in the
    // middle of an order.
    DateTime end = shop.GetRandPackEndTime(/*updateCheck=*/!IAPController::IsBuying());
    _txtPackEndTime->Set(ClockUntil(end));

    // Time adds up frame by frame, and once it passes ten seconds the slots are laid out again,
    // which shows packs that have changed or run out.
    checkInterval += GameClock::Get().RealDelta();
    if (checkInterval > secondsBetweenLayouts) PackageSettingUI();
}
}
