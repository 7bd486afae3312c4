#include "mate_task_system.h"

#include <algorithm>
#include <numeric>

#include "analytics/ad_manager.h"
#include "analytics/button_log.h"
#include "backend/network_manager.h"
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/texts.h"
#include "data/save/mates/mate_task.h"
#include "data/save/player.h"
#include "data/save/player_option.h"
#include "data/tables/spec_data_controller.h"
#include "rewards/reward_payments.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
using State = MateTask::State;

// A new day takes waiting ones off the list, also the one that a screen still shows.
bool IsListedIn(const MateTaskSystem::Expedition& task, State state) {
    return std::ranges::count(Player().GetMateTasks(), task) && task->TaskState() == state;
}

void OnChanged(const char* deed) {
    MateTaskSystem::UpdateNotifications();
    Player().AppendSave();
    GameEventDataContainer::LogButtonInteractionDetail(deed, "mate", "mate_task");
}
}

std::vector<MateTaskSystem::MateTaskTable> MateTaskSystem::TaskTables() {
    std::vector<MateTaskTable> tables;
    for (const auto& row : SpecDataController::Instance()->GetMateTaskLevelSpecDatas()) {
        const int weights[] = {row.grade_1, row.grade_2, row.grade_3, row.grade_4, row.grade_5};
        auto sum = float(std::accumulate(std::begin(weights), std::end(weights), 0));

        MateTaskTable table{.level = row.level, .stage = row.min_stage};
        std::ranges::transform(weights, table.gradeProbPers.begin(), [sum](int weight) { return float(weight) / sum; });
        tables.push_back(table);
    }
    return tables;
}

float MateTaskSystem::LevelProgress() {
    auto tables = TaskTables();
    auto best = float(Player().GetBestStage());

    float progress = 0;
    for (size_t i = 1; i < tables.size(); ++i) {
        auto from = float(tables[i - 1].stage), to = float(tables[i].stage);
        float step = from == to ? 1 : std::clamp((best - from) / (to - from), 0.f, 1.f);
        progress += step / float(tables.size() - 1);
    }
    return progress;
}

void MateTaskSystem::InitializeSystem() { Player().UpdateMateTask(); }

void MateTaskSystem::OnResume() {
    Player().UpdateMateTask();
    UpdateNotifications();
}

bool MateTaskSystem::StartTask(Expedition task, const std::vector<int>& uids) {
    if (!IsListedIn(task, State::Wait)) return false;
    if (std::ranges::count(uids, 0)) {
        GameUIController::ShowAlert("dialog_mate_task_detail_failed_to_start_1");
        return false;
    }

    task->StartTask(uids);
    OnChanged("start_mate_task");
    return true;
}

void MateTaskSystem::Accelerate(Expedition task, std::function<void()> onDone) {
    if (!IsListedIn(task, State::InProgress)) return;
    if (!task->CanWatchAd()) return GameUIController::ShowAlert("ui_watch_ad_failed_wait");

    auto reward = [task, onDone] {
        task->Accelerate();
        OnChanged("accelerate_mate_task");
        onDone();
    };
    AdManager::WatchFor("mate_task_accelerate", reward);
}

bool MateTaskSystem::Skip(Expedition task) {
    if (!IsListedIn(task, State::InProgress)) return false;
    if (!Player().SubCurrency(CurrencyType::GEM, task->NeedJewel(), "accelerate_mate_task")) {
        GameUIController::ShowAlert("alert_4");
        return false;
    }

    task->Skip();
    OnChanged("skip_mate_task");
    return true;
}

// The expedition is off the list and its reward is saved before anything is shown.
bool MateTaskSystem::ClaimTaskReward(Expedition task) {
    if (!Utils::NetWorkCheck(/*showDialog=*/true) || task->TaskState() != State::Complete) return false;

    if (std::exchange(task->isRewarded, true)) {
        GameUIController::ShowAlert("alert_mate_task_already_rewareded");
        Player().CompleteMateTask(task);
        return false;
    }

    RewardDatas paid;
    for (RewardData& reward : task->Spec()->ParseReward())
        std::ranges::copy(Utils::RewardPayments(reward, "mate_task_reward", "MateTask"), std::back_inserter(paid));
    Player().CompleteMateTask(task);
    Player().Save();
    UpdateNotifications();

    GameUIController::ShowReward(eRewardDialogType::Task, ToLocalizedString("mate_task_reward_title"), "", paid);
    return true;
}

bool MateTaskSystem::AvailableExist() {
    return std::ranges::any_of(Player().GetMateTasks(),
                               [](auto& task) { return task->TaskState() == State::Wait && task->CanStart(); });
}

bool MateTaskSystem::CompletedExist() {
    return std::ranges::count(Player().GetMateTasks(), State::Complete, &MateTask::TaskState);
}

void MateTaskSystem::UpdateNotifications() {
    if (!Player().Option().MateTaskOpened()) return;

    MainController::Instance()->SetNotification(NotificationPath::MateTaskReady, AvailableExist());
    MainController::Instance()->SetNotification(NotificationPath::MateTaskFinished, CompletedExist());
}
}
