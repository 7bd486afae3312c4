// Rows of the tables about waves, missions, the tutorial, tasks, options and texts.
#pragma once
#include <array>
#include <cstdint>
#include <string>
#include "engine/base/fields.h"
#include "engine/base/geometry.h"

namespace Orvane {

// How strong the monsters of wave n are, in row n.
struct WaveSpecData {
    int64_t id = 0, wave = 0, hp = 0, atk = 0;

    FIELDS(id, wave, hp, atk)
};

// A piece of the world map that ends with a boss at `wave`. A reward up to 1000 is an item type, above it a mate box.
struct WaveRewardSpecData {
    int id = 0, wave = 0, monster_id = 0;
    int reward_1 = 0, reward_1_cnt = 0, reward_2 = 0, reward_2_cnt = 0;
    int reward_3 = 0, reward_3_cnt = 0, reward_4 = 0, reward_4_cnt = 0;
    int64_t hp = 0, atk = 0, power = 0;  // of the boss; power is the recommended one of the hero

    std::array<int, 4> GetRewardCnt() const { return {reward_1_cnt, reward_2_cnt, reward_3_cnt, reward_4_cnt}; }

    FIELDS(id, wave, monster_id, reward_1, reward_1_cnt, reward_2, reward_2_cnt, reward_3, reward_3_cnt, reward_4,
           reward_4_cnt, hp, atk, power)
};

// One step of the guide missions. Row n is step n.
struct MissionSpecData {
    int id = 0;
    std::string object_key, object_param_1, object_param_2, object_param_3;
    std::string reward_key_1, reward_param_1, reward_param_2;
    int is_dialogue_exist = 0;

    FIELDS(id, object_key, object_param_1, object_param_2, object_param_3, reward_key_1, reward_param_1, reward_param_2,
           is_dialogue_exist)
};

// What the tutorial does when something happens for the first time.
struct TriggerSpecData {
    std::string action, action_param_1, action_param_2;
    std::string condition, condition_param_1, condition_param_2;

    FIELDS(action, action_param_1, action_param_2, condition, condition_param_1, condition_param_2)
};

// A line of a tutorial dialogue. The lines of a group play in the order of the table.
struct DialogueSpecData {
    int id = 0, group = 0;
    std::string focus_element_id, content_key, talker;
    int curtain = 0;
    float pos_y = 0;
    std::string left_image_pos, right_image_pos;  // "x,y", empty for the usual place
    Vec2 LeftImagePos() const;
    Vec2 RightImagePos() const;

    FIELDS(id, group, focus_element_id, content_key, talker, curtain, pos_y, left_image_pos, right_image_pos)
};

// A daily, weekly or permanent task.
struct TaskSpecData {
    int id = 0, group = 0;
    std::string task_type;
    int target = 0, increase = 0;
    std::string reward_type;
    int reward_id = 0, reward_count = 0;

    FIELDS(id, group, task_type, target, increase, reward_type, reward_id, reward_count)
};

struct OptionSpecData {
    int id = 0;
    std::string option_id;
    int option_value = 0;

    FIELDS(id, option_id, option_value)
};

// One text in all languages.
struct LocalizedTextControllerSpecData {
    std::string key, en, kr, de, es, pt, ru, cn_s, cn_t, jp;

    FIELDS(key, en, kr, de, es, pt, ru, cn_s, cn_t, jp)
};
}
