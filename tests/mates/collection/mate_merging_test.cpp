#include "mates/collection/mate_merging.h"
#include "data/save/mates/mate_data_set.h"

#include "support/running_game.h"

namespace Orvane {
namespace {
using MateMerging::AllAreas;
using MateMerging::Mates;

constexpr int Twang = 1, Bumper = 2, FromTheCanyon = 7, Canyon = 2;

enum Grade { C = 1, B, A, S, SS, SSS };

class MateMerge : public RunningGame {
protected:
    MateMerge() { Play(); }

    Mates Give(int count, int id, int grade) {
        Mates mates;
        while (std::ssize(mates) < count) player->AddMate(mates.emplace_back(Mate::Create(id, grade)));
        return mates;
    }

    std::vector<int> Grades() {
        std::vector<int> grades;
        for (const auto& mate : MateMerging::Sorted(AllAreas, 1)) grades.push_back(mate->grade);
        return grades;
    }
};

TEST_F(MateMerge, TheListBeginsWithThePresetAndGoesOnByGradeAndKind) {
    auto low = Give(1, Twang, C)[0], late = Give(1, FromTheCanyon, A)[0], early = Give(1, Bumper, A)[0];
    auto worn = Give(1, Bumper, C)[0];
    player->TryEquipMate(*worn, 1, 2);

    EXPECT_EQ(MateMerging::Sorted(AllAreas, 2), (Mates{worn, early, late, low}));
    EXPECT_EQ(MateMerging::Sorted(AllAreas, 1), (Mates{early, late, low, worn}));
    EXPECT_EQ(MateMerging::Sorted(Canyon, 1), Mates{late});
}

TEST_F(MateMerge, AutoUpgradeMergesEveryFourOfAKind) {
    const struct {
        int count, grade;
        std::vector<int> left;
    } cases[] = {{3, C, {C, C, C}},
                 {5, C, {B, C}},
                 {8, C, {B, B}},
                 {64, C, {S}},
                 {16, C, {A}},
                 {4, SS, {SSS}},
                 {4, SSS, {SSS, SSS, SSS, SSS}}};

    for (const auto& [count, grade, left] : cases) {
        for (auto mate : Mates(player->GetAllMates())) player->RemoveMate(mate);
        Give(count, Twang, grade);

        for (const auto& risen : MateMerging::AutoUpgrade(AllAreas, 1))
            EXPECT_TRUE(std::ranges::count(player->GetAllMates(), risen)) << "one that was used up is shown";
        EXPECT_EQ(Grades(), left) << count << " of grade " << grade;
    }
}

TEST_F(MateMerge, AutoUpgradeKeepsToItsAreaAndSparesTheShownPreset) {
    constexpr int shown = 5;
    Give(4, Twang, C);
    Mates four = Give(4, FromTheCanyon, C);
    player->TryEquipMate(*four[2], 1, 1);
    player->TryEquipMate(*four[3], 1, shown);

    // The one that fights is tried first, and would need the shown one.
    EXPECT_FALSE(MateMerging::CanAutoUpgrade(MateMerging::Sorted(Canyon, shown), shown));
    EXPECT_TRUE(MateMerging::AutoUpgrade(Canyon, shown).empty());

    Give(1, FromTheCanyon, C);
    EXPECT_TRUE(MateMerging::CanAutoUpgrade(MateMerging::Sorted(Canyon, shown), shown));
    EXPECT_EQ(MateMerging::AutoUpgrade(Canyon, shown), Mates{four[2]});
    EXPECT_EQ(player->GetEquippedMateDatas(shown), Mates{four[3]});
    EXPECT_EQ(player->GetMateListById(Twang).size(), 4);
}

TEST_F(MateMerge, AutoUpgradeRaisesTheWornOneWhicheverPresetHoldsIt) {
    constexpr int shown = 1, trial = 5;
    Mates eight = Give(8, Twang, C);
    player->TryEquipMate(*eight[6], 1, shown);
    player->TryEquipMate(*eight[7], 2, trial);

    MateMerging::AutoUpgrade(AllAreas, shown);
    EXPECT_EQ(player->GetAllMates(), (Mates{eight[6], eight[7]}));
    EXPECT_TRUE(eight[6]->IsEquipped(shown) && eight[7]->IsEquipped(trial));
}

TEST_F(MateMerge, ByHandItTakesWornOnesLastAndNeverRaisesASample) {
    Mates five = Give(5, Twang, SS);
    player->TryEquipMate(*five[0], 1, 2);
    EXPECT_FALSE(MateMerging::TryMerge(*Mate::Create(Twang, SS)));

    EXPECT_TRUE(MateMerging::TryMerge(*five[1]));
    EXPECT_NE(five[1]->element, 0);
    EXPECT_EQ(player->GetAllMates(), (Mates{five[0], five[1]}));
    EXPECT_TRUE(five[0]->IsEquipped(2));
    EXPECT_FALSE(MateMerging::TryMerge(*five[0]));
}

TEST_F(MateMerge, WhoRisesStandsWhereverOneStoodWhomHeHasTakenIn) {
    constexpr int own = 2, trial = 5;
    Mates four = Give(4, Twang, C);
    player->TryEquipMate(*four[1], 3, own);
    player->TryEquipMate(*four[2], 2, trial);

    EXPECT_TRUE(MateMerging::TryMerge(*four[0]));
    EXPECT_EQ(four[0]->EqIndex(own), 2);
    EXPECT_EQ(four[0]->EqIndex(trial), 1);
}
}
}
