/*
 * Checks monster hp and damage at chosen waves, above all on both sides of the points where the
 * curve changes.
 */
#include "data/tables/wave_curves.h"

#include <gtest/gtest.h>

namespace Orvane {
namespace {
TEST(WaveCurves, GoOnWhereTheTableEnds) {
    struct Case {
        uint64_t wave;
        int64_t hp, damage, bossDamage;
    };

    // Between waves 40 and 41 the small numbers give way to the steep ones. Up to 40 a boss hits
    // as hard as a monster; from 41 on it has 1.2 times the damage, cut to a whole number: 10332
    // gives 12398.
    for (auto [wave, hp, damage, bossDamage] : {Case{3, 280, 5, 5},
                                                {19, 620, 5, 5},
                                                {20, 1040, 5, 5},
                                                {40, 1840, 5, 5},
                                                {41, 17250, 200, 240},
                                                {6000, 117525450, 10332, 12398},
                                                {8000, 417525450, 14528, 17433},
                                                {9999, 1067025450, 18110, 21732},
                                                {10000, 1067525450, 20120, 24144}}) {
        ASSERT_EQ(Utils::GetWaveMonsterHp(wave), hp) << wave;
        ASSERT_EQ(Utils::GetWaveMonsterDamage(wave), damage) << wave;
        ASSERT_EQ(Utils::GetWaveBossDamage(wave), bossDamage) << wave;
    }
    ASSERT_EQ(Utils::GetScrollDungeonHp(3), 280);
    ASSERT_EQ(Utils::GetScrollDungeonHp(4), 2240);
}
}
}
