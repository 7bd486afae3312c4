/*
 * Checks that the debug board can clear the field, summon its own monsters and hand the stage
 * back.
 */
#include "debug/game_debug_helper.h"

#include "battle/orv_entity.h"
#include "stage/dungeon_wave.h"
#include "support/played_game.h"

namespace Orvane {
namespace {
using SwitchBoard = PlayedGame;

// Names repeat, because monsters of one kind share a node name, so a multiset is needed to count
// them.
std::multiset<std::string> Enemies() {
    std::multiset<std::string> names;
    for (const auto& enemy : ORVEntity::Instance()->_enemyTeamList) names.insert(enemy->GetNode().name);
    return names;
}

TEST_F(SwitchBoard, EmptiesTheFieldForItsOwnMonstersAndGivesTheStageBack) {
    StartGame();
    ASSERT_TRUE(PlayUntil([] { return !Enemies().empty(); }));

    auto& board = GameDebugHelper::Instance();
    board.SetMonsterDebug(true);
    // Eight seconds leave time for new enemies to appear if the stage were still sending them.
    PlayFor(8);
    EXPECT_TRUE(Enemies().empty());

    constexpr int moreThanAWave = 14;
    board.SummonMonster(7, moreThanAWave);
    board.SummonBoss(3);
    ASSERT_TRUE(PlayUntil([] { return Enemies().contains("BossEq3"); }, 2));
    EXPECT_EQ(Enemies().count("EntityEnemy7"), moreThanAWave);

    board.SetMonsterDebug(false);
    EXPECT_TRUE(PlayUntil([] { return DungeonWave::Instance()->play; }, 5));
}
}
}
