// One offer of the event's shop: its goods, and a button with its price or with the time until it is back.
#pragma once
#include "data/tables/event_rows.h"
#include "engine/scene/prefab.h"
#include "engine/ui/button.h"
#include "rewards/screens/part_reward.h"
#include "shop/screens/product_price.h"

namespace Orvane {

class DialogEventShopItemPart : public Component {
public:
    void Initialize(const BiweeklyEventShopSpecData* eventShopSpec);  // hidden without a row or a product
    void InitializeButtonUI();                                        // with its countdown

protected:
    void OnCreated() override;

private:
    const ShopSpecData* Product() const;
    void InitializeCellRewardList();
    void OnClickPurchase();

    BiweeklyEventShopSpecData _eventShopSpec;

    std::vector<Ref<PartReward>> _cellRewardList;
    Ref<Button> _buttonAd, _buttonOffTimer, _buttonIAP;
    Ref<ProductPrice> _textPrice;
    Ref<Text> _textName, _textButtomTimer, _textBuyLimit, _textSale, _textVip;
    Ref<Node> _iconSale, _iconVip;
    FIELDS(_cellRewardList, _buttonAd, _buttonOffTimer, _buttonIAP, _textName, _textButtomTimer, _textPrice,
           _textBuyLimit, _textSale, _textVip, _iconSale, _iconVip)
};
}
