/*
 * Hands out the rewards of a point pass: the free and the paid side of each step, and a chest that
 * fills with points. GetReward and OpenChest first ask GetState and GetChestState, then change the
 * pass data, and then go through Pay, which saves and raises the UI event. The mark or the spent
 * points are thus set before the save that follows the reward.
 */
#include "event_pass_rules.h"

#include "analytics/game_event_manager.h"
#include "analytics/thinking_analytice_custom.h"
#include "data/save/events/biweekly_event_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "events/event_reward_base.h"

namespace Orvane::EventPassRules {
namespace {
BiweeklyEventPassData& Pass() { return *BiweeklyEventDataSet::OfPlayer()._eventPass; }

std::pair<std::string, int> WordAndCount(const BiweeklyEventPassSpecData& step, Side side) {
    if (side == Side::Free) return {step.free_reward_type, step.free_reward_count};
    return {step.payed_reward_type, step.payed_reward_count};
}

void Report(const BiweeklyEventPassSpecData& step, Side side) {
    const auto& event = BiweeklyEventDataSet::OfPlayer();
    auto [word, count] = WordAndCount(step, side);
    GameEventManager::EVENT_PASS_GET_GIFT(std::to_string(step.id),
                                          std::string(NameOf(Utils::GetStringToItemType(word))), std::to_string(count),
                                          std::to_string(event.GetSpendingDay()), event.EventKey(), event.PassAnswer());

    // Equipment is counted as 1 in this text, whatever the row says.
    std::string text = fmt::format("spec_eventID:{},spec_id:{},type:{},count:{}", step.event_id, step.id, word,
                                   word == "equipment" ? 1 : count);
    // _step is how far the player has come. The step that was claimed is in the text.
    if (side == Side::Free)
        ThinkingAnalyticeCustom::Get_General_Event_Reward(Pass()._step, text);
    else
        ThinkingAnalyticeCustom::Get_Extra_Event_Reward(Pass()._step, text);
}

void Pay(const RewardData& reward) {
    EventRewardBase::GetAndShowRewardFromList({reward});
    PlayerDataController::Instance()->AppendSave();
    BiweeklyEventDataSet::OfPlayer().OnNeedUpdateUI.Raise();
}
}

// --- The steps

std::optional<RewardData> RewardOf(const BiweeklyEventPassSpecData& step, Side side) {
    auto [word, count] = WordAndCount(step, side);
    return EventRewardBase::CreateRewardDataByString(word, count);
}

ClaimState GetState(int step, Side side) {
    // Without the pass the paid side is NotBought at any step, reached or not.
    if (side == Side::Payed && !Pass().IsPayedUser()) return ClaimState::NotBought;

    auto* cell = Pass().GetRewardCellByStep(step);
    // At a _step of 4, step 4 is reached and step 5 is not.
    if (!cell || Pass()._step < step) return ClaimState::NotReached;

    bool isClaimed = side == Side::Free ? cell->_isFreeRewarded : cell->_isPayedRewarded;
    return isClaimed ? ClaimState::Claimed : ClaimState::Claimable;
}

void GetReward(const BiweeklyEventPassSpecData& step, Side side) {
    auto reward = RewardOf(step, side);
    // A step whose reward can't be made stays unmarked.
    if (!reward || GetState(step.id, side) != ClaimState::Claimable) return;

    Pass().SetRewardToCellList(side == Side::Free, step.id);
    Pay(*reward);
    Report(step, side);
}

// --- The chest

int ChestNeed() { return SpecDataController::GetOptionValue("BIWEEKLY_EVENT_PASS_CHEST_NEED_POINT"); }

int ChestsADay() { return SpecDataController::GetOptionValue("BIWEEKLY_EVENT_PASS_CHEST_DAILY_MAX_COUNT"); }

// Whole chests only: 250 points at 100 a chest are 2. ChestNeed is the divisor and must not be 0.
int ExtraChests() { return Pass()._extraChestPoint / ChestNeed(); }

int ChestContent() { return SpecDataController::GetOptionValue("BIWEEKLY_EVENT_PASS_CHEST_REWARD_ITEM_COUNT"); }

int ChestReward() { return Pass().ChestReward(); }

ChestState GetChestState() {
    if (!Pass().IsChestOpened()) return ChestState::Closed;
    // The day's limit counts only when no extra chest is left, and then it goes before the points.
    if (Pass()._chestRewardCount >= ChestsADay() && ExtraChests() == 0) return ChestState::UsedUp;
    return Pass().CheckEnoughChestPoint(ChestNeed()) ? ChestState::Claimable : ChestState::Filling;
}

void OpenChest() {
    if (GetChestState() != ChestState::Claimable) return;

    // One that play has filled goes first: its place in the day would be gone tomorrow.
    bool isOfPlay = Pass()._obscuredChestPoint - Pass()._extraChestPoint >= ChestNeed();
    bool hasPlace = Pass()._chestRewardCount < ChestsADay();
    // The extra points are a part of the total. At 100 a chest, 250 points with 100 extra have 150
    // from play: the first chest takes a place in the day and leaves 150, the second finds just 50
    // from play and uses up the extra points. Without an extra chest, GetChestState has already
    // made sure of a place.
    if (ExtraChests() == 0 || (isOfPlay && hasPlace))
        Pass().AddChestRewardCound(1);
    else
        Pass()._extraChestPoint -= ChestNeed();
    Pass().SpendChestPoint(ChestNeed());
    Pay({.itemType = eItemType::BiweeklyEventCurrency, .cnt = ChestReward()});
}

bool HasReward() {
    // The day's limit is not asked here, so this can be true while GetChestState says UsedUp.
    return (Pass().IsChestOpened() && Pass().CheckEnoughChestPoint(ChestNeed())) || Pass().IsExistRewardableCell();
}
}
