#include "equipment/merging.h"
#include "data/save/game_play_data.h"

#include "support/running_game.h"

namespace Orvane {
namespace {
using enum EquipmentItem::eEquipType;
using Merging::Piece;
using Merging::Pieces;

constexpr int Sword = 1, OtherSword = 2, Bow = 4, Cap = 13;  // series

enum Grade { C = 1, B, A, S, SS, SSS };

class Merge : public RunningGame {
protected:
    Merge() { Play(); }

    EquipmentInventory& Bag() { return player->GetEquipmentInventory(); }

    Piece Give(int series, int grade, int level = 1) {
        auto piece = std::make_shared<EquipmentItem>(series, grade, 0);
        piece->SetLevel(level);
        Bag().Add(piece);
        return piece;
    }

    Pieces GiveMany(int count, int series, int grade) {
        Pieces pieces;
        while (std::ssize(pieces) < count) pieces.push_back(Give(series, grade));
        return pieces;
    }

    bool Owns(const Piece& piece) { return std::ranges::count(Bag().itemList, piece); }
};

TEST_F(Merge, OffersTheLowestLevelsAndNeverWhatIsWornOrAPresetsOnlyWeapon) {
    Piece target = Give(Sword, A);
    Piece five = Give(Sword, A, 5), one = Give(OtherSword, A, 1), three = Give(Sword, A, 3),
          another = Give(Sword, A, 1);
    Give(Bow, A);
    Give(Sword, B);
    Bag().TryEquipItem(Give(Sword, A));
    player->TryEquipItemToPreset(*Give(Sword, A), EquipmentInventory::FirstHand, 2);
    player->TryEquipItemToPreset(*one, EquipmentInventory::FirstHand, 3);
    player->TryEquipItemToPreset(*Give(Bow, B), EquipmentInventory::SecondHand, 3);

    ASSERT_EQ(Merging::Candidates(target), (Pieces{one, another, three, five}));
    ASSERT_TRUE(Merging::TryMerge(target, {one, another, three}));
    EXPECT_EQ(target->grade, S);
    EXPECT_EQ(player->GetPreset(3)->equippedItemUIDs[0], 0);
    EXPECT_FALSE(Owns(one) || Owns(another) || Owns(three));
    EXPECT_TRUE(Owns(five));

    EXPECT_FALSE(Merging::TryMerge(target, {one, another, three}));
    EXPECT_EQ(target->grade, S);
}

TEST_F(Merge, MakesOneSSSOfASeriesWhichThenTakesStars) {
    Piece first = Give(Cap, SS), second = Give(Cap, SS);
    ASSERT_TRUE(Merging::TryMerge(first, GiveMany(3, Cap, SS)));
    EXPECT_FALSE(Merging::TryMerge(second, GiveMany(3, Cap, SS)));
    EXPECT_EQ(Merging::FindBlocker(*second), first);

    int needed = Merging::NeededCount(*first);
    EXPECT_FALSE(Merging::TryMerge(first, GiveMany(needed - 1, Cap, SS)));
    EXPECT_TRUE(Merging::TryMerge(first, GiveMany(needed, Cap, SS)));
    EXPECT_EQ(first->star, 1);
}

TEST_F(Merge, EveryGradeThatAPieceReachesIsCollected) {
    ASSERT_TRUE(Merging::TryMerge(Give(Cap, SS), GiveMany(3, Cap, SS)));
    GiveMany(16, Cap, C);
    Merging::AutoUpgrade(Helmet, eWeaponClass::None);

    const auto& collected = player->GetGamePlayData().equipmentCollections;
    for (int grade = C; grade <= SSS; ++grade)
        EXPECT_EQ(std::ranges::count(collected, EquipmentItem(Cap, grade, 0).CollectionKey()), grade != S) << grade;
}

TEST_F(Merge, AutoUpgradeGoesOnWithWhatItMadeUpToS) {
    struct Case {
        int count, grade;
        std::vector<int> risenTo;
    };

    for (const auto& [count, grade, risenTo] :
         {Case{3, C, {}}, Case{8, C, {B, B}}, Case{16, C, {A}}, Case{16, A, {S, S, S, S}}, Case{4, S, {}}}) {
        Bag().RemoveAll();
        GiveMany(count, Cap, grade);

        std::vector<int> grades;
        for (const Piece& piece : Merging::AutoUpgrade(Helmet, eWeaponClass::None)) grades.push_back(piece->grade);
        EXPECT_EQ(grades, risenTo) << count << " of grade " << grade;
        if (count % 4 == 0 && grade == C)
            EXPECT_FALSE(main->GetNotification(EquipmentItem(Cap, C, 0).RedDotPath())->Value())
                << "a dot without a piece";
    }
}

TEST_F(Merge, AutoUpgradeRaisesTheHighestLevelAndSparesWhatIsWorn) {
    Piece worn = Give(Cap, C, 1), best = Give(Cap, C, 5), spare = Give(Cap, C, 3);
    Give(Cap, C, 3);
    Bag().TryEquipItem(worn);
    player->TryEquipItemToPreset(*spare, int(Helmet), 2);
    GiveMany(2, Sword, B);
    GiveMany(2, Bow, B);
    EXPECT_TRUE(Merging::AutoUpgrade(Helmet, eWeaponClass::None).empty());
    EXPECT_TRUE(Merging::AutoUpgrade(Weapon, eWeaponClass::None).empty());

    Give(Cap, C, 2);
    int reloads = 0;
    auto heard = Bag().OnUpdateInventory.Subscribe([&] { ++reloads; });
    EXPECT_EQ(Merging::AutoUpgrade(Helmet, eWeaponClass::None), Pieces{best});
    EXPECT_EQ(best->level, 5);
    EXPECT_TRUE(Owns(worn));
    EXPECT_EQ(player->GetPreset(2)->equippedItemUIDs[int(Helmet)], 0);
    EXPECT_EQ(reloads, 1);
}
}
}
