// The VIP dialog: a tab for each level, with all that the player holds there, its three rewards and the hero's tail.
#pragma once
#include "claimable_reward.h"
#include "engine/ui/cell_list.h"
#include "engine/ui/gauge.h"
#include "icon_vip.h"
#include "part_desc.h"
#include "ui/dialog_model.h"
#include "ui/select_team.h"

namespace Orvane {

class DialogVip : public DialogModel {
public:
protected:
    void OnCreated() override;
    void OnOpened() override;
    void OnClosed() override;

private:
    void MakeTabs();
    void ScrollToOwnTab();
    void RefreshUI();
    void RefreshBenefits();
    void RefreshRewards();
    void RefreshText();
    void RefreshSpine();
    void UpdateNoAdIcon();
    void OnClickReward(size_t place);

    int _vip = 1;  // the tab that is shown

    Ref<SelectTeam> _sg;
    Ref<ScrollView> _scrollBottom;
    Ref<CellList> _scrollRect;
    std::vector<Ref<PartDesc>> _cellTailDesc;
    std::vector<Ref<ClaimableReward>> _cellRewards;
    std::vector<Ref<Node>> _goRoot;  // the tab is the player's own, below it, above it, or the highest and his
    Ref<Text> _txtSldPoint, _txtMyPoint, _txtMyVip, _tailDesc;
    Ref<Gauge> _sldPoint;
    Ref<PuppetView> _spine;
    Ref<IconVip> _vipIconNow, _vipIconNext;
    Ref<Button> _help;
    Ref<Node> _goTailRoot, _goDescRoot, _goNoAd, _crown;
    FIELDS_OF(DialogModel, _sg, _scrollBottom, _scrollRect, _cellTailDesc, _cellRewards, _goRoot, _txtSldPoint,
              _txtMyPoint, _txtMyVip, _tailDesc, _sldPoint, _spine, _vipIconNow, _vipIconNext, _help, _goTailRoot,
              _goDescRoot, _goNoAd, _crown)
};
}
