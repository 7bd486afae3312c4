#include "event_reward_base.h"

#include "core/chance.h"
#include "core/grades.h"
#include "core/texts.h"
#include "data/save/events/biweekly_event_data_set.h"
#include "data/save/events/biweekly_pass_points.h"
#include "data/save/player_data_controller.h"
#include "data/save/shop/vip_info.h"
#include "data/tables/spec_data_controller.h"
#include "rewards/reward_payments.h"
#include "shop/package_purchases.h"
#include "theme_localizer.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
constexpr int CountHidden = -1;
constexpr int RandomBoxes[] = {1201, 1202, 1203, 1299};
constexpr const char* Source = "BiweeklyEvent";

const GameTables& Tables() { return *SpecDataController::Instance(); }

std::optional<RewardData> PieceOf(int rowId, std::optional<int> grade, int count) {
    auto* row = Tables().GetEquipmentSpecData(rowId);
    if (!row) return {};
    return RewardData{
        .itemType = eItemType::Eq, .itemIdx = row->group, .cnt = count, .grade = grade.value_or(row->grade)};
}

RewardData MateOf(int id, int grade, int count) {
    return {.itemType = eItemType::Mate, .itemIdx = id, .cnt = count, .grade = grade};
}

RewardData CardOf(const MonsterCardSpecData& row, int star, int count) {
    return {.star = star,
            .itemType = eItemType::MonsterCard,
            .itemIdx = row.monster_type,
            .cnt = count,
            .grade = row.grade};
}

std::optional<RewardData> BoxOf(int id) {
    auto* row = Tables().GetCageSpec(id);
    if (!row) return {};
    return RewardData{.itemType = eItemType::Cage, .itemIdx = row->id, .cnt = 1, .grade = row->grade};
}

// All that a random prize may turn out to be; nothing for any other word.
RewardDatas Variants(std::string_view rewardType, int count) {
    RewardDatas variants;
    if (rewardType == "randomCageG")
        for (int id : RandomBoxes)
            if (auto box = BoxOf(id)) variants.push_back(*box);

    if (rewardType == "randomMonsterCardC3" || rewardType == "randomMonsterCardC2")
        for (const MonsterCardSpecData* row : Tables().MonsterCardSpecDataDictionary(GradeC))
            variants.push_back(CardOf(*row, /*star=*/rewardType.back() - '0', count));

    if (rewardType == "randomMateA")
        for (const MateSpecData& row : Tables().GetMateSpecDataAll()) variants.push_back(MateOf(row.id, GradeA, 1));
    return variants;
}

std::optional<RewardData> TakeFirst(RewardDatas& rewards, eItemType type) {
    auto found = std::ranges::find(rewards, type, &RewardData::itemType);
    if (found == rewards.end()) return {};

    RewardData taken = *found;
    rewards.erase(found);
    return taken;
}

// No level comes of them, but they are in the save: the next start settles them if the show never comes.
void KeepVipPoints(int points) {
    VipInfo& vip = PlayerDataController::Instance()->GetVipInfo();
    vip._obscuredPoint += points;
    vip._accumulatedPoint += points;
}

void UpdateGauge() { GameUIController::UpdateBiWeeklyPoint(eBiweeklyEventPassPointRewardType::None, /*multiple=*/1); }
}

// --- From words to rewards

std::optional<RewardData> EventRewardBase::CreateRewardDataByString(std::string_view rewardType, int rewardCount,
                                                                    std::optional<int> fixedRandomIdx) {
    if (auto prize = CreateForBillboard(rewardType, rewardCount, fixedRandomIdx)) return prize;

    // The count of a piece or of a box is its row.
    switch (eItemType type = Utils::GetStringToItemType(rewardType)) {
        case eItemType::None:
            return {};
        case eItemType::Eq:
            return PieceOf(rewardCount, /*grade=*/{}, CountHidden);
        case eItemType::Cage:
            return BoxOf(rewardCount);
        default:
            return RewardData{.itemType = type, .cnt = rewardCount};
    }
}

