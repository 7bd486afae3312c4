/*
 * Runs a board of prizes whose cells are drawn by weight. Draw checks board and currency, has
 * GetRandomIdx pick a cell and PrizeAt turn it into a reward, and then spends, marks the cell,
 * pays, saves and reports. A new board begins with DetermineGrandInfo, whose GrandPrize goes to
 * ResetBillboard. The board and the currency live in the player's event data.
 */
#include "event_board_rules.h"

#include "analytics/game_event_manager.h"
#include "core/chance.h"
#include "core/grades.h"
#include "core/main_controller.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/events/biweekly_event_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/log.h"
#include "events/event_reward_base.h"
#include "passes/vip_rules.h"

namespace Orvane::EventBoardRules {
namespace {
using Billboard = BiweeklyEventGameBillboardData;

Billboard& Board() { return *BiweeklyEventDataSet::OfPlayer()._gameBillBoard; }

// Tier and reward id must both match, within the rows of the player's current event. Callers have
// to expect null.
const BiweeklyEventMinigameSpecdata* FindSpecDataByRewardId(int tier, int rewardId) {
    int eventId = BiweeklyEventDataSet::OfPlayer()._eventId;
    for (auto* row : SpecDataController::Instance()->GetBiweeklyEventMinigameSpecsByEventId(eventId))
        if (row->reward_tier == tier && row->reward_id == rewardId) return row;
    return nullptr;
}

void SaveBoard() {
    PlayerDataController::Instance()->AppendSave();
    MainController::Instance()->ForceSaveUserData();
}

void Report(const RewardData& prize) {
    const auto& event = BiweeklyEventDataSet::OfPlayer();
    // A negative count is reported as 1, any other as it is.
    GameEventManager::EVENT_RANDOM_BOARD_GET_GIFT(
        std::string(NameOf(prize.itemType)), std::to_string(prize.cnt < 0 ? 1 : prize.cnt),
        std::to_string(event._accGameReset), std::to_string(event.GetSpendingDay()), event.EventKey(),
        event.PassAnswer());
}

// The choices stand in the order of the weapon classes, of the other kinds of equipment, and of the regions.
std::vector<GrandPrize> Candidates(eBiweeklyEventGrandRewardType choice) {
    using enum eBiweeklyEventGrandRewardType;
    constexpr int weapon = int(EquipmentItem::eEquipType::Weapon), helmet = int(EquipmentItem::eEquipType::Helmet);
    constexpr int anyClass = -1;
    auto tables = SpecDataController::Instance();
    // The distance from the first of a group gives the number to look for: SS_STAFF is 3 behind
    // SS_SWORD and so class 4, SS_SHOES is 2 behind SS_HAT and so Helmet + 2, and SS_PET_FROST is
    // region 3. A choice put into the middle of a group would shift those behind it.
    auto placeFrom = [&](eBiweeklyEventGrandRewardType first) { return int(choice) - int(first); };

    std::vector<GrandPrize> candidates;
    if (choice >= SS_PET_DESERT) {
        for (const MateSpecData& row : tables->GetMateSpecDataAll())
            if (row.region == 1 + placeFrom(SS_PET_DESERT)) candidates.push_back({Billboard::MateGrand, row.id});
        return candidates;
    }

    auto rows = choice < SS_HAT ? tables->GetEquipmentSpecDatas(weapon, GradeSS, 1 + placeFrom(SS_SWORD))
                                : tables->GetEquipmentSpecDatas(helmet + placeFrom(SS_HAT), GradeSS, anyClass);
    for (const EquipmentSpecData* row : rows) candidates.push_back({Billboard::EquipmentGrand, row->id});
    return candidates;
}
}

// --- The draw

int DrawCost() { return SpecDataController::GetOptionValue("BIWEEKLY_EVENT_NEED_CURRENCY_FOR_GAME"); }

// True means that the player has too little for a draw.
bool CheckNeedCurrency() { return BiweeklyEventDataSet::OfPlayer()._obscuredCurrency < DrawCost(); }

std::optional<RewardData> PrizeAt(int idx) {
    auto* cell = Board().GetCell(idx);
    auto* row = cell ? FindSpecDataByRewardId(cell->_tier, cell->_rewardId) : nullptr;
    if (!row) return {};

    // A sub id below 0 is not settled yet. The variant goes to the board first and the reward is
    // then made from the cell's sub id, so a later look gives the same prize.
    if (cell->_rewardSubId < 0)
        if (auto variant = EventRewardBase::DrawVariant(row->reward_type)) Board().SetSubIdToBoardList(idx, *variant);
    auto prize = EventRewardBase::CreateRewardDataByString(row->reward_type, row->reward_count, cell->_rewardSubId);
    return prize ? std::optional(VipRules::ThatCounts(*prize)) : std::nullopt;
}

std::optional<int> GetRandomIdx(std::optional<int> exceptIdx, std::optional<int> includeIdx) {
    std::vector<int> places;
    std::vector<float> weights;
    for (const auto& cell : Board()._boardList) {
        // An empty optional equals no number, so without arguments each undrawn cell is a
        // candidate. includeIdx brings its cell in even when that is drawn already or is also
        // exceptIdx.
        bool isCandidate = (!cell->_isRewarded && cell->_idx != exceptIdx) || cell->_idx == includeIdx;
        auto* row = FindSpecDataByRewardId(cell->_tier, cell->_rewardId);
        if (!isCandidate || !row || row->probability <= 0) continue;

        // Both lists grow together, so an index drawn from the weights also fits the places.
        places.push_back(cell->_idx);
        weights.push_back(row->probability);
    }

    if (places.empty()) return {};
    return places[Utils::GetRandomProbIndex(weights)];
}

std::optional<Drawn> Draw() {
    if (Board().CheckNeedReset() || CheckNeedCurrency()) return {};

    auto idx = GetRandomIdx();
    // The prize is made before anything is spent, so a cell that yields none costs nothing.
    auto prize = idx ? PrizeAt(*idx) : std::nullopt;
    if (!prize) {
        LogError("There's unexpected count that sellectedIdx is -1. please check GetRandomIdx()");
        return {};
    }

    BiweeklyEventDataSet::OfPlayer().SpendCurrency(DrawCost());
    // Marked before the save, so that the stored board doesn't offer the cell again.
    Board().SetRewardToBoardList(*idx);
    Drawn drawn{*idx, EventRewardBase::GetRewardFromList({*prize})};
    SaveBoard();
    Report(*prize);
    return drawn;
}

// --- A new board

std::optional<RewardData> GrandPrize::Look() const {
    if (type == Billboard::MateGrand) return RewardData{.itemType = eItemType::Mate, .itemIdx = id, .grade = GradeSS};

    // For equipment the id is that of a table row, while the reward takes the row's group. A
    // mate's id is used as it is.
    auto* row = SpecDataController::Instance()->GetEquipmentSpecData(id);
    if (!row) return {};
    return RewardData{.itemType = eItemType::Eq, .itemIdx = row->group, .grade = GradeSS};
}

std::optional<GrandPrize> DetermineGrandInfo(eBiweeklyEventGrandRewardType choice) {
    std::vector<GrandPrize> candidates = Candidates(choice);
    if (candidates.empty()) return {};
    return Utils::RandomPick(candidates);
}

void ResetBillboard(const GrandPrize& grand) {
    Board().ResetBillboardData(grand.type, grand.id, /*isAccResetCount=*/true);
    // Raised after the reset, so that listeners find the new board.
    BiweeklyEventDataSet::OfPlayer().OnNeedUpdateUI.Raise();
    SaveBoard();
}
}
