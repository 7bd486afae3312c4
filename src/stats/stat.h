// The stat record: what one source of strength contributes: equipment, a relic, a title, a mate, a buff. All sources of
// a hero are added up field by field. A field's name is its key in the tables, so that a row becomes a Stat with
// AddValueByKey. attack_damage_per, defense_per, hp_per and hp_recover_rate_per are fractions (0.1 is +10 %), the other
// shares are percentages.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include "engine/base/fields.h"

namespace Orvane {

// The stats that have a row of their own on the equipment screens, each under its key.
enum class eStatType {
    none,
    attack_damage,
    attack_speed,
    defense,
    hp,
    hp_recover_rate,
    ability_damage,
    critical_rate,
    critical_power,
    ability_cooltime_reduce,
    move_speed,
    stage_gold_add_per,
    ability_level_price_per,
    transcendence_slot,
    hp_per,
    attack_damage_per,
    defense_per,
    hp_recover_rate_per
};

struct Stat {
    int64_t attack_damage = 0;
    float attack_speed = 0;
    int64_t defense = 0, hp = 0;
    float hp_recover_rate = 0, hp_recover_rate_per = 0, ability_damage = 0, critical_rate = 0, critical_power = 0;
    float ability_cooltime_reduce = 0, move_speed = 0, attack_damage_per = 0, defense_per = 0, hp_per = 0;
    float stage_gold_add_per = 0, rebirth_add_stone_per = 0;
    int rebirth_add_stage = 0;
    float rebirth_start_stage_per = 0;
    int rush_add_stage = 0;
    float rush_cooltime = 0;
    int rush_add_cnt = 0, elite_add_point = 0, add_gimmick_cnt = 0;
    float daily_task_reward = 0, week_task_reward = 0, ability_point_add_cnt = 0, ability_level_price_per = 0;
    float offline_ad_add_reward_per = 0, offline_add_speed = 0, mate_cage_speed = 0, mate_cage_add_cnt = 0;
    float normal_monster_damage_per = 0, boss_monster_damage_per = 0, ability_critical_per = 0;
    float ability_critical_damage = 0, sword_ability_damage_increase = 0, bow_ability_damage_increase = 0;
    float dagger_ability_damage_increase = 0, staff_ability_damage_increase = 0, sword_ability_cooltime_reduce = 0;
    float bow_ability_cooltime_reduce = 0, dagger_ability_cooltime_reduce = 0, staff_ability_cooltime_reduce = 0;
    float mate_blood = 0, buff_cnt_damage_per = 0, training_damage_per = 0, training_hp_per = 0;
    float training_hp_spd_per = 0, skin_cnt_damage_per = 0;
    int bonus_synergy_area_2 = 0, bonus_synergy_area_3 = 0, bonus_synergy_area_4 = 0, bonus_synergy_area_5 = 0;
    int bonus_synergy_area_6 = 0, bonus_synergy_area_7 = 0;
    float game_speed = 0;
    int ad_remove = 0, auto_gimmick = 0, gold_dungeon_skip = 0, jewel_dungeon_skip = 0, equipment_dungeon_skip = 0;
    int scroll_dungeon_skip = 0;
    float boss_fast_kill_jump = 0;
    int add_mate_task_count = 0, transcendence_slot = 0;

    static const Stat zero;

    // Keys are compared letter for letter. Whole-numbered fields take the value without its fraction, and so does
    // daily_task_reward. An unknown key changes nothing.
    static bool IsStatValue(std::string_view key);
    void SetValueByKey(std::string_view key, float value);
    void AddValueByKey(std::string_view key, float value);
    float GetValueByKey(std::string_view key) const;  // throws std::out_of_range for an unknown key

    // How screens show a field; with percentCheck the matching share is already in it. Unknown keys show nothing.
    std::string GetStatValueToString(std::string_view key, bool percentCheck) const;
    std::string GetStatValueToStringPer(std::string_view key, bool percent) const {
        return GetStatValueToString(key, percent);
    }
    std::string ToString() const;

    bool operator==(const Stat&) const = default;

    FIELDS(attack_damage, attack_speed, defense, hp, hp_recover_rate, hp_recover_rate_per, ability_damage,
           critical_rate, critical_power, ability_cooltime_reduce, move_speed, attack_damage_per, defense_per, hp_per,
           stage_gold_add_per, rebirth_add_stone_per, rebirth_add_stage, rebirth_start_stage_per, rush_add_stage,
           rush_cooltime, rush_add_cnt, elite_add_point, add_gimmick_cnt, daily_task_reward, week_task_reward,
           ability_point_add_cnt, ability_level_price_per, offline_ad_add_reward_per, offline_add_speed,
           mate_cage_speed, mate_cage_add_cnt, normal_monster_damage_per, boss_monster_damage_per, ability_critical_per,
           ability_critical_damage, sword_ability_damage_increase, bow_ability_damage_increase,
           dagger_ability_damage_increase, staff_ability_damage_increase, sword_ability_cooltime_reduce,
           bow_ability_cooltime_reduce, dagger_ability_cooltime_reduce, staff_ability_cooltime_reduce, mate_blood,
           buff_cnt_damage_per, training_damage_per, training_hp_per, training_hp_spd_per, skin_cnt_damage_per,
           bonus_synergy_area_2, bonus_synergy_area_3, bonus_synergy_area_4, bonus_synergy_area_5, bonus_synergy_area_6,
           bonus_synergy_area_7, game_speed, ad_remove, auto_gimmick, gold_dungeon_skip, jewel_dungeon_skip,
           equipment_dungeon_skip, scroll_dungeon_skip, boss_fast_kill_jump, add_mate_task_count, transcendence_slot)
};
Stat operator+(Stat left, const Stat& right);
Stat operator-(Stat left, const Stat& right);
Stat operator*(Stat stat, int64_t count);

namespace Utils {
// How screens show a single value of a table.
std::string GetUIStat(std::string_view key, float value, bool percent = false);
}
}
