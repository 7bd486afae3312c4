/*
 * Runs expeditions from the daily draw to the return of the mates. UpdateData, called regularly,
 * drops those whose table row is gone, adds some when the limit has grown, and replaces the
 * waiting ones once a day. An expedition's state is not stored: TaskState derives it from the
 * start time, the mates sent and the seconds taken off. Relics, advertisements and skipping all
 * work through that one number of seconds. Which mates are free is found by looking through the
 * expeditions in progress, so nothing is marked on the mates themselves.
 */
#include "mate_task.h"

#include <algorithm>

#include "core/chance.h"
#include "core/dates.h"
#include "core/texts.h"
#include "core/timer.h"
#include "data/save/growth/relic_effect.h"
#include "data/save/growth/relics_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/save/stored_values.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/numbers.h"
#include "mate.h"
#include "mate_data_set.h"
#include "stats/role_stat_system.h"

namespace Orvane {
namespace {
constexpr auto day = std::chrono::days(1);

const MateTaskSpecData& RowOf(const MateTask& task) {
    auto* row = task.Spec();
    if (!row) throw std::out_of_range(fmt::format("the tables have no expedition {}", task.taskId));
    return *row;
}

// The part of an expedition's time that relics take off.
float RelicCut() {
    // The stat is a percentage: 10 becomes 0.1.
    return PlayerDataController::Instance()->GetRelicsDataSet().GetRelicStatData(RelicEffect::ExpeditionTimePer) / 100;
}
}

const MateTaskSpecData* MateTask::Spec() const { return SpecDataController::Instance()->GetMateTaskSpecData(taskId); }

std::string MateTask::Name() const { return ToLocalizedString(fmt::format("mate_task_item_name_{}", taskId)); }

std::vector<MateCondition> MateTask::MateConditions() const { return RowOf(*this).ParseMate(); }

MateTask::State MateTask::TaskState() {
    if (startTimeString.empty()) return State::Wait;
    auto* row = Spec();
    // The saved party must still match the places in the table. If not, or if the row is gone, the
    // start is undone below and the expedition waits again. This is why asking for the state can
    // change the task.
    if (row && inProgress.size() == row->ParseMate().size())
        return TargetTime() <= Timer::Time() ? State::Complete : State::InProgress;
    inProgress.clear();
    startTimeString.clear();
    return State::Wait;
}

int MateTask::GetSortingOrder() {
    constexpr int home = 10, readyToLeave = 5, onTheRoad = 1, shortOfMates = 0;
    State state = TaskState();
    // Finished ones come first, then those that could leave now, then those on the road, and last
    // those for which mates are lacking.
    if (state == State::Wait) return CanStart() ? readyToLeave : shortOfMates;
    return state == State::Complete ? home : onTheRoad;
}

std::vector<int> MateTask::FillPlaces(std::vector<int> uids) const {
    const MateTaskDataSet& all = PlayerDataController::Instance()->GetMateTaskDataSet();
    auto conditions = MateConditions();
    // One entry for each condition: missing places are added as 0, surplus ones are cut off.
    uids.resize(conditions.size());

    for (size_t place = 0; place < uids.size(); ++place) {
        if (uids[place]) continue;
        // The uids chosen so far are excluded, so one mate cannot fill two places. Places are
        // filled in order and an earlier choice is not taken back.
        auto fitting = all.GetMatesCanProcessTask(conditions[place], uids);
        if (!fitting.empty()) uids[place] = fitting.front()->uid;
    }
    return uids;
}

bool MateTask::CanStart() const { return !std::ranges::count(FillPlaces(), 0); }

void MateTask::StartTask(const std::vector<int>& uids) {
    // Gathered apart from the task, so that an unknown uid throws before anything in it has
    // changed.
    std::vector<InProgressMateInfo> party;
    for (int uid : uids) {
        auto mate = PlayerDataController::Instance()->GetMateDataSet().uidDic.Find(uid);
        if (!mate) throw std::out_of_range(fmt::format("the player has no mate with the uid {}", uid));
        party.push_back({.uid = uid, .mateId = mate->id, .grade = mate->grade});
    }

    inProgress = std::move(party);
    startTimeString = Timer::TimeString();
    // The relic cut is fixed at departure; relics gained later do not change a running expedition.
    // With 3600 seconds and a cut of 0.1 this is 360. Assigning rather than adding also drops what
    // is left from an earlier start.
    amountSubRemained = ToWhole<int>(RelicCut() * float(RowOf(*this).duration));
}

DateTime MateTask::TargetTime() const {
    // Leaving at 10:00 for 3600 seconds with 360 taken off means being back at 10:54.
    return MomentOf(startTimeString) + std::chrono::seconds(RowOf(*this).duration - amountSubRemained);
}

std::chrono::milliseconds MateTask::RemainedTimeSpan() const { return Timer::GetRemainedSpan(TargetTime()); }

std::chrono::seconds MateTask::CalculatedTotalDuration() const {
    // The preview for an expedition that has not left, with the relics of this moment: 3240
    // seconds in the same example.
    return std::chrono::seconds(ToWhole<int>((1 - RelicCut()) * float(RowOf(*this).duration)));
}

std::string MateTask::RemainedTimeSpanText() {
    State state = TaskState();
    if (state == State::Complete) return ToLocalizedString("mate_task_completed");
    return Utils::GetClockText(state == State::Wait ? CalculatedTotalDuration() : RemainedTimeSpan());
}

float MateTask::ProgressProportion() {
    if (TaskState() != State::InProgress) return 0;
    // Measured against the full duration of the table, so with 360 of 3600 seconds taken off it
    // starts at 0.9 and not at 1.
    return std::min(1.f, std::chrono::duration<float>(RemainedTimeSpan()).count() / float(RowOf(*this).duration));
}

std::chrono::milliseconds MateTask::RemainedTimeForAcclerate() const {
    return Timer::GetRemainedSpan(MomentOf(lastAccleratedTimeString));
}

void MateTask::Accelerate() {
    std::chrono::seconds pause(SpecDataController::GetOptionValue("PET_QUEST_ACCELERATE_INTERVAL"));
    lastAccleratedTimeString = Utils::ConvertDateTimeToString(Timer::Time() + pause);
    // Added to what relics have already taken off, which brings the return nearer by that many
    // seconds.
    amountSubRemained += SpecDataController::GetOptionValue("PET_QUEST_AD_SUB_AMOUNT_SEC");
}

uint64_t MateTask::NeedJewel() const {
    // Whole units of five minutes, at least one: 42 minutes cost 8 units. Unlike the price of a
    // box, this one has no upper limit.
    int64_t units = std::max<int64_t>(1, RemainedTimeSpan() / std::chrono::minutes(5));
    return uint64_t(units * SpecDataController::GetOptionValue("PET_QUEST_JEWEL_SUB_AMOUNT_SEC"));
}

// Taking off the whole duration puts the return at or before the departure, so the task is
// complete at once, whatever had been taken off before.
void MateTask::Skip() { amountSubRemained += RowOf(*this).duration; }

void MateTaskDataSet::UpdateData() {
    // Comes first because the conditions and times of a task without a row would throw.
    std::erase_if(mateTasks, [](auto& task) { return !task->Spec(); });
    int before = std::exchange(LastMaxCount, GetMaxMateTaskCount());
    // Only a risen limit adds tasks: from 3 to 5 adds two. A before of 0 is the first look since
    // the game started, when there is nothing to compare with.
    for (int added = before; before && added < LastMaxCount; ++added) AddNewTask();

    if (TimeToReset().count() > 0) return;
    lastResetDateString =
        Utils::ConvertDateTimeToString(DateTime(std::chrono::floor<std::chrono::days>(Timer::Time())));
    ResetDatas();
}

void MateTaskDataSet::ResetDatas() {
    // TaskState also turns expeditions with an outdated party back into waiting ones, and these go
    // too.
    std::erase_if(mateTasks, [](auto& task) { return task->TaskState() == MateTask::State::Wait; });
    Tasks batch;
    for (int count = GetMaxMateTaskCount(); std::ssize(batch) < count;) {
        // Compared with the new batch alone, so a task that is still under way can be drawn again.
        auto task = Draw(batch);
        // Without this the loop would not end once there is nothing left to draw.
        if (!task) break;
        batch.push_back(task);
    }
    mateTasks.insert(mateTasks.end(), batch.begin(), batch.end());
    OnUpdateMateTaskList.Raise();
}

void MateTaskDataSet::AddNewTask() {
    // Those on the road or finished do not count towards the limit.
    if (std::ranges::count(mateTasks, MateTask::State::Wait, &MateTask::TaskState) >= GetMaxMateTaskCount())
        return LogError("MAX QUEST COUNT REACHED");

    if (auto task = Draw(mateTasks)) mateTasks.push_back(task);
    OnUpdateMateTaskList.Raise();
}

void MateTaskDataSet::Complete(const std::shared_ptr<MateTask>& task) {
    std::erase(mateTasks, task);
    OnUpdateMateTaskList.Raise();
}

std::vector<std::shared_ptr<Mate>> MateTaskDataSet::GetMatesCanProcessTask(MateCondition condition,
                                                                           std::vector<int> exclude) const {
    for (auto& task : mateTasks)
        if (task->TaskState() == MateTask::State::InProgress)
            for (auto& away : task->inProgress) exclude.push_back(away.uid);

    std::vector<std::shared_ptr<Mate>> fitting;
    for (auto& mate : PlayerDataController::Instance()->GetAllMates()) {
        // The grade must match exactly, a higher one does not do. A region of 0 accepts mates from
        // anywhere.
        bool fits = mate->grade == condition.grade && (!condition.region || mate->Area() == condition.region);
        if (fits && !std::ranges::count(exclude, mate->uid)) fitting.push_back(mate);
    }
    // Makes FillPlaces take the lowest id first; mates of the same id keep their order.
    std::ranges::stable_sort(fitting, {}, &Mate::id);
    return fitting;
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
    // The index counts from 0 and grades from 1. A grade above the table's highest is lowered to
    // it: index 4 gives 5, but 4 if the table ends there.
    int grade = std::min(Utils::GetRandomProbIndex(grades) + 1,
                         std::ranges::max(rows, {}, &MateTaskSpecData::task_grade).task_grade);

    // Both lists grow together, so the index drawn from the weights also finds the id.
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
