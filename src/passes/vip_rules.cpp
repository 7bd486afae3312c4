#include "vip_rules.h"

#include "analytics/button_log.h"
#include "battle/costume.h"
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "data/save/shop/vip_info.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/log.h"
#include "rewards/reward_payments.h"
#include "stats/stat.h"
#include "ui/game_ui_controller.h"

namespace Orvane::VipRules {
namespace {
constexpr float OutOfRange = -999;

std::vector<int>& ClaimedIds() { return PlayerDataController::Instance()->GetVipInfo()._rewardedList; }

// Gives the line that has taken it.
std::vector<Benefit>::iterator AddTo(std::vector<Benefit>& lines, const Benefit& benefit) {
    auto line = std::ranges::find(lines, benefit.key, &Benefit::key);
    if (line == lines.end()) return lines.insert(line, benefit);

    line->value += benefit.value;
    line->isNew = benefit.isNew;
    return line;
}

void AddBenefit(Benefits& benefits, const Benefit& benefit, int level) {
    if (benefit.value == OutOfRange)
        return LogError("There's out range problem in getting info of VIP UI. Check 'tailStat' and 'tailValue' params");

    bool isAttack = benefit.key == "attack_damage_vip" || benefit.key == "attack_damage_per_vip";
    if (isAttack && Utils::IsTailVip(level)) {
        AddTo(benefits.tail, benefit);
    } else if (isAttack || Stat::IsStatValue(benefit.key)) {
        auto line = AddTo(benefits.main, benefit);
        if (benefit.isNew) std::rotate(benefits.main.begin(), line, line + 1);
    }
}
}

int OwnLevel() { return std::clamp(PlayerDataController::Instance()->GetVipLevel() + 1, 1, HighestLevel); }

Benefits BenefitsOf(int level) {
    Benefits benefits;
    for (int number = 1; number <= level; ++number) {
        const VipSpecData& row = *SpecDataController::Instance()->GetVipSpecData(number);
        bool isNew = number == level && level >= OwnLevel();

        int column = 0;
        for (float value : {row.GetValue1(), row.GetValue2(), row.GetValue3()})
            AddBenefit(benefits, {row.GetUiStatKey(++column), value, isNew}, number);
    }

    if (!std::ranges::count(benefits.main, AdRemove, &Benefit::key))
        benefits.main.insert(benefits.main.begin(), {.key = std::string(AdPreview), .value = 1});
    return benefits;
}

RewardDatas RewardsOf(int level) { return SpecDataController::Instance()->GetVipSpecData(level)->GetRewardDatas(); }

ClaimState GetRewardState(int level, const RewardData& reward) {
    if (level > OwnLevel()) return ClaimState::NotReached;
    return std::ranges::count(ClaimedIds(), reward.etcIdx) ? ClaimState::Claimed : ClaimState::Claimable;
}

void Claim(int level, RewardData reward) {
    if (GetRewardState(level, reward) != ClaimState::Claimable) return;

    ClaimedIds().push_back(reward.etcIdx);
    RewardDatas paid = Utils::RewardPayments(reward, "VipReward", "VIP");
    GameUIController::ShowReward(eRewardDialogType::Shop, ToLocalizedString("vip_temporary_0001"), "", paid);

    NotiCheck();
    GameEventDataContainer::LogButtonInteractionDetail("claim_vip_reward", "vip", "");
}

void NotiCheck() {
    for (int level = 1; level <= HighestLevel; ++level) {
        auto waits = [level](const RewardData& one) { return GetRewardState(level, one) == ClaimState::Claimable; };
        MainController::Instance()->SetNotification(NotificationPath::VipTab(level),
                                                    std::ranges::any_of(RewardsOf(level), waits));
    }
}

RewardData ThatCounts(RewardData won) {
    bool isInVain =
        won.itemType == eItemType::VipPoint && PlayerDataController::Instance()->GetVipInfo().IsVipMaxLevel();
    if (isInVain) won.itemType = eItemType::Jewel;
    return won;
}
}
