#include "equipment/transcendence.h"
#include "data/tables/spec_data_controller.h"

#include "support/running_game.h"

namespace Orvane {
namespace {
using enum Transcendence::Outcome;

class Dice : public RunningGame {
protected:
    Dice() {
        Play();
        SetOptions({{"TRANSCENDENCE_CHANGE_DICE_COST", 3}, {"TRANSCENDENCE_LOCK_ADD_DICE_COST", 2}});
        player->AddTranscendenceDice(10);
    }

    uint64_t DiceLeft() { return player->GetCurrency(CurrencyType::TRANSCENDENCE_DICE); }
};

TEST_F(Dice, RollTheOpenLinesButForTheLockedOnes) {
    EquipmentItem piece(1, GradedItem::MAX_GRADE, /*star=*/2);
    ASSERT_EQ(Transcendence::ChangeStat(piece), Rolled);
    auto line = [&](int place) -> auto& { return piece.listTranscendenceStat->at(place); };
    for (int place : {0, 1, 2}) {
        auto* row = tables->GetTranscendenceSpecData(line(place).id);
        ASSERT_TRUE(row);
        EXPECT_TRUE(line(place).stat >= row->min_stat && line(place).stat <= row->max_stat);
    }
    EXPECT_EQ(line(3).id, 0);
    EXPECT_NE(piece.TranscendenceStat, Stat::zero);

    line(1).isLock = line(4).isLock = true;
    TranscendenceStatData kept = line(1);
    EXPECT_EQ(Transcendence::ChangeStat(piece), Rolled);
    EXPECT_EQ(std::pair(line(1).id, line(1).stat), std::pair(kept.id, kept.stat));
    EXPECT_EQ(DiceLeft(), 10 - 3 - 5);

    Stat before = piece.equipmentStat;
    EXPECT_EQ(Transcendence::ChangeStat(piece), TooFewDice);
    line(0).isLock = line(2).isLock = true;
    EXPECT_EQ(Transcendence::ChangeStat(piece), AllLocked);
    EXPECT_EQ(piece.equipmentStat, before);
    EXPECT_EQ(DiceLeft(), 2);
}

TEST_F(Dice, CostNothingWhereTheTablesHaveNoStat) {
    std::map<std::string, int> weights;
    for (const auto& kind : Transcendence::Kinds()) weights.emplace(kind.option, 0);
    SetOptions(weights);
    EquipmentItem piece(1, GradedItem::MAX_GRADE, /*star=*/0);
    EXPECT_EQ(Transcendence::ChangeStat(piece), NoSuchStat);
    EXPECT_EQ(DiceLeft(), 10);
}

TEST(DiceValues, AreWholeStepsAndReadInTheirUnit) {
    DataFolder data;
    EXPECT_EQ(Transcendence::RoundToUnit(1.25f, .5f), 1);
    EXPECT_EQ(Transcendence::RoundToUnit(1.75f, .5f), 2);
    EXPECT_EQ(Transcendence::RoundToUnit(1.31f, .1f), 1.3f);
    EXPECT_EQ(Transcendence::StatText("hp_per", .168f), "16.8%");
    EXPECT_EQ(Transcendence::StatText("ability_cooltime_reduce", 4.3f), "4.3%");
    EXPECT_EQ(Transcendence::StatText("attack_damage", 1'200), "1,200");
    EXPECT_EQ(Transcendence::StatText("move_speed", .25f), "0.25");
    EXPECT_EQ(Transcendence::StatNameKey("hp_per"), "hp");
}
}
}
