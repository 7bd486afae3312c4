// The product cell: one row of the shop's table with its name, price, tags and the wait of a free one. Its button
// leads into the shop's buy flow. A template has only the fields that it shows: see prefabs/shop/products.xml.
//
//   <ProductCell _id="7" _spriteThum="shop/gold1"/>
#pragma once
#include "data/tables/shop_rows.h"
#include "engine/ui/button.h"
#include "product_price.h"

namespace Orvane {

class PartProduct : public Component {
public:
    void Init(int id);
    const ShopSpecData* Spec() const;  // null until it has a row
    const std::string& Thumbnail() const { return _spriteThum; }

    virtual void RefreshUI();
    virtual void PriceSettings();
    void RefreshVipUI(int specId);
    bool IsAdEndTimeCheck() const;  // its wait is over
    static bool IsFreeLocked();     // what is free opens with the first VIP level
    static int FreeFromStage();

    std::function<bool()> OnStartBuy;  // false: not now
    std::function<void()> OnEndBuy;    // of a purchase in the store, however it has ended

protected:
    // A subclass runs these first.
    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;

    int _id = 0;  // its row
    std::string _spriteThum;
    std::string _rewardLocalTextFormat;  // key of a text around the count
    Optional<ProductPrice> _txtPrice;
    Optional<Text> _txtPricePercent, _txtRewardCnt, _txtName, _txtTimer, _txtVip;
    Optional<Button> _btnBuy, _btnDetail;  // the second tells what a mate box holds
    Optional<Image> _imgThum, _clockIcon;
    Optional<Node> _goAdBtnOn, _goAdBtnOff, _goVip, _goPricePercent, _goGemIcon;
    FIELDS(_id, _spriteThum, _rewardLocalTextFormat, _txtPrice, _txtPricePercent, _txtRewardCnt, _txtName, _txtTimer,
           _txtVip, _btnBuy, _btnDetail, _imgThum, _clockIcon, _goAdBtnOn, _goAdBtnOff, _goVip, _goPricePercent,
           _goGemIcon)

private:
    void AddGameEventButton();
    void OnClickBuy();
    DateTime AdEndTime() const;
    void ShowValueTag();
    void ShowWait();
};

// What the shop's cells and panels write alike.
std::string ClockUntil(DateTime end);                     // 06:00:00; days are not shown
void ShowDays(Text& label, std::chrono::seconds length);  // whole ones
void ShowTimesTheValue(Text& tag, int times);
}
