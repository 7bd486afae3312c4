// The shop tab of the biweekly event, which is restocked at midnight.
#pragma once
#include "dialog_event_shop_item_part.h"
#include "dialog_event_view_base.h"

namespace Orvane {

class DialogEventShop : public DialogEventViewBase {
public:
    void RefreshUI() override;
    void UpdateLeftTime() override;

private:
    std::vector<Ref<DialogEventShopItemPart>> _shopItemCell;
    FIELDS(_shopItemCell)
};
}
