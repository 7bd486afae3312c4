// Rows of the tables about the season event and the events that change every two weeks.
#pragma once
#include <cstdint>
#include <string>
#include "engine/base/fields.h"

namespace Orvane {

enum class eEventBoardRewardType {
    NONE = -100,
    START = -1,
    BACK = 1,
    FORWARD,
    GEM = 11,
    SCROLL,
    RELIC_STONE,
    ABILITY_POINT,
    EVENT_COIN,
    CARD_POINT_1,
    CARD_POINT_2,
    CARD_POINT_3,
    VIP
};

struct SeasonEventSpecData {
    int id = 0;
    std::string start_date, end_date;

    FIELDS(id, start_date, end_date)
};

struct SeasonEventTaskSpecData {
    int id = 0, event_id = 0;
    std::string task_type;
    int target = 0;
    std::string reward_type;
    int reward_id = 0, reward_count = 0;

    FIELDS(id, event_id, task_type, target, reward_type, reward_id, reward_count)
};

struct SeasonEventExchangeSpecData {
    int id = 0, event_id = 0;
    std::string reward_type;
    int reward_id = 0, reward_count = 0;
    uint32_t price = 0;

    int GetRewardCnt() const { return reward_count; }
    uint32_t GetPrice() const { return price; }

    FIELDS(id, event_id, reward_type, reward_id, reward_count, price)
};

// A cell of the dice board.
struct SeasonEventBoardSpecData {
    int id = 0, event_id = 0;
    std::string reward_type;  // a name of eEventBoardRewardType
    int reward_id = 0, reward_count = 0;

    int GetRewardCnt() const { return reward_count; }
    eEventBoardRewardType RewardType() const;

    FIELDS(id, event_id, reward_type, reward_id, reward_count)
};

// One run of an event; each has an id of its own.
struct BiweeklyEventSpecData {
    int id = 0, event_id = 0;
    std::string event_start, event_end;

    FIELDS(id, event_id, event_start, event_end)
};

struct BiweeklyEventMinigameSpecdata {
    int event_id = 0, reward_tier = 0, reward_id = 0;
    std::string reward_type;
    int reward_count = 0;
    float probability = 0;

    FIELDS(event_id, reward_tier, reward_id, reward_type, reward_count, probability)
};

struct BiweeklyEventDailyRewardSpecData {
    int event_id = 0, id = 0;
    std::string reward_type;
    int reward_count = 0, event_currency_count = 0;

    FIELDS(event_id, id, reward_type, reward_count, event_currency_count)
};

struct BiweeklyEventPassSpecData {
    int event_id = 0, id = 0, point = 0;
    std::string free_reward_type;
    int free_reward_count = 0;
    std::string payed_reward_type;
    int payed_reward_count = 0;

    FIELDS(event_id, id, point, free_reward_type, free_reward_count, payed_reward_type, payed_reward_count)
};

struct BiweeklyEventShopSpecData {
    int event_id = 0, id = 0;
    int shop_id = 0;
    int limit_count = 0;  // 0: as often as you like

    FIELDS(event_id, id, shop_id, limit_count)
};

// Which text a label shows while the event's theme is the stones or the fireflies.
struct BiweeklyEventLocalizeSpecData {
    std::string key_id, key_stone, key_firefly;

    FIELDS(key_id, key_stone, key_firefly)
};
}
