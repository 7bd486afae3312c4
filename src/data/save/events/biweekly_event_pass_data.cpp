// The event's point pass: how points climb its steps and fill its chest.
#include "biweekly_event_data_set.h"
#include "core/dates.h"
#include "core/timer.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "data/tables/table_rewards.h"
#include "engine/base/log.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
constexpr std::chrono::days BoostSpan(2);  // an event's last days count double

auto PassRows() {
    return SpecDataController::Instance()->GetBiweeklyEventPassSpecsByEventId(
        BiweeklyEventDataSet::OfPlayer()._eventId);
}

// Gives the points that are left over at the last step.
int Climb(BiweeklyEventPassData& pass, int points) {
    for (const BiweeklyEventPassSpecData* step : PassRows()) {
        if (step->id != pass._step || pass.IsChestOpened()) continue;

        int taken = std::clamp(step->point - pass._obscuredPoint, 0, std::max(0, points));
        points -= taken;
        pass._obscuredPoint += taken;
        if (pass._obscuredPoint < step->point) break;

        pass._obscuredPoint -= step->point;
        ++pass._step;
    }
    return points;
}

// The gain that reaches the day's last chest counts whole, and what play brings later is dropped. What was bought or
// drawn never is: it has chests of its own.
void FillChest(BiweeklyEventPassData& pass, int points, PassPoints kind) {
    int need = SpecDataController::GetOptionValue("BIWEEKLY_EVENT_PASS_CHEST_NEED_POINT");
    int chestsLeft =
        SpecDataController::GetOptionValue("BIWEEKLY_EVENT_PASS_CHEST_DAILY_MAX_COUNT") - pass._chestRewardCount;
    if (points <= 0) return;
    if (kind == PassPoints::Extra)
        pass._extraChestPoint += points;
    else if (pass._obscuredChestPoint >= need * chestsLeft + pass._extraChestPoint)
        return;
    pass._obscuredChestPoint += points;
}
}

void BiweeklyEventPassData::InitializeData() {
    *this = {._step = 1};
    InitializeRewardCellList();
    InitializeChestDueDate();
}

void BiweeklyEventPassData::InitializeRewardCellList() {
    _rewardList.clear();
    for (const BiweeklyEventPassSpecData* row : PassRows())
        _rewardList.push_back(std::make_shared<BiweeklyEventPassCellData>(row->id));
    if (_rewardList.empty()) LogError("There's empty spec data for InitializeRewardCellList().");
}

// --- Points

void BiweeklyEventPassData::AddPoint(int point, PassPoints kind, int multiple,
                                     eBiweeklyEventPassPointRewardType pointRewardType, bool isShowPointUI) {
    const BiweeklyEventDataSet& event = BiweeklyEventDataSet::OfPlayer();
    if (!Utils::IsBiweeklyEventStageConditionOpen() || !event.IsRunning()) return;

    RenewChestDay();

    // The gauge takes its starting point before, and counts up after. What has come unseen until then has another name.
    if (isShowPointUI) GameUIController::UpdateBiWeeklyPoint(eBiweeklyEventPassPointRewardType::None, /*multiple=*/1);
    int left = Climb(*this, point * multiple * (isBoostMode() ? 2 : 1));
    FillChest(*this, left, kind);
    if (isShowPointUI) GameUIController::UpdateBiWeeklyPoint(pointRewardType, multiple);

    event.OnNeedUpdateUI.Raise();
}

bool BiweeklyEventPassData::isBoostMode() {
    auto left = BiweeklyEventDataSet::OfPlayer().GetLeftTimeToEnd();
    return left.count() > 0 && left < BoostSpan;
}

// --- The steps' rewards

BiweeklyEventPassCellData* BiweeklyEventPassData::GetRewardCellByStep(int stepIdx) const {
    auto cell = std::ranges::find(_rewardList, stepIdx, &BiweeklyEventPassCellData::_stepIdx);
    return cell == _rewardList.end() ? nullptr : cell->get();
}

bool BiweeklyEventPassData::SetRewardToCellList(bool isFree, int stepIdx) {
    auto* cell = GetRewardCellByStep(stepIdx);
    return cell && !std::exchange(isFree ? cell->_isFreeRewarded : cell->_isPayedRewarded, 1);
}

bool BiweeklyEventPassData::IsExistRewardableCell() const {
    return std::ranges::any_of(_rewardList, [this](const auto& cell) {
        return cell->_stepIdx <= _step && (!cell->_isFreeRewarded || (IsPayedUser() && !cell->_isPayedRewarded));
    });
}

void BiweeklyEventPassData::MailWhatWaits() {
    int need = SpecDataController::GetOptionValue("BIWEEKLY_EVENT_PASS_CHEST_NEED_POINT");
    int chests = _obscuredChestPoint / need, currency = chests * ChestReward();
    SpendChestPoint(chests * need);
    _extraChestPoint %= need;

    std::vector<TableReward> rewards;
    auto take = [&](bool isFree, int step, const std::string& word, int number) {
        if (!SetRewardToCellList(isFree, step)) return;
        if (Utils::GetStringToItemType(word) == eItemType::BiweeklyEventCurrency)
            currency += number;
        else
            rewards.push_back({word, number});
    };
    for (const BiweeklyEventPassSpecData* row : PassRows()) {
        if (row->id > _step) break;
        take(/*isFree=*/true, row->id, row->free_reward_type, row->free_reward_count);
        take(/*isFree=*/false, row->id, row->payed_reward_type, row->payed_reward_count);
    }

    PlayerDataController::Instance()->GetPlayerData().MailRewards(rewards, "biweekly_pass_end_reward");
    BiweeklyEventDataSet::OfPlayer().AddCurrency(currency);
}

// --- The chest

bool BiweeklyEventPassData::IsChestOpened() const { return _step >= std::ssize(PassRows()); }

// Any other day is over, also one that a wrong clock has begun.
bool BiweeklyEventPassData::CheckChestDueDateValid() const {
    return _chestDueDate == BiweeklyEventDataSet::OfPlayer().EndOfDay();
}

std::chrono::milliseconds BiweeklyEventPassData::GetChestLeftTimeToEnd() const {
    auto due = Utils::TryConvertStringToDateTime(_chestDueDate);
    return due ? Timer::GetRemainedSpan(*due) : std::chrono::milliseconds();
}

void BiweeklyEventPassData::InitializeChest(bool isInitializePoint) {
    if (isInitializePoint) _obscuredChestPoint = _extraChestPoint = 0;
    _chestRewardCount = 0;
    InitializeChestDueDate();
}

void BiweeklyEventPassData::RenewChestDay() {
    if (!CheckChestDueDateValid()) InitializeChest();
}

int BiweeklyEventPassData::ChestReward() const {
    return SpecDataController::GetOptionValue("BIWEEKLY_EVENT_PASS_CHEST_REWARD_ITEM_COUNT") * (IsPayedUser() ? 2 : 1);
}

void BiweeklyEventPassData::InitializeChestDueDate() { _chestDueDate = BiweeklyEventDataSet::OfPlayer().EndOfDay(); }
}
