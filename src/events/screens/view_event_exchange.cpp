/*
 * Lists the exchange's costumes for the chosen weapon class and section, and tries them on the
 * hero. listSelectSkinIdx holds the outfit on show: it starts from what is worn, and ShowPreview
 * changes one section of it. Purchases from a row and from the popup share OnClickSkinBuy; these
 * and gems go through SeasonExchange, and only a success refreshes the counters and the page.
 */
#include "view_event_exchange.h"

#include "battle/costume.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "dialog_season_spring.h"
#include "effects/orv_sound.h"
#include "event_store.h"
#include "growth/wardrobe.h"
#include "ui/ui_power_text.h"
#include "view_item_event_exchange.h"

namespace Orvane {
COMPONENT(ViewEventExchange)

using SeasonExchange::Offer;

void ViewEventExchange::OnCreated() {
    selectWeapon->SelectSilently(int(eWeaponClass::Greatsword));
    selectSection->SelectSilently(1);

    // An outfit belongs to one weapon class, so a change of class drops what was tried on. A
    // change of section keeps it, and pieces of several sections can be seen together.
    auto takeOffPreview = [this] {
        ShowWhatIsWorn();
        UpdateView();
    };
    Hear(selectWeapon->onSelect, [takeOffPreview](int) { takeOffPreview(); });
    Hear(selectSection->onSelect, [this](int) { UpdateView(); });
    _reset->OnClick(takeOffPreview);
    _buyGems->OnClick([this] { OnClickGemBuy(); });
}

void ViewEventExchange::OnShown() {
    detail->GetNode().SetActive(false);
    // This runs before UpdateView, whose rows compare themselves with the outfit loaded here.
    ShowWhatIsWorn();
}

void ViewEventExchange::GotoTab(int weaponID, int typeID) {
    selectWeapon->OnPressTabButton(weaponID);
    selectSection->OnPressTabButton(typeID);
}

// The first tabs carry the numbers of the weapon classes; whatever lies above Staff is the gem
// page and must not be cast to a class.
bool ViewEventExchange::IsGemPage() const { return selectWeapon->Selected() > int(eWeaponClass::Staff); }

void ViewEventExchange::UpdateView() {
    goSkinContent->SetActive(!IsGemPage());
    goJewelContent->SetActive(IsGemPage());
    if (IsGemPage()) {
        textGemReward->Set(Utils::GetThousandCommaText(SeasonExchange::GemOffer().GetRewardCnt()));
        return _buyGems->Show(SeasonExchange::GemOffer());
    }

    int section = selectSection->Selected();
    listItem->Show<ViewItemEventExchange>(SeasonExchange::GetExchangeSkinList(selectWeapon->Selected(), section),
                                          [this, section](ViewItemEventExchange& row, const Offer* offer) {
                                              row.SetData(*offer);
                                              row.UpdateSkinPreview(listSelectSkinIdx.at(section));
                                          });
    UpdateSkinAmount();
}

void ViewEventExchange::UpdateSkinAmount() {
    auto isOwned = [](const Offer* offer) { return Wardrobe::IsOwned(SeasonExchange::SkinOf(*offer)); };

    // Sections count from 1 and the texts from 0, so section 3 writes arrTextAmount[2]. With 2 of
    // 7 costumes owned it reads 2/7.
    for (int section = 1; section <= std::ssize(arrTextAmount); ++section) {
        auto offers = SeasonExchange::GetExchangeSkinList(selectWeapon->Selected(), section);
        arrTextAmount[section - 1]->Set(fmt::format("{}/{}", std::ranges::count_if(offers, isOwned), offers.size()));
    }
}

// --- The preview

void ViewEventExchange::ShowWhatIsWorn() {
    // Gems have no outfit, so the last one stays until a weapon class is chosen again.
    if (IsGemPage()) return;

    listSelectSkinIdx = PlayerDataController::Instance()->GetSkinDataSet().GetEqSkinIdxList(selectWeapon->Selected());
    RefreshSkin();
}

void ViewEventExchange::ShowPreview(int id) {
    listSelectSkinIdx.at(selectSection->Selected()) = id;
    RefreshSkin();
    // The rows take the previewed id from listSelectSkinIdx as they are filled, so they are filled
    // anew.
    listItem->Reload();
}

void ViewEventExchange::RefreshSkin() {
    spineRole->SetPuppet(Utils::GetSkeletonDataAsset(eWeaponClass(selectWeapon->Selected())));
    Utils::SetSkin(listSelectSkinIdx, *spineRole);
    spineRole->PlayOnce("Attack", "Idle");
}

// --- Buying

void ViewEventExchange::OnClickSkinBuy(const Offer& offer, SeasonExchange::BoughtAt place) {
    if (place == SeasonExchange::BoughtAt::Row && !EventStore::CheckOnline()) return;

    UIPowerText::UpdateLatestRoleForce();
    // A purchase that fails leaves popup, preview and counters as they are.
    if (!SeasonExchange::BuySkin(offer, place)) return;

    detail->GetNode().SetActive(false);
    // The worn outfit is read again before AfterPurchase fills the rows from it, so that they do
    // not show a preview that is gone.
    ShowWhatIsWorn();
    AfterPurchase();
    UIPowerText::Show();
}

void ViewEventExchange::OnClickGemBuy() {
    if (SeasonExchange::BuyGems()) AfterPurchase();
}

void ViewEventExchange::AfterPurchase() {
    ORVSound::PlaySound(UiSound::Trade);
    Parent().RefreshUI();
    UpdateView();
}
}
