// Guide missions: the chain of small goals that leads a player through the game, one step after the other.
//
// The save keeps only the step, and whether it is done. How far the player has come is read from the game itself,
// whenever an event says that it may have changed (mission_kinds.h). The end of the chain opens the daily and weekly
// tasks.
#pragma once
#include "data/save/game_play_data.h"
#include "rewards/reward_data.h"

namespace Orvane {

struct MissionSpecData;

class MissionSystem {
public:
    void InitializeSystem();  // once the game and the tutorial are set up
    static bool IsChainOver();

    // The claim: the next mission begins, and the reward is paid. None unless the current one is complete.
    std::optional<RewardData> ProcessReward();

private:
    enum class Binding { First, Again };  // a step that has just been reached begins to count from nothing

    static std::shared_ptr<Mission> CreateMission(int step);
    void RegisterValue(const std::shared_ptr<Mission>& mission, Binding binding);
    void OnProcessReward(int step);
    static void EndChain();
    static RewardData GetReward(const MissionSpecData& row, int step);

    std::vector<Subscription> _refreshes;  // of the current mission
    Subscription _completed;
};
}
