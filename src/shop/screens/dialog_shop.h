// The shop: its three pages, and the buy flow into which every product cell leads.
#pragma once
#include "data/tables/shop_rows.h"
#include "engine/ui/scroll_area.h"
#include "ui/dialog_model.h"
#include "ui/select_team.h"

namespace Orvane {

class DailyCardPointPackageUI;
class DetailShopCage;
class ImageTutorial;
class LevelWrapRoot;
class MiniCageDetail;
class PackageRootInfo;
class PartProduct;
class UIGoogleOnlyPackage;
class UIGrowUpPackage;

class DialogShop : public DialogModel {
public:
    enum class Page { Draws = 1, Goods, Packages };
    enum class Shelf { Gems, Gold, Tickets };  // of the goods

    static DialogShop* Instance();  // null until it is made

    void SetPage(Page page);
    void ScrollMove(Shelf shelf);  // turns to the goods, and rolls there
    void SetFocus();               // turns to the equipment draws

    void UpdateView();
    void RefreshPackages();
    void LevelPackRefresh(bool tween);

    void OnClickBuy(PartProduct& cell);
    void OnClickCage(PartProduct& cell);  // tells what the box holds
    void UpdateRewardDialogButtons();     // with which the player draws again

protected:
    bool MayClose() const override;
    void OnCreated() override;
    void OnOpened() override;
    void OnClosed() override;
    void OnFrame() override;

private:
    void BuyForAd(const PartProduct& cell);
    static void BuyForGems(const PartProduct& cell);
    static void BuyInStore(PartProduct& cell);
    void OnCloseDialogReward();

    void PackageSettingUI();  // lays out the two timed slots and the mate package
    PackageRootInfo* PackageSetting(int specId, PackageRootInfo& plainPanel);  // the panel that shows it, if any does
    void ShowMatePackOdds();

    double checkInterval = 0;        // seconds since the slots were laid out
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

    // Packages
    Ref<Text> _txtPackEndTime;
    Ref<PackageRootInfo> _packageRoot1, _packageRoot2, _eqPackageRootInfo1, _eqPackageRootInfo2, _packMate;
    Ref<Button> _showMatePackOdds;
    std::vector<Ref<Button>> _closeMatePackOdds;
    Ref<Node> _matePackOdds;
    std::vector<Ref<MiniCageDetail>> _cageDetailMini;
    std::vector<Ref<UIGoogleOnlyPackage>> _googlePackageRoots;
    std::vector<Ref<LevelWrapRoot>> _levelPackRoots;  // both of levels, and that of tickets
    Ref<DailyCardPointPackageUI> cardPointDailyPack;
    Ref<UIGrowUpPackage> _growUpPack;

    FIELDS_OF(DialogModel, selectGroup, tabRoots, scrollRect, _eqFree, _eqDaily, _goCageRoot, _eqSummonInfo,
              _showChances, _cageDetail, _scroll2, _shelves, _txtPackEndTime, _packageRoot1, _packageRoot2,
              _eqPackageRootInfo1, _eqPackageRootInfo2, _packMate, _showMatePackOdds, _closeMatePackOdds, _matePackOdds,
              _cageDetailMini, _googlePackageRoots, _levelPackRoots, cardPointDailyPack, _growUpPack)
};
}
