#include "battle/orv_entity.h"
#include "stats/cc_type.h"
#include "support/melee.h"
#include "support/played_game.h"

namespace Orvane {
namespace {
using Field = PlayedGame;

TEST_F(Field, SixtyUnitsFightTenMinutesAndEverythingGoesBackToItsPool) {
    StartGame();
    Melee melee(60);
    int deathsAtHalfTime = 0;
    for (int frame = 0; frame < 10 * 60 * 60; ++frame) {
        melee.Frame();
        if (frame == 5 * 60 * 60) deathsAtHalfTime = melee.deaths;
    }
    EXPECT_EQ(melee.statusesSeen.size(), size_t(CCTypeCount));
    EXPECT_GT(deathsAtHalfTime, 100);
    EXPECT_NEAR(melee.deaths, 2 * deathsAtHalfTime, deathsAtHalfTime / 3) << "the fight must not decay";

    melee.End();
    PlayFor(20);
    for (const std::string& address : Prefabs::Get().Addresses())
        EXPECT_EQ(Pools::Get().CountOut(address), 0) << address;
    EXPECT_EQ(ORVEntity::Instance()->_myTeamList.size(), 1u);
    EXPECT_TRUE(ORVEntity::Instance()->_enemyTeamList.empty());
}
}
}
