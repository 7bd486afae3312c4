// The season event: its calendar, its daily quests and its red dots.
//
// The quests count the same deeds as the tasks (task_kinds.h), and begin anew with their day.
#pragma once
#include "engine/time/event.h"
#include "missions/task_kinds.h"
#include "rewards/reward_data.h"

namespace Orvane {

struct SeasonEventTask;
struct SeasonEventTaskSpecData;

// Where event coins come from and go to, as the reports name it.
namespace SeasonEventCoinCategoryWhere {
inline constexpr const char *BOARD_GAME = "BOARD_GAME", *PACKAGE_SHOP = "PACKAGE_SHOP", *EXCHANGE = "EXCHANGE";
}

class SeasonEventSystem : public Deeds {
public:
    void InitializeSystem();
    void UpdateSystem();  // every second

    static void CheckSeasonEvent();  // notes that the event has begun or ended
    static void CheckNoti();         // of dice, quests and the free package
    static void SaveNow();           // on this device and on the server

    // A quest of the save. It has a Spec only while its event runs.
    static const SeasonEventTaskSpecData* Spec(const SeasonEventTask& quest);
    static float Proportion(const SeasonEventTask& quest);  // 0 to 1
    static bool IsClaimable(const SeasonEventTask& quest);
    static RewardData GetRewardData(const SeasonEventTaskSpecData& row);  // None for a quest that pays nothing
    static void ProcessReward(SeasonEventTask& quest);                    // the claim

    Event<const SeasonEventTask*> OnUpdateValue;
    Event<> OnRenewed;

private:
    void RegisterAll();
    void OnValueAdded(std::string_view taskType, int adder);

    bool isInit = false;
    std::vector<Subscription> _heard;
};
}
