// Expeditions: each asks for mates of certain regions and grades, and brings its reward when they come home.
#pragma once
#include <memory>
#include <vector>

#include "engine/base/json.h"

namespace Orvane {

struct MateTask {
    struct InProgressMateInfo {  // a mate as it was when it left
        int uid = 0, mateId = 0, grade = 0;

        FIELDS(uid, mateId, grade)
    };

    bool isRewarded = false;
    int taskId = 0;  // row of the table
    NullableText startTimeString;
    NullableText lastAccleratedTimeString;  // from when on an advertisement may shorten it again
    int amountSubRemained = 0;              // seconds taken off its duration
    std::vector<InProgressMateInfo> inProgress;

    FIELDS(isRewarded, taskId, startTimeString, lastAccleratedTimeString, amountSubRemained, inProgress)
};

struct MateTaskDataSet {
    NullableText lastResetDateString;  // the midnight at which the current day began
    std::vector<std::shared_ptr<MateTask>> mateTasks;

    FIELDS(lastResetDateString, mateTasks)
};
}
