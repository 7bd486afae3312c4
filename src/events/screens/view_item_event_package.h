// The cell of a season package: a row of the shop's table, bought in the store or had for an advertisement.
#pragma once
#include "engine/ui/button.h"
#include "rewards/screens/part_reward.h"
#include "shop/screens/product_price.h"

namespace Orvane {

class ViewItemEventPackage : public Component {
public:
    void InitData();

protected:
    void OnCreated() override;

private:
    void OnFrame() override;
    void UpdatePrice();
    void UpdateTimer();
    void OnClickBuy();
    bool IsForAd() const;

    const ShopSpecData* shopData = nullptr;

    int specID = 0;  // its row
    Ref<Image> _picture;
    Ref<ProductPrice> textPrice;
    Ref<Text> _name, textVip, _mileage, textSale, textTimer;
    Ref<Button> _buy, _take;
    Ref<Node> goTimer, goAds, goVip, _mileageBadge;
    std::vector<Ref<PartReward>> listReward;
    FIELDS(specID, _picture, _name, textVip, _mileage, textSale, textPrice, textTimer, _buy, _take, goTimer, goAds,
           goVip, _mileageBadge, listReward)
};
}
