// Rows of the tables about mates, their expeditions and the boxes they come out of ("cage").
#pragma once
#include <array>
#include <string>
#include <vector>
#include "engine/base/fields.h"
#include "rewards/reward_data.h"

namespace Orvane {

enum class eMateElemType { None, DARKNESS, LIGHTNESS, THUNDER, FLAME, ACID, ENERGY, VOIDNESS, VISION, WINDY, EARTH };
enum class eMateElemCondition { None = -1, COOLTIME = 1, WEAPON_CHANGE, AT_FIRST, NORMAL_ATTACK, NOT_DAMAGED_SEC };
enum class eMateElemTarget {
    None = -1,
    RANDOM_TARGET = 1,
    AROUND_PLAYER,
    MOST_HP_TARGET,
    RANDOM_RANGE,
    RANDOM_DIRECTION,
    RANDOM_TARGET_RANGE
};

// Row n is mate n.
struct MateSpecData {
    int id = 0, region = 0;
    std::string resource_key;

    FIELDS(id, region, resource_key)
};

// What one mate does in battle at one grade. Row n has the id n.
struct MateAbilitySpecData {
    int id = 0, mate_id = 0, grade = 0, condition = 0;
    float condition_value = 0;
    int stats_1 = 0, n_value_1 = 0;
    std::string desc_1;

    FIELDS(id, mate_id, grade, condition, condition_value, stats_1, n_value_1, desc_1)
};

struct MateElementSpecData {
    int id = 0;
    std::string element_type, condition_type;  // names of the enumerations above, letter for letter
    float condition_value = 0;
    std::string target_type;
    int target_value = 0;
    int value_1 = 0, value_2 = 0, value_3 = 0, value_4 = 0;

    eMateElemType ElementType() const;
    eMateElemCondition ConditionType() const;
    eMateElemTarget TargetType() const;

    FIELDS(id, element_type, condition_type, condition_value, target_type, target_value, value_1, value_2, value_3,
           value_4)
};

// From min_stage on, expeditions of the grades 1 to 5 are drawn with these weights.
struct MateTaskLevelSpecData {
    int id = 0, level = 0, min_stage = 0;
    int grade_1 = 0, grade_2 = 0, grade_3 = 0, grade_4 = 0, grade_5 = 0;

    FIELDS(id, level, min_stage, grade_1, grade_2, grade_3, grade_4, grade_5)
};

// The mate that one place of an expedition asks for.
struct MateCondition {
    int region = 0, grade = 0;

    bool operator==(const MateCondition&) const = default;
};

// One expedition. Each of its four places may ask for a mate of a grade and a region; grade 0 asks for nothing.
struct MateTaskSpecData {
    int id = 0, task_grade = 0;
    std::string reward_type;  // cage, gem, random_mate or equipment
    int reward_id = 0, reward_grade = 0, reward_count = 0;
    int duration = 0;  // seconds
    int fairy_grade_1 = 0, fairy_region_1 = 0, fairy_grade_2 = 0, fairy_region_2 = 0;
    int fairy_grade_3 = 0, fairy_region_3 = 0, fairy_grade_4 = 0, fairy_region_4 = 0;
    float probability = 0;  // weight among the expeditions of its grade
    int area_image_id = 0;

    std::array<int, 4> Grades() const { return {fairy_grade_1, fairy_grade_2, fairy_grade_3, fairy_grade_4}; }
    std::array<int, 4> Region() const { return {fairy_region_1, fairy_region_2, fairy_region_3, fairy_region_4}; }
    std::vector<MateCondition> ParseMate() const;  // of the places that ask for something
    RewardDatas ParseReward() const;               // exactly one

    FIELDS(id, task_grade, reward_type, reward_id, reward_grade, reward_count, duration, fairy_grade_1, fairy_region_1,
           fairy_grade_2, fairy_region_2, fairy_grade_3, fairy_region_3, fairy_grade_4, fairy_region_4, probability,
           area_image_id)
};

struct CageSpecData {
    int id = 0;  // above 1000
    std::string resource_key;
    int region = 0, grade = 0;
    int time = 0;  // seconds of purification
    int reward_count = 0, probability_id = 0;

    int GetTime() const;                     // seconds, shortened by the hero's stats
    int GetRerwardCnt(bool realData) const;  // realData: with the mates that the hero's stats add

    FIELDS(id, resource_key, region, grade, time, reward_count, probability_id)
};

// The weight of one mate grade in one set of odds.
struct CageProbabilitySpecData {
    int probability_id = 0, grade = 0, probability = 0;

    FIELDS(probability_id, grade, probability)
};
}
