// Expeditions: mates are sent away for a while and come back with rewards. The list of the day and the times of each
// are the save's (MateTaskDataSet); here they are started, hurried and paid. Each deed says why it cannot be done.
#pragma once
#include <array>
#include <functional>
#include <memory>
#include <vector>

namespace Orvane {

struct MateTask;

class MateTaskSystem {
public:
    using Expedition = std::shared_ptr<MateTask>;
    static constexpr int Grades = 5;

    // One level of expeditions.
    struct MateTaskTable {
        int level = 0;
        int stage = 0;                              // the best stage from which it holds
        std::array<float, Grades> gradeProbPers{};  // how likely each grade is, 0 to 1
    };
    static std::vector<MateTaskTable> TaskTables();
    static float LevelProgress();  // 0 at the first level's stage, 1 at the last one's, each level an equal step

    void InitializeSystem();
    void OnResume();

    static bool StartTask(Expedition task, const std::vector<int>& uids);   // of its mates, place by place
    static void Accelerate(Expedition task, std::function<void()> onDone);  // for an advertisement
    static bool Skip(Expedition task);                                      // for gems
    static bool ClaimTaskReward(Expedition task);

    static bool AvailableExist();
    static bool CompletedExist();
    static void UpdateNotifications();  // red dots
};
}
