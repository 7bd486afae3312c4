/*
 * Pays a reward into the player's data and returns the records to show for it. RewardPayments
 * sorts the rewards: random types go through Draw, which pays piece by piece and collects the
 * results, and the rest go to Pay, which books what the record says. Equipment and mates end in
 * PayEquipment and PayMate either way, so full bags and newly opened mate places are handled alike
 * for drawn and fixed rewards. Saving is left to the caller.
 */
#include "reward_payments.h"

#include "backend/game_configuration.h"
#include "core/chance.h"
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/texts.h"
#include "data/save/events/biweekly_pass_points.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/log.h"
#include "shop/package_purchases.h"
#include "stats/role_stat_system.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
constexpr int AnyRegion = 0, NoStars = 0;

// These categories decide whether a piece goes to the mail when the bag is full.
bool IsPurchase(const std::string& category) { return category == "Shop" || category == "SpecialPackage"; }

// A mail tells a piece's grade in its count.
void MailEquipment(int series, int grade) {
    PlayerDataController::Instance()->GetPlayerData().localPostList.push_back({.item_type = "equipment",
                                                                               .item_idx = series,
                                                                               .item_count = grade,
                                                                               .message = "mail_bag_full",
                                                                               ._isLocal = true});
    MainController::Instance()->SetNotification(NotificationPath::Inbox, true);
    GameUIController::ShowAlert("alert_sent_by_mail");
}

// Nothing is lost to a full bag: what was bought comes by mail, and what was earned is squeezed in.
RewardData PayEquipment(int series, int grade, const std::string& category) {
    // Created even if the piece goes by mail, because the record to show is made from it.
    auto item = std::make_shared<EquipmentItem>(series, grade, NoStars);
    EquipmentInventory& bag = PlayerDataController::Instance()->GetEquipmentInventory();
    // Tested with >=, since earned pieces may already have filled the bag beyond its capacity.
    if (IsPurchase(category) && std::ssize(bag.itemList) >= EquipmentInventory::Capacity) {
        MailEquipment(series, grade);
        return RewardData::From(*item);
    }

    // Pieces that go by mail return above and bring no pass point here.
    bag.AddBeyondCapacity(item);
    Utils::TryAddBiweeklyPassPoint(eBiweeklyEventPassPointRewardType::EquipmentSummon);
    return RewardData::From(*item);
}

int OpenMatePlaces() {
    auto player = PlayerDataController::Instance();
    return int(std::ranges::count_if(player->GetMateDataSet().mateEquipSlots,
                                     [&](auto place) { return !player->IsMateEquipSlotLocked(place.slotId); }));
}

RewardData PayMate(int id, int grade) {
    constexpr float longer = 2;  // the mates themselves are looked at first
    auto mate = Mate::Create(id, grade);
    // Adding a mate can open a place, so the places are counted before and after, and a higher
    // number is announced.
    int placesBefore = OpenMatePlaces();
    PlayerDataController::Instance()->AddMate(mate);
    if (OpenMatePlaces() > placesBefore) GameUIController::ShowAlert("mates_place_opened", longer);
    return RewardData::From(*mate);
}

void PayVipPointsOf(int productId) {
    auto* product = SpecDataController::Instance()->GetShoptSpecData(productId);
    // An unknown package is logged and pays nothing.
    if (!product) return LogError("The shop has no package {}", productId);

    Utils::VipReward(*product);
}

// They lie behind a tab that is still locked.
void TellWhereBoxesWait() {
    auto player = PlayerDataController::Instance();
    // Both must hold: the option mateOpened is not set, and the best stage lies below the first
    // mate stage.
    if (!player->Option().mateOpened && player->GetBestStage() < FirstMateStage())
        GameUIController::ShowAlertText(ToLocalizedString("mate_box_waits", FirstMateStage()));
}

template <class Rows, class Pay> RewardDatas Draw(const Rows& candidates, int count, Pay pay) {
    // Without candidates there is nothing to pick, so the error is logged and no record comes
    // back.
    if (candidates.empty()) {
        LogError("A random reward has nothing to be drawn from");
        return {};
    }

    RewardDatas drawn;
    // Candidates are not used up, so the same one may be drawn more than once. Each pick is paid
    // at once, and a count of 0 or less pays nothing.
    for (int i = 0; i < count; ++i) drawn.push_back(pay(Utils::RandomPick(candidates)));
    return drawn;
}

RewardDatas DrawEquipment(int grade, int count, const std::string& category) {
    // The row supplies just the series; the grade is the one asked for, not the row's own.
    return Draw(SpecDataController::Instance()->GetEquipmentSpecDatas(), count,
                [&](const EquipmentSpecData& row) { return PayEquipment(row.group, grade, category); });
}

