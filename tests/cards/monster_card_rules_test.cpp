#include "cards/card_upgrade.h"
#include "cards/monster_card_system.h"
#include "data/save/growth/relic_effect.h"
#include "data/save/player_data.h"
#include "support/hero_with_stats.h"

namespace Orvane {
namespace {
using CardIds = std::vector<std::string>;

struct CardRules : HeroWithStats {
    MonsterCards Add(int count, int grade = 1, int star = 1, int kind = 1) {
        MonsterCards added;
        for (int i = 0; i < count; ++i)
            player->AddMonsterCard(added.emplace_back(MonsterCard::Create(kind, grade, star)));
        return added;
    }

    static CardIds IdsOf(const MonsterCards& cards) {
        CardIds ids;
        for (auto& card : cards) ids.push_back(card->DicId());
        return ids;
    }

    MonsterCards MergeAll(int presetId = 1) {
        return CardUpgrade::AutoUpgrade(CardFilter{}.Sort(player->GetMonsterCards(), presetId), presetId);
    }
};

TEST_F(CardRules, StagesPayTicketsOnceAndTheLastRewardRepeats) {
    PlayWithRelics({{RelicEffect::CardPoint3BonusChance, 100}}, [](GameSpec&) {});

    EXPECT_FALSE(MonsterCardSystem::OnUpdateNowBest(300, 300, true));
    EXPECT_EQ(MonsterCardSystem::OnUpdateNowBest(199, 500, false)->GetKeys(), (std::array{60, 20, 40}));
    EXPECT_EQ(player->GetCurrency(CurrencyType::CARD_POINT_1), 0);

    EXPECT_EQ(MonsterCardSystem::OnUpdateNowBest(1000, 1260, true)->_key1Cnt, 40);
    EXPECT_EQ(MonsterCardSystem::OnUpdateNowBest(1260, 1300, true)->_key1Cnt, 20);
    EXPECT_EQ(player->GetCurrency(CurrencyType::CARD_POINT_1), 60);
}

TEST_F(CardRules, ANightsWayBringsAllTicketsFromWhereverARebirthWakesTheHero) {
    Play();
    for (uint64_t start : {1000, 1777, 9300, 18600})
        EXPECT_EQ(MonsterCardSystem::OnUpdateNowBest(start, start + 1000, false)->GetKeys(), (std::array{200, 40, 40}));
}

TEST_F(CardRules, TheTicketsThatAStageShowsAreThoseThatItPays) {
    PlayWithRelics({{RelicEffect::CardPoint1BonusChance, 50}, {RelicEffect::CardPoint3BonusChance, 50}},
                   [](GameSpec&) {});
    auto wonTo = [](uint64_t stage, bool isPaid) {
        return MonsterCardSystem::OnUpdateNowBest(/*from=*/1000, stage, isPaid)->GetKeys();
    };
    auto near = wonTo(5000, false), far = wonTo(20'000, false);
    EXPECT_EQ(wonTo(5000, false), near);
    EXPECT_EQ(wonTo(20'000, true), far);
    EXPECT_EQ(player->GetCurrency(CurrencyType::CARD_POINT_1), far[0]);
    EXPECT_NE(wonTo(20'000, true), far) << "the next climb has its own luck";
}

TEST_F(CardRules, SlotsOpenAtTheirStageOrForGemsOneAfterTheOther) {
    Play();
    auto& slots = player->GetMonsterCardSlots();
    Data()._bestStageObscured = 369;
    MonsterCardSystem::CheckMonsterCardSlots();
    EXPECT_TRUE(!slots[1].Locked() && slots[2].Locked());
    EXPECT_TRUE(MonsterCardSystem::CanPurchaseSlot(3));
    EXPECT_FALSE(MonsterCardSystem::CanPurchaseSlot(1) || MonsterCardSystem::CanPurchaseSlot(4));

    Data()._bestStageObscured = 370;
    player->SetCurrency(CurrencyType::GEM, 700);
    for (int slot : {3, 4, 4}) EXPECT_TRUE(MonsterCardSystem::PurchaseSlot(slot));  // only one of them costs
    EXPECT_FALSE(MonsterCardSystem::PurchaseSlot(5));
    EXPECT_EQ(player->GetCurrency(CurrencyType::GEM), 0);
    EXPECT_TRUE(!slots[3].Locked() && slots[4].Locked());
}

TEST_F(CardRules, TheInventoryIsFilteredByBothSynergiesAndBeginsWithThePresetsCards) {
    Play();
    Add(1, 3, 3, 4);
    Add(1, 4, 1, 2);
    Add(1, 4, 1, 1);
    player->TryEquipMonsterCard(Add(1, 1, 1, 4).front(), 1, 2);

    auto& cards = player->GetMonsterCards();
    EXPECT_EQ(IdsOf(CardFilter{}.Sort(cards, 2)), (CardIds{"4_1_1", "1_4_1", "2_4_1", "4_3_3"}));
    CardFilter both{.weaponId = int(eSynergy::bow), .areaId = int(eSynergy::area_3)};
    EXPECT_EQ(IdsOf(both.Sort(cards, 1)), (CardIds{"1_4_1", "4_3_3"}));
}

TEST_F(CardRules, AMergeUsesUpTheFirstThreeTwinsAndReachesTheStats) {
    Play();
    MonsterCards cards = Add(5, 2, 3);
    player->TryEquipMonsterCard(cards[1], 1, 1);
    float before = stats.monsterCardSystem->value.attack_damage_per;

    auto sample = MonsterCard::Create(1, 2, 3);
    EXPECT_FALSE(CardUpgrade::Upgrade(*sample));
    player->TryEquipMonsterCard(sample, 1, 1);

    EXPECT_TRUE(CardUpgrade::Upgrade(*cards[1]));
    EXPECT_EQ(player->GetMonsterCards(), (MonsterCards{cards[1], cards[4]}));
    EXPECT_EQ(cards[1]->DicId(), "1_3_1");
    EXPECT_GT(stats.monsterCardSystem->value.attack_damage_per, before);
    EXPECT_FALSE(CardUpgrade::Upgrade(*cards[4]));
}

TEST_F(CardRules, NoPresetMissesACardThatWasUsedUp) {
    constexpr int own = 2, trial = 5;
    Play();
    MonsterCards cards = Add(5);
    player->TryEquipMonsterCard(cards[0], 1, own);
    ASSERT_TRUE(CardUpgrade::Upgrade(*cards[1]));
    EXPECT_EQ(player->GetMonsterCards(), (MonsterCards{cards[0], cards[1]})) << "idle ones are used up first";

    MonsterCards more = Add(3);
    player->TryEquipMonsterCard(more[1], 1, trial);
    ASSERT_TRUE(CardUpgrade::Upgrade(*more[0]));
    for (int preset : {own, trial}) EXPECT_EQ(player->GetEquippedMonsterCardDatas(preset), MonsterCards{more[0]});
}

TEST_F(CardRules, MergingAllRaisesTheWornOneWhicheverPresetHoldsIt) {
    constexpr int shown = 1, trial = 5;
    Play();
    MonsterCards cards = Add(8);
    player->TryEquipMonsterCard(cards[7], 1, trial);
    player->TryEquipMonsterCard(cards[6], 1, shown);
    Add(2, 1, 2);

    MergeAll(shown);
    EXPECT_EQ(player->GetMonsterCards(), MonsterCards{cards[6]});
    for (int preset : {shown, trial}) EXPECT_EQ(player->GetEquippedMonsterCardDatas(preset), MonsterCards{cards[6]});
}

TEST_F(CardRules, MergingAllGoesOnAsLongAsThereAreFourOfAKind) {
    Play();

    const struct {
        int count, grade, star;
        CardIds left, shown;
    } cases[] = {
        {3, 1, 1, {"1_1_1", "1_1_1", "1_1_1"}, {}},
        {7, 1, 1, {"1_1_2", "1_1_1", "1_1_1", "1_1_1"}, {"1_1_2"}},
        {8, 1, 1, {"1_1_2", "1_1_2"}, {"1_1_2", "1_1_2"}},
        {64, 1, 1, {"1_2_1"}, CardIds(3, "1_2_1")},
        {16, 5, 2, CardIds(4, "1_5_3"), CardIds(4, "1_5_3")},
    };

    for (auto& [count, grade, star, left, shown] : cases) {
        for (auto card : MonsterCards(player->GetMonsterCards())) player->RemoveMonsterCard(card);
        Add(count, grade, star);
        EXPECT_EQ(CardUpgrade::CanAutoUpgrade(player->GetMonsterCards(), 1), !shown.empty()) << count;
        EXPECT_EQ(IdsOf(MergeAll()), shown) << count;
        EXPECT_EQ(IdsOf(player->GetMonsterCards()), left) << count;
    }
}

TEST_F(CardRules, MergingAllSparesTheCardsOfTheShownPreset) {
    constexpr int trialPreset = 5;
    Play();
    Add(4, 1, 3);
    Add(2, 2, 1);
    auto worn = Add(1, 2, 1).front();
    player->TryEquipMonsterCard(worn, 1, trialPreset);

    MergeAll(trialPreset);
    EXPECT_EQ(player->GetMonsterCards(), MonsterCards{worn});
    EXPECT_EQ(worn->DicId(), "1_2_2");
}
}
}
