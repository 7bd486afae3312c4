// The shop: its three pages, and the buy flow into which every product cell leads.
#pragma once
#include "data/tables/shop_rows.h"
#include "engine/ui/scroll_area.h"
#include "ui/dialog_model.h"
#include "ui/select_team.h"

namespace Orvane {

class DetailShopCage;
class ImageTutorial;
class PartProduct;

class DialogShop : public DialogModel {
public:
    enum class Page { Draws = 1, Goods, Packages };
    enum class Shelf { Gems, Gold, Tickets };  // of the goods

    static DialogShop* Instance();  // null until it is made

    void SetPage(Page page);
    void ScrollMove(Shelf shelf);  // turns to the goods, and rolls there
    void SetFocus();               // turns to the equipment draws

    void UpdateView();
    void LevelPackRefresh(bool tween);
    void Close() override;
    void OnClickBackKey() override;  // a popup goes first

    void OnClickBuy(PartProduct& cell);
    void OnClickCage(PartProduct& cell);  // tells what the box holds
    void UpdateRewardDialogButtons();     // with which the player draws again

protected:
    void OnCreated() override;
    void OnOpened() override;
    void OnClosed() override;

private:
    void BuyForAd(const PartProduct& cell);
    static void BuyForGems(const PartProduct& cell);
    void BuyInStore(PartProduct& cell);
    void OnBoughtInStore(const ShopSpecData& row);
    void OnCloseDialogReward();

    Ref<ImageTutorial> lastClicked;  // the tutorial goes on when its reward has been seen
    Subscription _rewardClosing;

    Ref<SelectTeam> selectGroup;
    std::vector<Ref<Node>> tabRoots;

    // Draws
    Ref<ScrollView> scrollRect;
    Ref<Node> _eqFree, _eqDaily, _goCageRoot, _eqSummonInfo;
    Ref<Button> _showChances;
    Ref<DetailShopCage> _cageDetail;

    // Goods
    Ref<ScrollView> _scroll2;
    std::vector<Ref<Node>> _shelves;  // by Shelf

    FIELDS_OF(DialogModel, selectGroup, tabRoots, scrollRect, _eqFree, _eqDaily, _goCageRoot, _eqSummonInfo,
              _showChances, _cageDetail, _scroll2, _shelves)
};
}
