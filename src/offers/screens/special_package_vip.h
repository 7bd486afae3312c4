// The panel of an offer of VIP points: the levels between which they lead, and the presents and stats on the way.
#pragma once
#include "engine/ui/cell_list.h"
#include "offers/due_offers.h"
#include "passes/screens/icon_vip.h"
#include "passes/screens/part_desc.h"
#include "rewards/screens/part_reward.h"
#include "special_package_element.h"

namespace Orvane {

class SpecialPackageVip : public SpecialPackageElement {
public:
    void UpdateView() override;

private:
    void ShowRewards(Offers::VipJump jump);
    void ShowStats(Offers::VipJump jump);

    Ref<IconVip> _beforeIconVip, _afterIconVip;
    Ref<Text> _txtDesc, descText, _tailDesc;
    std::vector<Ref<PartReward>> _cells;
    Ref<CellList> _scrollRect;
    Ref<Node> _goTailRoot;
    std::vector<Ref<PartDesc>> _cellTailDesc;
    FIELDS_OF(SpecialPackageElement, _beforeIconVip, _afterIconVip, _txtDesc, descText, _tailDesc, _cells, _scrollRect,
              _goTailRoot, _cellTailDesc)
};
}
