// A ranked player, as a line of the list and as a figure on the podium.
#pragma once
#include "backend/packets.h"
#include "engine/ui/puppet_view.h"
#include "engine/ui/text.h"

namespace Orvane {

class DialogRankingCellView : public Component {
public:
    void SetData(const RankingCellData& row);

protected:
    Ref<Text> _txtRank, _txtName, _txtStage;
    Optional<Text> _txtReward;
    FIELDS(_txtRank, _txtName, _txtStage, _txtReward)
};

class DialogRankingRankerView : public DialogRankingCellView {
public:
    void SetInfo(const RankingCellData* row);  // none: the place is still to be had

private:
    void RefreshSkin(const EquipmentData& looks);

    Ref<PuppetView> _skeleton;
    Ref<Node> _goTaken, _goVacant;
    FIELDS_OF(DialogRankingCellView, _skeleton, _goTaken, _goVacant)
};
}
