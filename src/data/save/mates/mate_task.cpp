#include "mate_task.h"

#include <algorithm>

#include "core/chance.h"
#include "core/dates.h"
#include "core/timer.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "stats/role_stat_system.h"

namespace Orvane {
namespace {
constexpr auto day = std::chrono::days(1);

DateTime MomentOf(std::string_view text) { return Utils::TryConvertStringToDateTime(text).value_or(DateTime()); }
}

const MateTaskSpecData* MateTask::Spec() const { return SpecDataController::Instance()->GetMateTaskSpecData(taskId); }

MateTask::State MateTask::TaskState() {
    if (startTimeString.empty()) return State::Wait;
    auto* row = Spec();
    if (row && inProgress.size() == row->ParseMate().size())
        return TargetTime() <= Timer::Time() ? State::Complete : State::InProgress;
    inProgress.clear();
    startTimeString.clear();
    return State::Wait;
}

DateTime MateTask::TargetTime() const {
    auto* row = Spec();
    if (!row) throw std::out_of_range(fmt::format("the tables have no expedition {}", taskId));
    return MomentOf(startTimeString) + std::chrono::seconds(row->duration - amountSubRemained);
}

void MateTaskDataSet::UpdateData() {
    std::erase_if(mateTasks, [](auto& task) { return !task->Spec(); });
    int before = std::exchange(LastMaxCount, GetMaxMateTaskCount());
    for (int added = before; before && added < LastMaxCount; ++added) AddNewTask();

    if (TimeToReset().count() > 0) return;
    lastResetDateString =
        Utils::ConvertDateTimeToString(DateTime(std::chrono::floor<std::chrono::days>(Timer::Time())));
    ResetDatas();
}

void MateTaskDataSet::ResetDatas() {
    std::erase_if(mateTasks, [](auto& task) { return task->TaskState() == MateTask::State::Wait; });
    Tasks batch;
    for (int count = GetMaxMateTaskCount(); std::ssize(batch) < count;) {
        auto task = Draw(batch);
        if (!task) break;
        batch.push_back(task);
    }
    mateTasks.insert(mateTasks.end(), batch.begin(), batch.end());
    OnUpdateMateTaskList.Raise();
}

void MateTaskDataSet::AddNewTask() {
    if (std::ranges::count(mateTasks, MateTask::State::Wait, &MateTask::TaskState) >= GetMaxMateTaskCount())
        return LogError("MAX QUEST COUNT REACHED");

    if (auto task = Draw(mateTasks)) mateTasks.push_back(task);
    OnUpdateMateTaskList.Raise();
}

void MateTaskDataSet::Complete(const std::shared_ptr<MateTask>& task) {
    std::erase(mateTasks, task);
    OnUpdateMateTaskList.Raise();
}

int MateTaskDataSet::Level() const {
    int level = 1;
    for (auto& row : SpecDataController::Instance()->GetMateTaskLevelSpecDatas())
        if (PlayerDataController::Instance()->GetBestStage() >= static_cast<uint64_t>(row.min_stage))
            level = std::max(level, row.level);
    return level;
}

int MateTaskDataSet::GetMaxMateTaskCount() {
    return SpecDataController::GetOptionValue("PET_QUEST_DAILY_RESET_MAX") + HeroStat().add_mate_task_count;
}

std::chrono::milliseconds MateTaskDataSet::TimeToReset() const {
    return MomentOf(lastResetDateString) + day - Timer::Time();
}

// One that is not among those. The player's level decides how likely each grade is, the table what comes of a grade.
std::shared_ptr<MateTask> MateTaskDataSet::Draw(const Tasks& picked) const {
    auto tables = SpecDataController::Instance();
    auto& levels = tables->GetMateTaskLevelSpecDatas();
    auto& rows = tables->GetMateTaskSpecDatas();
    auto level = std::ranges::find(levels, Level(), &MateTaskLevelSpecData::level);
    if (level == levels.end() || rows.empty()) return nullptr;
    const float grades[] = {float(level->grade_1), float(level->grade_2), float(level->grade_3), float(level->grade_4),
                            float(level->grade_5)};
    int grade = std::min(Utils::GetRandomProbIndex(grades) + 1,
                         std::ranges::max(rows, {}, &MateTaskSpecData::task_grade).task_grade);

    std::vector<int> ids;
    std::vector<float> weights;
    for (auto& row : rows) {
        if (row.task_grade != grade || std::ranges::count(picked, row.id, &MateTask::taskId)) continue;
        ids.push_back(row.id);
        weights.push_back(row.probability);
    }
    int drawn = Utils::GetRandomProbIndex(weights);
    if (drawn < 0) return nullptr;
    auto task = std::make_shared<MateTask>();
    task->taskId = ids[drawn];
    return task;
}
}
