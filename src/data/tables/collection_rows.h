// Rows of the tables about skins, titles, the clover and monster cards.
#pragma once
#include <cstdint>
#include <span>
#include <string>
#include "engine/base/fields.h"

namespace Orvane {

// A skin of one weapon class. Row n is skin n.
struct SkinSpecData {
    int id = 0, set_id = 0;
    std::string key;
    int type = 0;  // number within the set
    int weapon_type = 0, grad = 0;
    int spine_skin_name = 0;  // the look's number on the hero
    int discount_condition = 0, condition_value = 0;
    std::string stat_key_1;
    float stat_value_1 = 0;
    std::string stat_key_2;
    float stat_value_2 = 0;
    std::string price_type;
    int price_value = 0;
    std::string stat_key_3;  // the bonus for owning the whole set stat_3_set_id
    int stat_3_set_id = 0;
    float stat_value_3 = 0;
    std::string open;  // any text here takes the skin out of the game

    bool IsOpen() const { return open.empty(); }
    std::span<const SkinSpecData* const> GetSetSpecList() const;  // the skins that its set bonus asks for

    FIELDS(id, set_id, key, type, weapon_type, grad, spine_skin_name, discount_condition, condition_value, stat_key_1,
           stat_value_1, stat_key_2, stat_value_2, price_type, price_value, stat_key_3, stat_3_set_id, stat_value_3,
           open)
};

// Earned on a floor of the master dungeon with one weapon class.
struct TitleSpecData {
    int id = 0;
    std::string key;
    int weapon_class = 0, dungeon_level = 0, recommended_ability_level = 0;
    int64_t recommended_role_power = 0;
    std::string stat_key_1, stat_value_1;  // the value is a number like 0.05

    FIELDS(id, key, weapon_class, dungeon_level, recommended_ability_level, recommended_role_power, stat_key_1,
           stat_value_1)
};

// The clover's five buffs, as the player's record counts them.
enum class CloverSlot { Attack, Hp, Gold, CriticalPower, GameSpeed };

// One level of one clover slot.
struct CloverSpecData {
    int id = 0;
    int slot = 0;  // counted from 1: its CloverSlot and one more
    int lv = 0, need_exp = 0;
    std::string stat_key;
    float stat_value = 0;

    FIELDS(id, slot, lv, need_exp, stat_key, stat_value)
};

// The triple of monster_type, grade and star is unique.
struct MonsterCardSpecData {
    int id = 0, monster_type = 0, grade = 0, star = 0, master = 0;
    std::string synergy_1, synergy_2, synergy_3;
    std::string stat_key_1, stat_key_2, stat_key_3;
    float stat_value_1 = 0, stat_value_2 = 0, stat_value_3 = 0;

    FIELDS(id, monster_type, grade, star, master, synergy_1, synergy_2, synergy_3, stat_key_1, stat_key_2, stat_key_3,
           stat_value_1, stat_value_2, stat_value_3)
};

// A row of one of the cards' lists, such as "synergy" or "monster_card_slot"; the list decides what its values mean.
struct MonsterCardOptionSpecData {
    int id = 0;
    std::string key;
    int index = 0;
    std::string val_1, val_2, val_3, val_4, val_5;

    FIELDS(id, key, index, val_1, val_2, val_3, val_4, val_5)
};
}
