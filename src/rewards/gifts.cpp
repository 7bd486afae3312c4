/*
 * Pays the daily gifts and the single gift for visiting the community. OfDay turns a table row
 * into a reward, and Collect pays the one whose index is the number of days collected so far. Both
 * gifts are noted in the player's data, which is saved once payment and note are done.
 */
#include "gifts.h"

#include "backend/environment.h"
#include "backend/screens/community.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "reward_payments.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
// A reference into the player's data, so changes made through it are what gets saved.
DailyReward& Record() { return PlayerDataController::Instance()->GetPlayerData().dailyReward; }
}

std::optional<RewardData> Gifts::OfDay(int index) {
    constexpr std::string_view boxStem = "mateCage";
    auto tables = SpecDataController::Instance();
    const auto& rows = tables->GetDailyRewardSpecDataArray();
    if (index < 0 || index >= std::ssize(rows)) return {};

    const DailyRewardSpecData& row = rows[index];
    eItemType type = Utils::GetStringToItemType(row.item_1);
    if (type == eItemType::None) return {};

    // For equipment item_cnt_1 is the id of a piece, not a count; series and grade come from that
    // piece.
    if (type == eItemType::Eq) {
        auto* piece = tables->GetEquipmentSpecData(row.item_cnt_1);
        if (!piece) return {};

        return RewardData{.itemType = type, .itemIdx = piece->group, .grade = piece->grade};
    }
    if (type == eItemType::Cage) {
        // The box id follows the stem: "mateCage1201" gives 1201. The plain word "cage" has the
        // same type but names no box, so it yields nothing.
        auto* box = row.item_1.starts_with(boxStem) ? tables->GetCageSpec(ToNumber(row.item_1.substr(boxStem.size())))
                                                    : nullptr;
        if (!box) return {};

        return RewardData{.itemType = type, .itemIdx = box->id, .cnt = row.item_cnt_1, .grade = box->grade};
    }
    return RewardData{.itemType = type, .cnt = row.item_cnt_1};
}

int Gifts::DaysCollected() { return Record()._rewardStep; }

bool Gifts::AreLeft() { return DaysCollected() < Days; }

bool Gifts::CanCollect() { return AreLeft() && Record().IsReward(); }

void Gifts::Collect() {
    if (!CanCollect()) return;

    // The index is read before the record is updated. A day without a payable gift is recorded all
    // the same, so it does not hold up the collection.
    if (auto gift = OfDay(DaysCollected())) {
        RewardDatas paid = Utils::RewardPayments(*gift, "DailyReward", "DailyReward");
        // VIP points are paid without this dialog.
        if (gift->itemType != eItemType::VipPoint)
            GameUIController::ShowReward(eRewardDialogType::Master, ToLocalizedString("temp8"), "", paid);
    }
    Record().UpdateLastReceivedTime();
    MainController::Instance()->ForceSaveUserData();
}

int Gifts::CommunityGems() { return SpecDataController::GetOptionValue("DISCORD_REWARD_CNT"); }

bool Gifts::CollectCommunityGift() {
    auto player = PlayerDataController::Instance();
    // Marks the gift as had and tests the old value in one step, so a second call pays nothing.
    if (std::exchange(player->GetPlayerData().discordCheck, 1) == 1) return false;

    // Without an address no page opens, but the gems are paid all the same.
    if (!Environment::Get().communityUrl.empty()) Utils::GoDiscord();
    player->AddGem(CommunityGems(), "Discord", "Discord");
    GameUIController::ShowReward(eRewardDialogType::Master, ToLocalizedString("ui_settings_discord_reward_1"), "",
                                 {{.itemType = eItemType::Jewel, .cnt = CommunityGems()}});
    MainController::Instance()->ForceSaveUserData();
    return true;
}
}
