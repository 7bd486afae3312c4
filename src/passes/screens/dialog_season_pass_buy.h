// The offer of the season pass: all that this month's steps still bring, and its price.
#pragma once
#include "engine/ui/cell_list.h"
#include "shop/screens/product_price.h"
#include "ui/dialog_model.h"

namespace Orvane {

class DialogSeasonPassBuy : public DialogModel {
protected:
    void OnCreated() override;
    void OnOpened() override;
    void OnFrame() override;

private:
    void InitSetting();
    void RefreshButton();
    void OnClickBuy();
    void OnBought();

    Ref<CellList> _scroll;
    Ref<Button> _goButton;
    Ref<ProductPrice> _txtPrice;
    Ref<Node> _goArrow, _goBuyFx, _goBought;
    FIELDS_OF(DialogModel, _scroll, _goButton, _txtPrice, _goArrow, _goBuyFx, _goBought)
};
}
