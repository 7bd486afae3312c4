/*
 * Turns the type, index and count of a post into a reward, and pays it. RewardDataConvert looks
 * the goods up in the tables and returns nothing for what is unknown or out of range; it pays
 * nothing itself, so PartPost also uses it to draw a row. PayPost converts the post again, refuses
 * goods of a closed event or a piece for a full bag, and then pays by type. Each refusal comes
 * before the payment and raises an alert, so false means that the post may be kept for later.
 */
#include "post_reward.h"

#include "core/texts.h"
#include "data/save/cards/monster_card.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/events/biweekly_event_data_set.h"
#include "data/save/events/season_events.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "post_packages.h"
#include "rewards/reward_payments.h"
#include "shop/special_purchases.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
// CountHidden stands in cnt for mates and equipment, whose count in the post has become the grade.
constexpr int CountHidden = -1, HighestGrade = 6;
constexpr int MostThings = 1000;  // of what is made one by one

// "mateCage3" gives 3, and a word without the stem gives 0.
int BoxOf(std::string_view word) {
    constexpr std::string_view stem = "mateCage";
    return word.starts_with(stem) ? ToNumber(word.substr(stem.size())) : 0;
}

// The goods of an event would be paid to nobody.
bool IsItsEventOpen(eItemType type) {
    using enum eItemType;
    auto player = PlayerDataController::Instance();
    switch (type) {
        case SeasonEventDice:
        case EventCoin:
        case EventMileage:
            return player->GetSeasonEventData().Cur() != nullptr;
        case BiweeklyEventCurrency:
        case BiweeklyEventPoint:
        case biweeklyEventPass:
            // Both must hold: the event is running, and the player has met its stage condition.
            return player->GetBiweeklyEventDataSet().IsRunning() && Utils::IsBiweeklyEventStageConditionOpen();
        default:
            return true;
    }
}

void Show(RewardDatas rewards) {
    GameUIController::ShowReward(eRewardDialogType::Shop, ToLocalizedString("post_reward_title"), "",
                                 std::move(rewards));
}
}

// What item_count means depends on the type: an amount for most goods, a grade for Mate and Eq,
// and nothing for a MonsterCard. Cases that return here set their own rules; those that break go
// on to the check of the amount at the end.
std::optional<RewardData> RewardDataConvert(const ResPacketGetPostData& post) {
    using enum eItemType;
    auto tables = SpecDataController::Instance();
    eItemType type = Utils::GetStringToItemType(post.item_type);
    RewardData reward{.itemType = type, .itemIdx = post.item_idx, .cnt = post.item_count};

    switch (type) {
        case None:
            return {};
        case SeasonPass:
            return reward;
        case Package:
            return tables->GetShoptSpecData(post.item_idx) ? std::optional(reward) : std::nullopt;

        case MonsterCard: {
            auto* card = tables->GetMonsterCardSpecData(post.item_idx);
            if (!card) return {};

            // Built from the table row alone; the post only names which card it is.
            return RewardData::From(
                Orvane::MonsterCard{.monsterType = card->monster_type, .grade = card->grade, .star = card->star});
        }
        case Skin: {
            auto* costume = tables->GetSkinSpecData(post.item_idx);
            if (!costume) return {};

            reward.grade = costume->grad;
            reward.showSkinType = 1;
            return reward;
        }
        case Cage: {
            // An index of 0 falls back on the number in the type's word: index 0 with "mateCage3"
            // looks for box 3.
            auto* box = tables->GetCageSpec(post.item_idx ? post.item_idx : BoxOf(post.item_type));
            if (!box) return {};

            reward.itemIdx = box->id;
            reward.grade = box->grade;
            break;
        }
        case Mate:
        case Eq: {
            // Equipment may leave its series open, and then there is no group to look up.
            bool isKnown = type == Mate ? tables->GetMateSpecData(post.item_idx) != nullptr
                                        : reward.IsRandomSeries() || tables->GetEquipmentGroupSpecData(post.item_idx);
            // The count is a grade from 1 to 6 here: 4 becomes grade 4, while 0 or 7 gives
            // nothing.
            if (!isKnown || post.item_count < 1 || post.item_count > HighestGrade) return {};

            reward.grade = post.item_count;
            reward.cnt = CountHidden;
            return reward;
        }
        default:
            break;
    }

    // Things made one by one are capped to bound the work: 1000 boxes pass and 1001 are refused,
    // while 5000 gems are fine.
    bool comesOneByOne = type == Cage || Utils::IsRandomEquipment(type) || Utils::IsRandomMate(type);
    if (reward.cnt < 1 || (comesOneByOne && reward.cnt > MostThings)) return {};
    return reward;
}

bool PayPost(const ResPacketGetPostData& post) {
    auto reward = RewardDataConvert(post);
    if (!reward) {
        GameUIController::ShowAlert("post_reward_failed");
        return false;
    }

    if (!IsItsEventOpen(reward->itemType)) {
        GameUIController::ShowAlert("post_reward_event_closed");
        return false;
    }

    // The mail keeps a piece until there is room for it.
    const EquipmentInventory& bag = PlayerDataController::Instance()->GetEquipmentInventory();
    if (reward->itemType == eItemType::Eq && std::ssize(bag.itemList) >= EquipmentInventory::Capacity) {
        GameUIController::ShowAlert("alert_7");
        return false;
    }

    // Said before the payment, so a message raised while paying comes after this one.
    GameUIController::ShowAlert("post_reward_complete");
    switch (reward->itemType) {
        case eItemType::SeasonPass:
            Utils::BuySeasonPass();
            break;
        case eItemType::Package:
            // The row exists: RewardDataConvert has already refused a package that the tables do
            // not have.
            GrantPackage(*SpecDataController::Instance()->GetShoptSpecData(post.item_idx));
            break;
        case eItemType::MonsterCard:
            Show(Utils::RewardPayments(*reward, "monster_card_mileage", "MonsterCard"));
            break;
        default:
            // The dialog shows what RewardPayments returns, not the reward that went in.
            Show(Utils::RewardPayments(*reward, "Post", "Post"));
    }
    return true;
}
}
