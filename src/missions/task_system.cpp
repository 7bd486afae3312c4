#include "task_system.h"

#include "analytics/game_event_manager.h"
#include "analytics/thinking_analytice_custom.h"
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/texts.h"
#include "core/timer.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "passes/vip_rules.h"
#include "rewards/reward_payments.h"
#include "stats/role_stat_system.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
using std::chrono::days, std::chrono::weeks;

constexpr std::pair<std::string_view, eItemType> countedRewards[] = {
    {"gold", eItemType::Gold},         {"relic_stone", eItemType::Stone},
    {"gem", eItemType::Jewel},         {"ability_stone", eItemType::AbilityPoint},
    {"vipPoint", eItemType::VipPoint}, {"cage", eItemType::Cage},
};

constexpr std::chrono::year_month_day BuiltInBaseDate = std::chrono::year(2025) / 1 / 6;  // a Monday

std::chrono::year_month_day BaseDateOfTables() {
    int digits = SpecDataController::GetOptionValue("BASE_DATE_YYYYMMDD");
    return std::chrono::year(digits / 10'000) / (digits / 100 % 100) / (digits % 100);
}

eTaskGroup GroupOf(const TaskSpecData& row) { return eTaskGroup(row.group); }

int RewardMultiplier(eTaskGroup group) {
    float bonus = 0;
    if (group == eTaskGroup::Daily) bonus = HeroStat().daily_task_reward;
    if (group == eTaskGroup::Weekly) bonus = HeroStat().week_task_reward;
    return std::max(1, ToWhole<int>(bonus));
}

template <class Visit> void ForEachTask(Visit visit) {
    auto player = PlayerDataController::Instance();
    for (const auto& task : player->GetDailyTaskAll()) visit(*task);
    for (const auto& task : player->GetWeeklyTaskAll()) visit(*task);
}
}

void TaskSystem::InitializeSystem() {
    if (!BaseDateOfTables().ok()) LogError("BASE_DATE_YYYYMMDD is no date: days count from the built-in one");

    RegisterAll();
    UpdateSystem();
    CheckAllNoti();
}

void TaskSystem::UpdateSystem() {
    auto player = PlayerDataController::Instance();
    bool hasNone = player->IsTaskEmpty();
    bool isNewDay = hasNone || DayFromBase() != player->DayFromBase();
    bool isNewWeek = hasNone || WeekFromBase() != player->WeekFromBase();

    if (isNewDay) player->SetNewDailyTask(DayFromBase());
    if (isNewWeek) player->SetNewWeeklyTask(WeekFromBase());
    player->SetPermanentTask();
    if (!isNewDay && !isNewWeek) return;

    CheckAllNoti();
    OnRenewed.Raise();
}

// --- The calendar

DateTime TaskSystem::BaseDate() {
    std::chrono::year_month_day date = BaseDateOfTables();
    return Moment(std::chrono::sys_days(date.ok() ? date : BuiltInBaseDate));
}

int TaskSystem::DayFromBase() { return int((Timer::Time() - BaseDate()) / days(1)); }

int TaskSystem::WeekFromBase() { return int((Timer::Time() - BaseDate()) / weeks(1)); }

DateTime TaskSystem::Tomorrow() { return BaseDate() + days(DayFromBase() + 1); }

DateTime TaskSystem::NextWeek() { return BaseDate() + weeks(WeekFromBase() + 1); }

// --- Counting

const TaskSpecData* TaskSystem::Spec(const PlayerTask& task) {
    const auto& rows = SpecDataController::Instance()->GetTaskSpecDatas();
    auto found = std::ranges::find(rows, task.id, &TaskSpecData::id);
    return found == rows.end() ? nullptr : &*found;
}

float TaskSystem::Proportion(const PlayerTask& task) {
    const TaskSpecData* row = Spec(task);
    if (!row) return 0;
    return task.currentValue >= row->target ? 1 : std::max(0.f, float(task.currentValue) / float(row->target));
}

bool TaskSystem::IsMilestone(const TaskSpecData& row) {
    return (GroupOf(row) == eTaskGroup::Daily && row.task_type == "daily_task_complete_count") ||
           (GroupOf(row) == eTaskGroup::Weekly && row.task_type == "weekly_task_complete_count");
}

std::string TaskSystem::Title(const TaskSpecData& row) {
    return ToLocalizedString(row.task_type, Utils::GetThousandCommaText(row.target));
}