std::optional<RewardData> EventRewardBase::CreateForBillboard(std::string_view rewardType, int rewardCount,
                                                              std::optional<int> fixedRandomIdx) {
    if (RewardDatas variants = Variants(rewardType, rewardCount); !variants.empty())
        return fixedRandomIdx ? variants[size_t(*fixedRandomIdx) % variants.size()] : Utils::RandomPick(variants);

    const auto& board = BiweeklyEventDataSet::OfPlayer()._gameBillBoard;
    if (!board) return {};

    int grandId = board->_grandId;
    if (rewardType == "pick_ss_eq") return PieceOf(grandId, GradeSS, CountHidden);
    if (rewardType == "equipmentS") return PieceOf(grandId, GradeS, rewardCount);
    if (rewardType == "pick_ss_mate") return MateOf(grandId, GradeSS, CountHidden);
    if (rewardType == "mateS") return MateOf(grandId, GradeS, 1);
    if (rewardType == "pick_ss_monstercard")
        if (auto* row = Tables().GetMonsterCardSpecData(grandId)) return CardOf(*row, row->star, CountHidden);
    return {};
}

std::optional<int> EventRewardBase::DrawVariant(std::string_view rewardType) {
    int variants = int(Variants(rewardType, /*count=*/1).size());
    if (variants == 0) return {};
    return GameLoop::Get().random.Range(0, variants);
}

RewardDatas EventRewardBase::CreateForProduct(const ShopSpecData& row) {
    std::vector<std::string> items = row.GetItemIdList();
    std::vector<int> counts = row.GetItemCntList();

    RewardDatas rewards;
    for (size_t i = 0; i < std::min(items.size(), counts.size()); ++i)
        if (auto reward = CreateRewardDataByString(items[i], counts[i])) rewards.push_back(*reward);
    if (int points = Utils::GetVipPoints(row)) rewards.push_back({.itemType = eItemType::VipPoint, .cnt = points});
    return rewards;
}

// --- Paying and showing

RewardDatas EventRewardBase::GetRewardFromList(RewardDatas rewardDataList, Origin origin) {
    RewardDatas paid;
    if (auto vip = TakeFirst(rewardDataList, eItemType::VipPoint)) {
        KeepVipPoints(vip->cnt);
        paid.push_back(*vip);
    }

    if (auto points = TakeFirst(rewardDataList, eItemType::BiweeklyEventPoint)) {
        UpdateGauge();
        if (const auto& pass = BiweeklyEventDataSet::OfPlayer()._eventPass)
            pass->AddPoint(points->cnt, PassPoints::Extra, /*multiple=*/1, eBiweeklyEventPassPointRewardType::None,
                           /*isShowPointUI=*/false);
        paid.push_back(*points);
    }

    for (RewardData& reward : rewardDataList) {
        bool isPiece = reward.itemType == eItemType::Eq || Utils::IsRandomEquipment(reward.itemType);
        const char* category = isPiece && origin == Origin::Bought ? "Shop" : Source;
        std::ranges::copy(Utils::RewardPayments(reward, Source, category), std::back_inserter(paid));
    }
    return paid;
}

// The pass has its tab, and points have their gauges: the dialog is for the rest.
void EventRewardBase::ShowRewardFromList(RewardDatas rewardDataList) {
    TakeFirst(rewardDataList, eItemType::biweeklyEventPass);

    if (auto vip = TakeFirst(rewardDataList, eItemType::VipPoint)) {
        KeepVipPoints(-vip->cnt);
        PlayerDataController::Instance()->GetVipInfo().AddPoint(vip->cnt);
    }
    if (TakeFirst(rewardDataList, eItemType::BiweeklyEventPoint)) UpdateGauge();
    if (rewardDataList.empty()) return;

    GameUIController::ShowReward(eRewardDialogType::BiweeklyEvent,
                                 ToLocalizedString(ThemeLocalizer::GetThemeKey("reward_title")), "",
                                 std::move(rewardDataList));
}

void EventRewardBase::GetAndShowRewardFromList(RewardDatas rewardDataList, Origin origin) {
    ShowRewardFromList(GetRewardFromList(std::move(rewardDataList), origin));
}
}
