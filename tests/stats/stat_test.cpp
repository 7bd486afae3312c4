#include "stats/stat.h"

#include <gtest/gtest.h>

#include <stdexcept>

#include "engine/stores/data_folder.h"

namespace Orvane {
namespace {
TEST(Stat, EveryKeyReachesItsOwnField) {
    int keys = 0;
    FieldAccess::Walk<Stat>(Stat::zero, [&](std::string_view key, const auto&) {
        Stat stat;
        stat.AddValueByKey(key, 1.9f);
        stat.AddValueByKey(key, 1.9f);
        Stat other;
        other.SetValueByKey(key, 7);
        other.SetValueByKey(key, 1.9f);
        ASSERT_TRUE(stat == other + other && stat == other * 2 && stat - other == other) << key;
        ASSERT_EQ(stat.GetValueByKey(key), other.GetValueByKey(key) * 2) << key;
        ASSERT_NE(stat, Stat::zero) << key;
        ++keys;
    });
    ASSERT_EQ(keys, 65);
}

TEST(Stat, WholeNumbersDropTheFraction) {
    Stat stat;
    stat.SetValueByKey("rush_add_cnt", -2.9f);
    stat.SetValueByKey("daily_task_reward", 1.5f);
    stat.SetValueByKey("week_task_reward", 1.5f);
    stat.AddValueByKey("hp", 0.99f);
    stat.SetValueByKey("HP", 5);
    Stat expected;
    expected.rush_add_cnt = -2;
    expected.daily_task_reward = 1;
    expected.week_task_reward = 1.5f;
    ASSERT_EQ(stat, expected);
    ASSERT_THROW(stat.GetValueByKey("HP"), std::out_of_range);
}

TEST(Stat, ScreensShowEachStatItsWay) {
    DataFolder data;

    struct Case {
        const char* key;
        float value;
        const char* text;
    };

    for (auto [key, value, text] : {Case{"hp", 1500.7f, "1500"},
                                    {"attack_damage_per", 0.05f, "5"},
                                    {"attack_speed", 3, "3.0"},
                                    {"rush_add_cnt", 2.9f, "2"},
                                    {"critical_power", 12.5f, "12.5"},
                                    {"hp_recover_rate", 5.9f, "5"},
                                    {"game_speed", 1.25f, "1.25"},
                                    {"no_stat", 1, ""}})
        ASSERT_EQ(Utils::GetUIStat(key, value), text) << key;

    Stat stat{.hp = 1000, .hp_per = 0.1f};
    ASSERT_EQ(stat.GetStatValueToString("hp", true), "1100");
    ASSERT_EQ(stat.GetStatValueToString("hp", false), "1000");
}
}
}