RewardDatas DrawMates(int region, int grade, int count) {
    std::vector<int> ids;
    // Region 0 takes every mate. A region that matches no row leaves the list empty, which Draw
    // reports.
    for (const MateSpecData& row : SpecDataController::Instance()->GetMateSpecDataAll())
        if (region == AnyRegion || row.region == region) ids.push_back(row.id);
    return Draw(ids, count, [&](int id) { return PayMate(id, grade); });
}

// The types that pay just what their record says.
void Pay(const RewardData& reward, const std::string& where, const std::string& category) {
    using enum eItemType;
    auto player = PlayerDataController::Instance();
    auto& biweekly = player->GetBiweeklyEventDataSet();
    // Records made for showing can carry -1 as their count; this makes it 0 so that nothing is
    // subtracted.
    int count = std::max(0, reward.cnt);

    switch (reward.itemType) {
        case Gold:
            player->AddGold(count);
            break;
        case Stone:
            player->AddReinforceStone(count, where);
            break;
        case Jewel:
            // Gems are booked with a prefix: "DailyReward" becomes "iap_DailyReward". The other
            // currencies that take a source get it unchanged.
            player->AddGem(count, "iap_" + where, category);
            break;
        case EnhanceScroll:
            player->AddEquipmentStone(count, where);
            break;
        case AbilityPoint:
            player->AddAbilityStone(count, where);
            break;
        case CardPoint1:
            player->AddCardPoint1(count);
            break;
        case CardPoint2:
            player->AddCardPoint2(count);
            break;
        case CardPoint3:
            player->AddCardPoint3(count);
            break;
        case TranscendenceDice:
            player->AddTranscendenceDice(count);
            break;
        case VipPoint:
            player->GetVipInfo().AddPoint(count);
            break;
        case Package:
            // Pays the VIP points of the package, not its contents.
            PayVipPointsOf(reward.itemIdx);
            break;

        // Equipment, skins, mates and monster cards are paid once per record, whatever the count
        // says; a count of -1 or 0 does not stop them.
        case Eq:
            PayEquipment(reward.itemIdx, reward.grade, category);
            break;
        case Skin:
            player->GetSkinDataSet().AddSkin(reward.itemIdx);
            // Follows AddSkin so that the new costume is there when the stats are updated.
            MainController::Instance()->GetRoleStatSystem().OnUpdateCostumeStats();
            break;
        case Mate:
            PayMate(reward.itemIdx, reward.grade);
            break;
        case Cage:
            // Boxes are added one by one, but the hint about where they wait is given once for all
            // of them.
            for (int i = 0; i < count; ++i) player->AddMateBox(reward.itemIdx, where);
            TellWhereBoxesWait();
            break;
        case MonsterCard:
            player->AddMonsterCard(Orvane::MonsterCard::Create(reward.itemIdx, reward.grade, reward.star));
            break;

        case SeasonEventDice:
            player->GetSeasonEventData().AddEventDice(count);
            break;
        case EventCoin:
            player->GetSeasonEventData().AddEventCoin(count);
            break;
        case EventMileage:
            player->AddEventMileage(count);
            break;
        case BiweeklyEventCurrency:
            biweekly.AddCurrency(count);
            break;
        case BiweeklyEventPoint:
            // Without an event pass the points are dropped, and the same goes for the upgrade of
            // the pass below.
            if (biweekly._eventPass) biweekly._eventPass->AddPoint(count, PassPoints::Extra);
            break;
        case biweeklyEventPass:
            if (biweekly._eventPass) biweekly._eventPass->ConvertToPayedUser();
            break;

        default:
            break;  // runes, relics, titles and the like are only shown: their own rules give them
    }
}
}

RewardDatas Utils::RewardPayments(RewardData& rewardData, const std::string& shop_key, const std::string& category) {
    // The random types come first because Pay has no case for them and would pass them over in
    // silence.
    eItemType type = rewardData.itemType;
    if (IsRandomEquipment(type)) return DrawEquipment(GetRandomEquipmentGrade(type), rewardData.cnt, category);
    if (IsRandomMate(type)) return DrawMates(AnyRegion, GetRandomMateGrade(type), rewardData.cnt);
    if (type == eItemType::RandomMate) {
        // Here the record itself names the region and the grade, whereas the types above have
        // their grade built in and draw from all regions.
        RewardDatas mates = DrawMates(rewardData.itemIdx, rewardData.grade, rewardData.cnt);
        // The mates are already paid at this point; this changes just the returned records, whose
        // count was 1.
        for (RewardData& mate : mates) mate.cnt = 0;
        return mates;
    }

    // The drawn series is written into the caller's own record, so that what is shown is what was
    // paid. A caller that wants a new draw for a later payment must pass a fresh copy.
    if (rewardData.IsRandomSeries())
        rewardData.itemIdx = GameLoop::Get().random.Range(1, GameConfiguration::EQUIPMNET_SERIES + 1);
    Pay(rewardData, shop_key, category);
    // Returned as it was passed, apart from a drawn series, even for types that Pay skips or
    // pieces that went by mail.
    return {rewardData};
}
}
