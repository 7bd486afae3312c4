// Expeditions: each asks for mates of certain regions and grades, and brings its reward when they come home. Some new
// ones wait every day; those that are under way stay until their reward is taken.
#pragma once
#include "engine/base/json.h"
#include "engine/time/event.h"

namespace Orvane {

struct Mate;
struct MateCondition;
struct MateTaskSpecData;

struct MateTask {
    enum class State { Wait, InProgress, Complete };
    struct InProgressMateInfo {  // a mate as it was when it left
        int uid = 0, mateId = 0, grade = 0;

        FIELDS(uid, mateId, grade)
    };

    const MateTaskSpecData* Spec() const;
    std::string Name() const;
    std::vector<MateCondition> MateConditions() const;  // one for each of its places
    State TaskState();      // sends the mates home when the table now asks for more or fewer of them
    int GetSortingOrder();  // the higher, the further up in the list

    // Mates are given by their uids, place by place; 0: nobody.
    std::vector<int> FillPlaces(
        std::vector<int> uids = {}) const;  // each empty one with the first who fits and is free
    bool CanStart() const;
    void StartTask(const std::vector<int>& uids);

    DateTime TargetTime() const;
    std::chrono::milliseconds RemainedTimeSpan() const;
    std::chrono::seconds CalculatedTotalDuration() const;  // as relics shorten it
    std::string RemainedTimeSpanText();
    float ProgressProportion();  // the part of its time that is still to come; 0 while it waits

    std::chrono::milliseconds RemainedTimeForAcclerate() const;
    bool CanWatchAd() const { return RemainedTimeForAcclerate().count() < 0; }
    void Accelerate();           // for an advertisement
    uint64_t NeedJewel() const;  // for the rest of its time
    void Skip();

    bool isRewarded = false;
    int taskId = 0;  // row of the table
    NullableText startTimeString;
    NullableText lastAccleratedTimeString;  // from when on an advertisement may shorten it again
    int amountSubRemained = 0;              // seconds taken off its duration
    std::vector<InProgressMateInfo> inProgress;

    FIELDS(isRewarded, taskId, startTimeString, lastAccleratedTimeString, amountSubRemained, inProgress)
};

struct MateTaskDataSet {
    using Tasks = std::vector<std::shared_ptr<MateTask>>;

    void UpdateData();  // every minute: the new ones of a new day, and those that the tables or the hero's stats add
    void ResetDatas();  // new ones for all that wait
    void AddNewTask();  // one more, unless as many wait as a day brings
    void Complete(const std::shared_ptr<MateTask>& task);  // its reward was taken
    Event<> OnUpdateMateTaskList;

    // Who fits, is not on the road and is not among those uids; by id.
    std::vector<std::shared_ptr<Mate>> GetMatesCanProcessTask(MateCondition condition, std::vector<int> exclude) const;

    int Level() const;  // the further the player has come, the better the expeditions
    static int GetMaxMateTaskCount();
    std::chrono::milliseconds TimeToReset() const;  // below 0 when it is due

    NullableText lastResetDateString;  // the midnight at which the current day began
    Tasks mateTasks;

    FIELDS(lastResetDateString, mateTasks)

private:
    int LastMaxCount = 0;  // how many there could be when it was last looked at; 0: not yet in this game
    std::shared_ptr<MateTask> Draw(const Tasks& picked) const;
};
}
