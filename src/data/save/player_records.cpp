/*
 * Keeps the player's lasting records: the opened shop, event mileage, things seen or done for the
 * first time, and the task lists. Most methods read or change a list or number in the save, and
 * those that alter what is on screen raise an event afterwards. Openings are judged by the best
 * stage, so falling back to a lower one closes nothing. Task lists are renewed from the spec
 * tables when a new day or week number is handed in.
 */
#include <algorithm>

#include "core/event_manager.h"
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "data/tables/dialogues.h"
#include "data/tables/spec_data_controller.h"
#include "ended_periods.h"
#include "engine/base/numbers.h"
#include "player_data.h"
#include "player_data_controller.h"
#include "stored_values.h"

namespace Orvane {
namespace {
// Mileage is earned and spent only while the current event has this id. During another event both
// methods leave it untouched.
constexpr int springEvent = 1;

// Makes new task objects from the table rows of one group, in table order. A group without rows
// gives an empty list.
std::vector<std::shared_ptr<PlayerTask>> NewTasks(eTaskGroup group) {
    std::vector<std::shared_ptr<PlayerTask>> tasks;
    for (auto& row : SpecDataController::Instance()->GetTaskSpecDatas())
        if (row.group == static_cast<int>(group)) tasks.push_back(std::make_shared<PlayerTask>(PlayerTask{row.id}));
    return tasks;
}
}

// Shop and mileage

void PlayerDataController::ShopOpenCheck() {
    auto opening = static_cast<uint64_t>(SpecDataController::Instance()->GetOptionValue("MIN_STAGE_SHOP_OPEN"));
    // The best stage has to be beyond the option: with 30, stage 30 is not enough and 31 opens the
    // shop. The stored flag lets the rest run only once per save.
    if (Option().shopOpened || GetBestStage() <= opening) return;
    // Set before the events, so a listener that calls this method again returns at once instead of
    // opening the shop twice.
    Option().shopOpened = true;
    OnMilestone.Raise(Milestone::ShopOpen);
    if (!_playerData->localPostList.empty()) MainController::Instance()->SetNotification(NotificationPath::Inbox, true);
    if (!CheckDialogueHistory(Dialogue::FirstDraw)) OrvaneGameEventManager::SendEvent(TriggerEvent::UnlockShop);
    OnShopOpened.Raise();
}

// Reaching the stage is enough here, unlike for the shop: with an option of 50, stage 50 opens the
// pass.
bool PlayerDataController::IsSeasonPassOpen() const {
    return GetBestStage() >=
           static_cast<uint64_t>(SpecDataController::Instance()->GetOptionValue("SEASONPASS_OPEN_STAGE"));
}

void PlayerDataController::AddEquipmentMilage(int value) {
    _playerData->equipmentMilage = Plus(_playerData->equipmentMilage, value);
    OnUpdateEquipmentMilage.Raise();
}

// Events

void PlayerDataController::AddEventMileage(int amount) {
    auto event = GetSeasonEventData().Cur();
    if (!event || event->id != springEvent) return;
    event->eventMileage = Plus(event->eventMileage, amount);
    OnUpdateEventMilage.Raise();
}

// Pays in full or not at all: with 30 in hand, a price of 50 returns false and the 30 remain.
// Callers should hand out goods only on true.
bool PlayerDataController::UseEventMileage(int amount) {
    auto event = GetSeasonEventData().Cur();
    if (!event || event->id != springEvent || event->eventMileage < amount) return false;
    event->eventMileage -= amount;
    OnUpdateEventMilage.Raise();
    return true;
}

void PlayerDataController::ClaimBiweeklyEndPost() {
    // A reference into the save, so that the zero at the end clears the stored amount.
    int& currency = GetBiweeklyEventDataSet()._obscuredCurrency;
    if (currency < 1) return;
    int rate = SpecDataController::Instance()->GetOptionValue("BIWEEKLY_EVENT_END_REWARD_GEM_PER_CURRENCY");
    // Widened before multiplying, as an int could overflow: 50000 at a rate of 50000 makes
    // 2500000000, which the next line cuts to INT_MAX.
    int64_t gems = static_cast<int64_t>(currency) * rate;
    _playerData->AddLocalPost("gem", static_cast<int>(std::min<int64_t>(gems, INT_MAX)), "biweekly_end_reward");
    MainController::Instance()->SetNotification(NotificationPath::Inbox, true);
    // Cleared once the post is written. Without this, the next call would pay the same currency
    // again.
    currency = 0;
}

bool PlayerDataController::IsRewardedWave(int id) const { return IsListed(GetGamePlayData().rewardedWaveIds, id); }

void PlayerDataController::AddRewardedWave(int id) { AddOnce(GetGamePlayData().rewardedWaveIds, id); }

// Null if the save has no such token. The set-up relies on that to add the missing ones.
std::shared_ptr<PeriodicItem> PlayerDataController::GetDungeonToken(std::string_view key) const {
    auto& items = _playerData->periodicItems;
    auto found = std::ranges::find(items, key, &PeriodicItem::key);
    return found == items.end() ? nullptr : *found;
}

// First times

bool PlayerDataController::CheckDialogueHistory(int step) const {
    return IsListed(GetGamePlayData().dialogueHistory, step);
}

void PlayerDataController::AddDialogueHistory(int step) { AddOnce(GetGamePlayData().dialogueHistory, step); }

void PlayerDataController::RemoveDialogueHistory(int step) {
    auto& history = GetGamePlayData().dialogueHistory;
    // A step that is not in the history changes nothing, and only one entry is erased.
    if (auto found = std::ranges::find(history, step); found != history.end()) history.erase(found);
}

// Asking records nothing. The same id stays a first acquisition until AddAcquisitionHistory is
// called, so ask before adding.
bool PlayerDataController::IsFirstAcquisition(int equipmentId) const {
    return !IsListed(GetGamePlayData().acquisitionHistory, equipmentId);
}

void PlayerDataController::AddAcquisitionHistory(int equipmentId) {
    AddOnce(GetGamePlayData().acquisitionHistory, equipmentId);
}

bool PlayerDataController::IsFirstEncounter(const std::string& bossKey) const {
    return !IsListed(GetGamePlayData().encounterHistory, bossKey);
}

// Tasks

PlayerDataController::Tasks* PlayerDataController::GetPlayerTaskGroup(eTaskGroup taskGroup) const {
    switch (taskGroup) {
        case eTaskGroup::Daily:
            return &_playerData->dailyTasks;
        case eTaskGroup::Weekly:
            return &_playerData->weeklyTasks;
        case eTaskGroup::Permanent:
            return &_playerData->permenantTasks;
        default:
            return nullptr;
    }
}

void PlayerDataController::SetNewDailyTask(int dayFromBase) {
    // Stores the new day and hands back the old one in a single step, as Turn needs both. Only if
    // Turn returns false is a fresh list made here.
    int before = std::exchange(_playerData->dayFromBase, dayFromBase);
    if (!EndedPeriods::Turn("daily tasks", before, dayFromBase, _playerData->dailyTasks))
        _playerData->dailyTasks = NewTasks(eTaskGroup::Daily);
}

void PlayerDataController::SetNewWeeklyTask(int weekFromBase) {
    int before = std::exchange(_playerData->weekFromBase, weekFromBase);
    if (!EndedPeriods::Turn("weekly tasks", before, weekFromBase, _playerData->weeklyTasks))
        _playerData->weeklyTasks = NewTasks(eTaskGroup::Weekly);
}

bool PlayerDataController::IsTaskEmpty() const {
    return GetDailyTaskAll().empty() && GetWeeklyTaskAll().empty() && GetPermenantTaskAll().empty();
}
}
