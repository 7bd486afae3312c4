#include "special_package_season_pass.h"

#include "data/save/player_data_controller.h"
#include "data/save/shop/season_pass_info.h"
#include "passes/season_pass_rules.h"
#include "rewards/screens/part_reward.h"
#include "shop/iap_controller.h"

namespace Orvane {
COMPONENT(SpecialPackageSeasonPass)

namespace {
RewardDatas PaidRowByKind() {
    auto kindOf = [](const RewardData& reward) { return std::tuple(reward.itemType, reward.itemIdx, reward.grade); };

    RewardDatas sums;
    for (int step = 0; step < PlayerDataController::Instance()->GetSeasonPassInfo().GetSeasonPassSpecCnt(); ++step) {
        auto reward = SeasonPassRules::RewardOf(step, PassRow::Paid);
        if (!reward) continue;

        auto sum = std::ranges::find(sums, kindOf(*reward), kindOf);
        if (sum == sums.end())
            sums.push_back(*reward);
        else
            sum->cnt += reward->cnt;
    }
    return sums;
}
}

void SpecialPackageSeasonPass::UpdateView() {
    SpecialPackageElement::UpdateView();
    if (!Spec()) return;

    // Its percentage is taken off the price, where the others add theirs to the goods.
    _purchaseButton->SetSaleAmount(fmt::format("-{:g}%", Spec()->price_percent));
    _purchaseButton->SetPriceOrigin(IAPController::Instance()->GetPrice("season_pass").value_or(""));

    _cells->Show<PartReward>(PaidRowByKind(), [](PartReward& cell, const RewardData& sum) { cell.Init(sum); });
    _cells->ScrollTo(0);
}
}
