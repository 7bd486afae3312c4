/*
 * Writes a player's data to JSON, reads it back and expects the same text, using values at the
 * edges of their types.
 */
#include "data/save/player_data.h"

#include <gtest/gtest.h>

namespace Orvane {
namespace {
TEST(PlayerData, ReadsWhatItHasWritten) {
    PlayerData player, read;
    player.currency._gemObscuredULong = ~0ull;
    // 2^53 + 1 is the first whole number a double cannot hold; read by way of one it would come
    // back as 2^53.
    player._stageObscured = (1ull << 53) + 1;
    player.enhanceStageFix2 = -1;
    player.equipmentInventory.itemList.push_back(std::make_shared<EquipmentItem>());
    player.equipmentInventory.itemList[0]->uid = 7;
    player.ClaimedRemotePostList = {3, 1};
    player.todayRushCountRushInfo.emplace().Count = 2;
    std::string text = ToJson(player);
    JsonProblems problems;
    ASSERT_TRUE(FromJson(text, read, problems));
    EXPECT_TRUE(problems.empty()) << problems[0];
    EXPECT_EQ(ToJson(read), text);
    EXPECT_EQ(read._stageObscured, (1ull << 53) + 1);
}
}
}
