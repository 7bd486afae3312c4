// A package's panel: its title, a cell for each thing in it, and its buy cell with the price and the VIP points.
#pragma once
#include "engine/ui/text.h"
#include "rewards/reward_data.h"

namespace Orvane {

class PartProduct;
class PartReward;

class PackageRootInfo : public Component {
public:
    void Init(const RewardDatas& rewardDatas, int specId);  // and it is shown

private:
    std::vector<Ref<PartReward>> _cellRewards;
    Ref<PartProduct> _cellProduct;
    Ref<Node> _goPurchaseComplete;
    Ref<Text> _txtPackageTitle;
    FIELDS(_cellRewards, _cellProduct, _goPurchaseComplete, _txtPackageTitle)
};
}
