/*
 * Runs the shop window from opening to closing: which page shows, which parts of it are visible,
 * and when it may shut. Tab changes, new timed packs and most openings end in UpdateView, which
 * reads the saved state afresh and sets each part from it. SetFocus and ScrollMove first turn the
 * page and then scroll within it. The player's isInShop flag is held true between OnOpened and
 * OnClosed.
 */
#include "dialog_shop.h"

#include "analytics/game_event_manager.h"
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "daily_card_point_package_ui.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "detail_shop_cage.h"
#include "effects/orv_sound.h"
#include "engine/base/log.h"
#include "level_wrap_root.h"
#include "mates/collection/screens/mini_cage_detail.h"
#include "missions/image_tutorial.h"
#include "package_root_info.h"
#include "shop/equipment_draws.h"
#include "shop/package_purchases.h"
#include "ui/dialog_manager.h"
#include "ui_google_only_package.h"
#include "ui_grow_up_package.h"

namespace Orvane {
COMPONENT(DialogShop)

DialogShop* DialogShop::Instance() {
    // The cast also gives null when the dialog found under this name is of another type.
    auto dialogs = DialogManager::Instance();
    return dialogs ? dynamic_cast<DialogShop*>(dialogs->GetDialog("DialogShop")) : nullptr;
}

void DialogShop::OnCreated() {
    selectGroup->SetPages(tabRoots);
    selectGroup->OnEventChangeIndex = [this] { UpdateView(); };
    _showChances->OnClick([this] { _eqSummonInfo->SetActive(true); });
    _showMatePackOdds->OnClick([this] { ShowMatePackOdds(); });
    for (auto& key : _closeMatePackOdds) key->OnClick([this] { _matePackOdds->SetActive(false); });
    Hear(PlayerDataController::Instance()->OnNewTimePacks, [this] { UpdateView(); });
}

void DialogShop::OnOpened() {
    PlayerDataController::Instance()->GetPlayerData().isInShop = true;
    GameEventManager::AdjustCustomEvent::VisitShop();
    _scroll2->ScrollTo(0);  // where the free gift lies; whoever is led to a shelf is taken there afterwards

    // Pages count from 1, so index 0 is none of them, and the draws are chosen then. A first draw
    // still due leads there too, whatever tab was open before.
    if (Utils::IsFirstDrawDue() || selectGroup->CurrentSelectedTabIndex() == 0)
        SetFocus();
    else
        UpdateView();
}

void DialogShop::UpdateView() {
    // RefreshPackages redraws the step panels without motion; the second refresh then rolls their
    // rows to the player's step.
    if (selectGroup->CurrentSelectedTabIndex() == int(Page::Packages)) {
        RefreshPackages();
        LevelPackRefresh(/*tween=*/true);
    }

    // The popups close on every update, so a change of tab or a new timed pack doesn't leave one
    // standing over changed content.
    _cageDetail->GetNode().SetActive(false);
    _eqSummonInfo->SetActive(false);
    _matePackOdds->SetActive(false);
    _goCageRoot->SetActive(Utils::GetMatePackageState() != Utils::MatePackageState::NotOffered);
    // Exactly one of the two shows: the free first draw or the daily one.
    _eqFree->SetActive(Utils::IsFirstDrawDue());
    _eqDaily->SetActive(!Utils::IsFirstDrawDue());

    _shelves[size_t(Shelf::Tickets)]->SetActive(PlayerDataController::Instance()->Option().monsterCardOpened);
}

void DialogShop::SetPage(Page page) { selectGroup->OnPressTabButton(int(page)); }

void DialogShop::ScrollMove(Shelf shelf) {
    constexpr float seconds = .35f;
    SetPage(Page::Goods);

    const Node& target = *_shelves[size_t(shelf)];
    // The distance from the top of the content down to the top of the shelf. With the content's
    // top at 0, a shelf at y -900 whose own top is 100 gives 0 + 900 - 100 = 800.
    float offset = _scroll2->_content->Area().Top() - target.Position().y - target.Area().Top();
    _scroll2->ScrollTo(offset, seconds);
    ORVSound::PlaySound(UiSound::Open);
}

void DialogShop::SetFocus() {
    constexpr float seconds = .5f;
    SetPage(Page::Draws);
    scrollRect->ScrollTo(0, seconds);
}

bool DialogShop::MayClose() const {
    const ImageTutorial* focus = ImageTutorial::Current();
    // Closing is refused only while the first draw is due and the tutorial now showing is the one
    // keyed "tab_shop"; any other tutorial lets the window go.
    if (!Utils::IsFirstDrawDue() || !focus || focus->tutorialEventKey != "tab_shop") return true;

    LogError("cant' close shop during this tutorial");
    return false;
}

// What is new has been seen.
void DialogShop::OnClosed() {
    PlayerDataController::Instance()->GetPlayerData().isInShop = false;
    auto main = MainController::Instance();
    // Packs are numbered from 1, and the last number is included.
    for (int pack = 1; pack <= NotificationPath::TimePackCount; ++pack)
        main->SetNotification(NotificationPath::TimePack(pack), false);
    main->SetNotification(NotificationPath::MatePack, false);
    main->SetNotification(NotificationPath::Shop, false);
}
}
