// Daily and weekly tasks: their calendar, their counters and their rewards.
//
// The tasks count deeds (task_kinds.h) once the guide missions have opened them. A milestone is a task that counts the
// claims of the others in its list.
#pragma once
#include "data/save/missions/player_task.h"
#include "engine/base/json.h"
#include "engine/time/event.h"
#include "rewards/reward_data.h"
#include "task_kinds.h"

namespace Orvane {

struct TaskSpecData;

class TaskSystem : public Deeds {
public:
    void InitializeSystem();
    void UpdateSystem();  // every second: a new day or week brings new tasks

    // The calendar. Weeks begin on the weekday of the base date.
    static DateTime BaseDate();
    static int DayFromBase();
    static int WeekFromBase();
    static DateTime Tomorrow();
    static DateTime NextWeek();

    // A task of the save. One whose row has left the table has no Spec, and is of no use for the others.
    static const TaskSpecData* Spec(const PlayerTask& task);
    static float Proportion(const PlayerTask& task);  // 0 to 1
    static bool IsClaimable(const PlayerTask& task) { return !task.completed && Proportion(task) >= 1; }
    static bool IsMilestone(const TaskSpecData& row);
    static std::string Title(const TaskSpecData& row);
    static RewardData GetRewardData(const TaskSpecData& row);  // with the hero's bonus
    void ProcessReward(PlayerTask& task);                      // the claim

    Event<const PlayerTask*> OnUpdateValue;
    Event<> OnCompleteTask;  // one that is no milestone was claimed
    Event<> OnRenewed;

private:
    void RegisterAll();
    void OnValueAdded(std::string_view taskType, int adder);
    static void CheckNoti(const PlayerTask& task);
    static void CheckAllNoti();
    static void Pay(RewardData reward, const TaskSpecData& row);
    void CountClaim(const TaskSpecData& row);

    std::vector<Subscription> _heard;
};
}