void TaskSystem::RegisterAll() {
    _heard.clear();
    for (const auto& [taskType, kind] : taskKinds)
        _heard.push_back((this->*kind.deed).Subscribe([this, taskType](int adder) { OnValueAdded(taskType, adder); }));

    _heard.push_back(PlayerDataController::Instance()->OnEquipmentAdded.Subscribe(
        [](const EquipmentItem*) { CountDeed(&Deeds::OnEquipmentAcquisitionCountAdded); }));
}

void TaskSystem::OnValueAdded(std::string_view taskType, int adder) {
    if (!PlayerDataController::Instance()->Option().taskOpened) return;

    ForEachTask([&](PlayerTask& task) {
        const TaskSpecData* row = Spec(task);
        if (!row || row->task_type != taskType || task.completed) return;

        task.currentValue = Plus(task.currentValue, adder);
        OnUpdateValue.Raise(&task);
        if (IsClaimable(task)) CheckNoti(task);
    });
}

void TaskSystem::CheckNoti(const PlayerTask& task) {
    if (const TaskSpecData* row = Spec(task))
        MainController::Instance()->SetNotification(NotificationPath::TaskReward(row->group, row->id),
                                                    IsClaimable(task));
}

void TaskSystem::CheckAllNoti() { ForEachTask(CheckNoti); }

// --- Rewards

RewardData TaskSystem::GetRewardData(const TaskSpecData& row) {
    // Of a piece of equipment the count is its id, which no bonus multiplies.
    if (row.reward_type == "equipment")
        return {.itemType = eItemType::Eq, .itemIdx = row.reward_count, .cnt = 1, .grade = row.reward_id};

    for (auto [key, type] : countedRewards) {
        if (key != row.reward_type) continue;

        return VipRules::ThatCounts(
            {.itemType = type,
             .itemIdx = type == eItemType::Cage ? row.reward_id : 0,
             .cnt = ToWhole<int>(float(RewardMultiplier(GroupOf(row))) * float(row.reward_count))});
    }
    return {.itemType = eItemType::None};
}

void TaskSystem::ProcessReward(PlayerTask& task) {
    if (!IsClaimable(task)) return;
    task.completed = 1;
    CheckNoti(task);

    const TaskSpecData& row = *Spec(task);
    RewardData reward = GetRewardData(row);
    if (reward.itemType != eItemType::None) Pay(reward, row);
    PlayerDataController::Instance()->AppendSave();

    if (!IsMilestone(row)) CountClaim(row);
}

void TaskSystem::Pay(RewardData reward, const TaskSpecData& row) {
    auto player = PlayerDataController::Instance();

    // The reports know these two by other names than what is bought or drawn.
    if (reward.itemType == eItemType::Jewel)
        player->AddGem(reward.cnt, fmt::format("MainMenu/task_{}", row.id), "QUEST");
    else if (reward.itemType == eItemType::Eq)
        player->GetEquipmentInventory().AddBeyondCapacity(
            std::make_shared<EquipmentItem>(reward.itemIdx, reward.grade, /*star=*/0));
    else
        Utils::RewardPayments(reward, GroupOf(row) == eTaskGroup::Daily ? "DailyTask" : "WeekTask", "QUEST");

    // VIP points are seen on their own gauge.
    if (reward.itemType != eItemType::VipPoint)
        GameUIController::ShowReward(eRewardDialogType::Task, ToLocalizedString("reward_title_task"), "", {reward});
}

void TaskSystem::CountClaim(const TaskSpecData& row) {
    constexpr float uploadSeconds = 5;

    if (GroupOf(row) == eTaskGroup::Daily) {
        CountDeed(&Deeds::OnDailyTaskCompleteCountAdded);
        ThinkingAnalyticeCustom::Daily_Task_Completed(row.id, row.task_type);
    } else if (GroupOf(row) == eTaskGroup::Weekly) {
        CountDeed(&Deeds::OnWeeklyTaskCompleteCountAdded);
        ThinkingAnalyticeCustom::Week_Task_Completed(row.id, row.task_type);
    }
    OnCompleteTask.Raise();

    MainController::Instance()->TryRequestSetUserData(/*minimumInterval=*/uploadSeconds, /*delay=*/uploadSeconds);
    GameEventManager::QUSET_CLEAR(std::string(NameOf(GroupOf(row))), row.task_type, row.reward_type,
                                  std::to_string(row.reward_count));
}
}
