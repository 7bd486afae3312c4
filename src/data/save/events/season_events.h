// The season event that runs now, with what the player has won in it.
#pragma once
#include <cstdint>
#include <memory>
#include <vector>

#include "data/save/missions/player_task.h"
#include "engine/base/json.h"

namespace Orvane {

struct SeasonEventTask : PlayerTask {
    FIELDS_OF(PlayerTask)
};

struct SeasonEventData {
    void Reset();      // as at the event's beginning; its dates and its list of quests stay
    void ResetTask();  // the quests begin anew

    int id = 0;             // row of the table
    uint32_t boardIdx = 0;  // the tile on which the token stands
    uint32_t eventDice = 0, eventCoin = 0;
    int eventMileage = 0;
    DateTime startDate, endDate;
    int64_t accGetDiceCount = 0, accUseDiceCount = 0;  // since the event began, as the others below
    int64_t accGetCoinCount = 0, accUseCoinCount = 0;
    int64_t accGetMileageRewardCount = 0;
    std::vector<std::shared_ptr<SeasonEventTask>> tasks;

    FIELDS(id, boardIdx, eventDice, eventCoin, eventMileage, startDate, endDate, accGetDiceCount, accUseDiceCount,
           accGetCoinCount, accUseCoinCount, accGetMileageRewardCount, tasks)
};
using SpringSeasonEventData = SeasonEventData;

struct SeasonEvents {
    std::shared_ptr<SeasonEventData> Cur() const;  // none while no event runs
    void InitializeData();                         // dates and quests as the tables have them now

    // Only while the event runs. Spending takes all or nothing. None of them saves.
    void AddEventDice(uint32_t amount);
    bool UseEventDice(uint32_t amount);
    void AddEventCoin(uint32_t addCoin);
    bool UseEventCoin(uint32_t useCoin);
    void AddMileageReward();  // counts a claim

    // 0 while no event runs.
    uint32_t GetDice() const;
    uint32_t GetCoin() const;
    int GetMileage() const;

    int id = 0;  // of the event that runs; 0: none
    int dayFromBase = 0;
    std::shared_ptr<SpringSeasonEventData> spring;

    FIELDS(id, dayFromBase, spring)
};
}
