#include "enemies/monster_group.h"

#include "support/battlefield.h"

namespace Orvane {
namespace {
using Camps = Battlefield;

TEST_F(Camps, AreFilledAtOnceAndAgainTwelveSecondsAfterTheLastDeath) {
    auto& camp = Prefabs::Get().Make<MonsterGroup>("Camp", &loop.Root());
    auto& monsters = ORVEntity::Instance()->_enemyTeamList;
    camp.Init({"EntityEnemy1"});
    loop.Advance(.1);
    EXPECT_TRUE(monsters.size() == 3 || monsters.size() == 4);
    EXPECT_EQ(monsters.at(2)->GetPosition(), (Vec2{20, 3}));

    loop.Advance(20);
    for (auto& monster : ORVEntity::Team(monsters)) {
        monster->ForceDeath();
        camp.Death(*monster);
    }
    loop.Advance(11.9);
    EXPECT_TRUE(monsters.empty());
    loop.Advance(.3);
    EXPECT_FALSE(monsters.empty());

    camp.MonsterAllKill();
    loop.Advance(20);
    EXPECT_TRUE(monsters.empty());
}
}
}
