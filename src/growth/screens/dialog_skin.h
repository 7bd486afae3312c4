// The wardrobe: the hero tries costumes on, wears and buys them, for each class of weapon and each of three parts.
// It is a tab of the hero's dialog, and with its frame a dialog of its own.
#pragma once
#include "data/save/growth/skin_data_set.h"
#include "detail_costume_buy.h"
#include "engine/ui/cell_list.h"
#include "engine/ui/effect_view.h"
#include "engine/ui/puppet_view.h"
#include "growth/wardrobe.h"
#include "ui/select_team.h"

namespace Orvane {

class DialogSkin : public DialogModel {
public:
    void UpdateView();
    void CostumeTabMove(const SkinSpecData& costume);

    void OnClickCell(const SkinSpecData& costume);  // tries it on
    void OnClickEq(const SkinSpecData& costume);
    void OnClickUnEq(const SkinSpecData& costume);
    void OnClickShowBuyDialog(const SkinSpecData& costume) { _deatil->Init(costume); }

    void OnStartTutorial();
    void OnEndTutorial();

protected:
    void OnCreated() override;
    void OnEnabled() override;

private:
    int WeaponType() const { return selectGroup->Selected(); }
    int Part() const { return selectGroup2->Selected(); }
    std::vector<const SkinSpecData*> CostumesOnSale() const;

    void ShowWhatIsWorn();
    void RefreshSkin();
    void OnClickSpineAttack() { _spine->PlayOnce("Attack", "Idle"); }
    void OnClickBuy(Wardrobe::Price price);

    SkinDataSet::Worn _selectSkinIdx{};  // what the hero on this page has on

    Ref<SelectTeam> selectGroup, selectGroup2;  // classes of weapon; parts
    std::vector<Ref<Text>> _txtCntList;         // for each part
    Ref<CellList> _cells;
    Ref<PuppetView> _spine;
    Ref<EffectView> _goChangeFx;
    Ref<Button> _attack, _reset;
    std::vector<Ref<Button>> buttonsDisableOnTutorial;
    Ref<DetailCostumeBuy> _deatil;
    FIELDS_OF(DialogModel, selectGroup, selectGroup2, _txtCntList, _cells, _spine, _goChangeFx, _attack, _reset,
              buttonsDisableOnTutorial, _deatil)
};
}
