/*
 * Checks how a player's monster cards are gained, worn in the numbered slots of a preset and
 * removed, in a running game with a card table of two rows. The fixture changes the tables before
 * Play, so the game starts with them. Cards come in through Add, and the tests read back the
 * presets, the mail, the log and the count of updates.
 */
#include "data/save/player_data.h"
#include "data/tables/spec_data_controller.h"
#include "support/running_game.h"

namespace Orvane {
namespace {
struct PlayerCards : RunningGame {
    PlayerCards() {
        ChangeTables([](GameSpec& spec) {
            spec.spec_monster_card = {{.id = 1, .monster_type = 1, .grade = 1, .star = 1},
                                      {.id = 2, .monster_type = 2, .grade = 1, .star = 1}};
            for (auto& row : spec.spec_monster_card_option) {
                // Slot 2 is the one row set to "1", which makes it the leader's slot in these
                // tests, so a card in slot 3 is not the leader's.
                if (row.key == "monster_card_slot") row.val_1 = row.index == 2 ? "1" : "0";
                if (row.key == "card_point_stage_reward") row.index -= 100;  // the first is that of stage 100
            }
        });
        Play();
    }

    std::shared_ptr<MonsterCard> Add(int monsterType) {
        auto card = std::make_shared<MonsterCard>(MonsterCard{0, monsterType, 1, 1});
        player->AddMonsterCard(card);
        return card;
    }
};

TEST_F(PlayerCards, EachMonsterHasOneSlot) {
    int updates = 0;
    // The handler is no coroutine itself: it counts at the moment of the call and then returns a
    // task that has nothing left to do.
    auto heard = player->OnUpdateCardStats.Subscribe([&]() -> Task<> {
        ++updates;
        return []() -> Task<> { co_return; }();
    });
    auto first = Add(1), twin = Add(1), other = Add(2);
    auto worn = [&] { return player->GetMonsterCardPreset(1)->equippedCardUIDs; };
    player->TryEquipMonsterCard(first, 1, 1);
    player->TryEquipMonsterCard(other, 3, 1);
    // Both cards are of monster 1, so putting the twin into slot 2 clears slot 1. The array is
    // read by slot number: entry 2 is the twin, entry 3 the other.
    player->TryEquipMonsterCard(twin, 2, 1);
    EXPECT_EQ(worn(), (std::array<int, 9>{0, 0, twin->uid, other->uid}));
    EXPECT_TRUE(twin->IsEquippedInLeaderCardSlot(1) && !other->IsEquippedInLeaderCardSlot(1));
    player->TryEquipMonsterCard(twin, 2, 1);
    EXPECT_EQ(player->GetCurrentEquippedMonsterCardDatas(), (std::vector{twin, other}));

    // The list of slots counts from 0, so entry 4 is slot 5, the one tried next.
    player->GetMonsterCardSlots()[4].locked = true;
    player->TryEquipMonsterCard(first, 5, 1);
    EXPECT_FALSE(player->IsEquippedMonsterCard(*first, 1));
    // Five calls to equip were made, and one of them brought no update.
    EXPECT_EQ(updates, 4);

    player->TryEquipMonsterCard(twin, 1, 2);
    // Removal takes the card out of both presets, not just the current one.
    player->RemoveMonsterCard(twin);
    EXPECT_EQ(worn(), (std::array<int, 9>{0, 0, 0, other->uid}));
    EXPECT_FALSE(player->IsEquippedMonsterCard(*twin, 2));
    EXPECT_EQ(updates, 6);
}

TEST_F(PlayerCards, TheFirstCardBringsPoints) {
    size_t mails = Data().localPostList.size();
    Add(3);  // the tables do not have it
    EXPECT_TRUE(player->GetMonsterCards().empty() && log.Has("Spec is not exist. 3_1_1"));
    Add(1);
    Add(1);
    // Two cards of a known monster were added but only one mail came: the second card brings none.
    EXPECT_EQ(Data().localPostList.size(), mails + 1);
    EXPECT_EQ(Data().localPostList.back().message, "first_monster_card_reward");

    player->SetStage(99);
    player->MonsterCardOpenCheck();
    EXPECT_FALSE(player->Option().monsterCardOpened);
    player->SetStage(100);
    player->MonsterCardOpenCheck();
    EXPECT_TRUE(player->Option().monsterCardOpened);
}

TEST_F(PlayerCards, ACardThatIsOnlyShownIsWornNowhere) {
    MonsterCard shown{.monsterType = 1, .grade = 1, .star = 1};
    player->TryEquipMonsterCard(Add(2), 1, 1);  // the leader's slot is the first that is empty
    // An empty slot holds 0 and the shown card was never given a uid, so a bare comparison of uids
    // would take it for the leader's card.
    EXPECT_FALSE(shown.IsEquippedInLeaderCardSlot(1));
    EXPECT_FALSE(player->IsEquippedMonsterCard(shown, 1));

    player->RemoveMonsterCard(nullptr);
    EXPECT_EQ(player->GetMonsterCards().size(), 1u);
}
}
}
