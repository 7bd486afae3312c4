// Event reward lists: the words of the events' tables become rewards, which are paid and then shown.
//
//   EventRewardBase::GetAndShowRewardFromList(EventRewardBase::CreateForProduct(row));
//
// Paying and showing may lie apart, with a draw between them, but they always come in pairs: VIP points are only kept
// by the first half, and the second lets them count.
#pragma once
#include <optional>

#include "rewards/reward_data.h"

namespace Orvane {

struct ShopSpecData;

class EventRewardBase {
public:
    // None for a word that names nothing. A random prize is the variant that is named, or else one drawn now.
    static std::optional<RewardData> CreateRewardDataByString(std::string_view rewardType, int rewardCount,
                                                              std::optional<int> fixedRandomIdx = {});
    static std::optional<int> DrawVariant(std::string_view rewardType);  // none for a prize that is not random
    static RewardDatas CreateForProduct(const ShopSpecData& row);        // its items, and its VIP points

    enum class Origin { Earned, Bought };  // a bought piece that the bag cannot hold comes by mail
    [[nodiscard]] static RewardDatas GetRewardFromList(RewardDatas rewardDataList, Origin origin = Origin::Earned);
    static void ShowRewardFromList(RewardDatas rewardDataList);  // what the first half gave
    static void GetAndShowRewardFromList(RewardDatas rewardDataList, Origin origin = Origin::Earned);

private:
    static std::optional<RewardData> CreateForBillboard(std::string_view rewardType, int rewardCount,
                                                        std::optional<int> fixedRandomIdx);
};
}
