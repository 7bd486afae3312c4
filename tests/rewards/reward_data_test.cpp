/*
 * Checks how received things become RewardData records and how the words for rewards become item
 * types and grades. The conversions are called directly, without a running game.
 */
#include "rewards/reward_data.h"

#include <gtest/gtest.h>

#include "data/save/cards/monster_card.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/mates/mate.h"

namespace Orvane {
namespace {

TEST(RewardData, ShowsWhatWasReceived) {
    auto facts = [](const RewardData& reward) {
        return std::tuple(reward.itemType, reward.itemIdx, reward.cnt, reward.grade, reward.star, reward.etcIdx);
    };
    EquipmentItem piece;
    piece.id = 12;
    piece.grade = 6;
    piece.star = 2;
    // Equipment shows neither a count nor its stars: cnt is -1 and star stays 0, though the piece
    // has 2.
    EXPECT_EQ(facts(RewardData::From(piece)), std::tuple(eItemType::Eq, 12, -1, 6, 0, 0));
    // The grade of a mate stops at 6, so 9 arrives as 6, and its element travels in etcIdx.
    EXPECT_EQ(facts(RewardData::From(Mate{.id = 7, .grade = 9, .element = 4})),
              std::tuple(eItemType::Mate, 7, 1, 6, 0, 4));
    EXPECT_EQ(facts(RewardData::From(MonsterCard{.monsterType = 3, .grade = 5, .star = 2})),
              std::tuple(eItemType::MonsterCard, 3, -1, 5, 2, 0));

    RewardData copy{.tag = "first clear"};
    copy.CopyData(RewardData::From(piece));
    EXPECT_TRUE(copy.itemIdx == 12 && copy.tag == "first clear");
}

TEST(RewardData, WordsNameItemTypes) {
    // Capital letters count, an unknown word gives None, and mateCage is found inside a longer
    // word.
    const std::pair<const char*, eItemType> cases[] = {{"gold", eItemType::Gold},
                                                       {"Gold", eItemType::None},
                                                       {"", eItemType::None},
                                                       {"costume", eItemType::Skin},
                                                       {"xmateCage7", eItemType::Cage}};
    for (auto [word, type] : cases) EXPECT_EQ(Utils::GetStringToItemType(word), type) << word;

    EXPECT_EQ(Utils::GetRandomEquipmentGrade(Utils::GetStringToItemType("random_equipment_ss")), 5);
    EXPECT_EQ(Utils::GetRandomMateGrade(Utils::GetStringToItemType("random_mate_a")), 3);
    // A type of the other family falls back to grade 1.
    EXPECT_EQ(Utils::GetRandomEquipmentGrade(eItemType::RandomMateSS), 1);
}
}
}
