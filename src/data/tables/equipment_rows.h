// Rows of the tables about equipment and the hero's growth. A column has the name of its member, "grad" and
// "payed_reward" included; a table keeps the order in which its rows stand.
#pragma once
#include <cstdint>
#include <string>
#include "engine/base/fields.h"

namespace Orvane {

// One piece of equipment in one grade and star. At level L a stat is worth its value plus (L - 1) times its gain.
struct EquipmentSpecData {
    int id = 0, group = 0;  // a group is one piece in all its grades and stars
    std::string key;
    int grade = 0, star = 0, star_up_need_count = 0, max_level = 0;
    int eq_type = 0;   // 1 weapon, 2 helmet, 3 armor, 4 shoes, 5 necklace, 6 ring
    int eq_class = 0;  // weapon class 1 to 4, 0 for everything but weapons
    std::string stat_key_1, stat_key_2, stat_key_3, stat_key_4, stat_key_5;
    float stat_value_1 = 0, stat_value_2 = 0, stat_value_3 = 0, stat_value_4 = 0, stat_value_5 = 0;
    float up_value_1 = 0, up_value_2 = 0, up_value_3 = 0, up_value_4 = 0, up_value_5 = 0;

    FIELDS(id, group, key, grade, star, star_up_need_count, max_level, eq_type, eq_class, stat_key_1, stat_key_2,
           stat_key_3, stat_key_4, stat_key_5, stat_value_1, stat_value_2, stat_value_3, stat_value_4, stat_value_5,
           up_value_1, up_value_2, up_value_3, up_value_4, up_value_5)
};

struct EquipmentBuffSpecData {
    int id = 0, grade = 0;
    std::string buff_type;  // a stat's key
    float buff_value = 0;

    FIELDS(id, grade, buff_type, buff_value)
};

// Row n is the ability with the type number n - 1.
struct AbilitySpecData {
    int id = 0;
    std::string key;
    int weapon_class = 0, type = 0, need_level = 0;
    float damage = 0, up_damage = 0, cool_time = 0;
    float value_1 = 0, value_2 = 0, value_3 = 0;  // each ability gives them its own meaning

    FIELDS(id, key, weapon_class, type, need_level, damage, up_damage, cool_time, value_1, value_2, value_3)
};

struct RuneSpecData {
    int id = 0;
    std::string key;
    int ability_id = 0, icon_id = 0;
    float value_1 = 0, value_2 = 0;

    FIELDS(id, key, ability_id, icon_id, value_1, value_2)
};

// A node of the mastery tree: at level L it is worth value + up * (L - 1).
struct MarsterySpecData {
    int id = 0;
    std::string key;
    float value = 0, up = 0;
    int type = 0, icon_id = 0;
    int pos = 0;  // place in the tree's view

    FIELDS(id, key, value, up, type, icon_id, pos)
};

// Row n is relic n. An effect's number is the end of its text's key: relics_desc_16.
struct RelicsSpecData {
    int id = 0;
    int stats_1 = 0;
    float n_value_1 = 0, up_value_1 = 0;
    int stats_2 = 0;
    float n_value_2 = 0, up_value_2 = 0;
    int grade = 0, need_stone = 0, max_level = 0;

    FIELDS(id, stats_1, n_value_1, up_value_1, stats_2, n_value_2, up_value_2, grade, need_stone, max_level)
};

// What one transcendence stat may be worth at one grade.
struct TranscendenceSpecData {
    int id = 0;
    std::string stat_key;
    int grade = 0;
    float min_stat = 0, max_stat = 0;
    int probability = 0;  // weight of this stat among the candidates
    float min_unit = 0;   // the step of rolled values

    FIELDS(id, stat_key, grade, min_stat, max_stat, probability, min_unit)
};

// How often each grade is rolled on equipment of one star. One row a star.
struct TranscendenceRateSpecData {
    int id = 0, star = 0;
    int grade_1 = 0, grade_2 = 0, grade_3 = 0, grade_4 = 0, grade_5 = 0, grade_6 = 0;

    FIELDS(id, star, grade_1, grade_2, grade_3, grade_4, grade_5, grade_6)
};

struct SmithySpecData {
    int id = 0, eq_type = 0, eq_class = 0, level = 0;
    std::string stat_key;
    float stat_value = 0;
    uint64_t need_scroll = 0;

    int GetLevel() const { return level; }
    float GetStatValue() const { return stat_value; }

    FIELDS(id, eq_type, eq_class, level, stat_key, stat_value, need_scroll)
};
}
