/*
 * Offers the event's pass for sale and leads the player to the rewards afterwards. Open fills the
 * panel from the product's row and its rewards, and the buy button gives the order to EventStore.
 * The goods are not granted here: the callback plays a sound and moves the hub to the pass tab.
 */
#include "dialog_event_pass_buy.h"

#include "data/save/events/biweekly_event_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/save/shop/vip_info.h"
#include "data/tables/spec_data_controller.h"
#include "dialog_event.h"
#include "effects/orv_sound.h"
#include "events/biweekly/event_pass_rules.h"
#include "events/event_reward_base.h"
#include "events/screens/event_store.h"

namespace Orvane {
COMPONENT(DialogEventPassBuy)

namespace {
const ShopSpecData* PassProduct() {
    return SpecDataController::Instance()->GetShoptSpecData(EventPassRules::PASS_BUY_SHOP_ID);
}

bool OwnsEventPass() { return BiweeklyEventDataSet::OfPlayer()._eventPass->IsPayedUser(); }
}

void DialogEventPassBuy::OnCreated() {
    _buttonBuy->OnClick([this] { OnClickPurchase(); });
    _close->OnClick([this] {
        CloseDialog();
        ORVSound::PlaySound(UiSound::Close);
    });
}

void DialogEventPassBuy::Open() {
    const ShopSpecData* product = PassProduct();
    // Without a product the panel stays closed. OnClickPurchase relies on this when it
    // dereferences the product.
    if (!product) return;

    GetNode().SetActive(true);
    _buttonBuy->GetNode().SetActive(!OwnsEventPass());
    _owned->SetActive(OwnsEventPass());
    _textPrice->Show(*product);

    // At the highest VIP level the whole line is hidden, by way of the text's parent.
    _textVip->GetNode().Parent()->SetActive(!PlayerDataController::Instance()->GetVipInfo().IsVipMaxLevel());
    for (const RewardData& reward : EventRewardBase::CreateForProduct(*product)) {
        if (reward.itemType == eItemType::BiweeklyEventPoint) _textCurrencyCount->Set(fmt::format("+{}", reward.cnt));
        if (reward.itemType == eItemType::VipPoint) _textVip->Set(fmt::format("+{}", reward.cnt));
    }
}

// The tab behind it begins with the first reward that can be taken now.
void DialogEventPassBuy::LeadToUnlocked() {
    // Read before closing, which would change the answer. A player who has left the panel
    // meanwhile is not pulled to another tab.
    bool isSeen = GetNode().IsActive();
    CloseDialog();
    if (isSeen) GetNode().FindAbove<DialogEvent>()->ForceMoveTab(eBiweeklyEventUIState::EventPass);
}

void DialogEventPassBuy::OnClickPurchase() {
    if (OwnsEventPass()) return;

    // The answer may come after the panel is gone, so the callback holds a Ref and tests it. The
    // sound is played either way.
    EventStore::Order(*PassProduct(), [panel = Ref<DialogEventPassBuy>(*this)] {
        ORVSound::PlaySound("yinxiao_juan_baochou");
        if (panel) panel->LeadToUnlocked();
    });
}
}
