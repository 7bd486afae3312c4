#include "abilities/screens/ability_settings.h"

#include "abilities/ability_formulas.h"
#include "battle/technique.h"
#include "core/grades.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/abilities/ability.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/game_play_data.h"
#include "data/save/growth/growth_costs.h"
#include "data/save/growth/relics_data_set.h"
#include "data/save/player_data_controller.h"
#include "growth/screens/dialog_role.h"
#include "stage/orv_game.h"
#include "stats/role_stat_system.h"
#include "support/played_game.h"

namespace Orvane {
namespace {
using enum CurrencyType;

class AbilityPage : public PlayedGame {
protected:
    void SetUp() override {
        StartWithoutMonsters();
        Save().GetGamePlayData().maxReachedStage = 100;
        first = Save().GetAbility(1);
    }

    void RaiseTo(int level) {
        while (first->level < level) ASSERT_TRUE(first->TryLevelUpAbility());
    }

    static void OpenPage() { static_cast<DialogRole&>(Open(DialogType::DialogRole)).SetPage(DialogRole::Tab::Ability); }

    static std::string SignOf(int place) {
        return Find<Image>(fmt::format("miniDialog/runeSlots[{}]/addSlotIcon", place)).picture;
    }

    std::shared_ptr<Ability> first;
};

TEST_F(AbilityPage, StonesBuyLevelsAsFarAsTheyGoWithoutCards) {
    RaiseTo(49);
    Save().SetCurrency(ABILITY_STONE, first->GetLevelUpCost() - 1);
    OpenPage();
    Tap("abilityBoxes[0]/abilitySlots[0]");
    Tap("buttonLevelUp");
    EXPECT_EQ(first->level, 49);

    Save().AddAbilityStone(1'000'001);
    Tap("buttonLevelUp");
    EXPECT_EQ(TextAt("abilityBoxes[0]/abilitySlots[0]/abilityLevel"), "50");
    EXPECT_TRUE(IsShown("_goCardUpDesc"));
    EXPECT_FALSE(IsShown("buttonLevelUp"));

    Tap("abilityBoxes[0]/abilitySlots[3]");
    Tap("buttonLevelUp");
    EXPECT_TRUE(IsShown("miniDialog/lockRoot"));
    EXPECT_EQ(Save().GetAbility(4)->level, 0);
    EXPECT_EQ(Save().GetCurrency(ABILITY_STONE), 1'000'000);

    Tap("abilityBoxes[1]/swapElement");
    EXPECT_FALSE(IsShown("miniDialog"));
}

TEST_F(AbilityPage, AHeldKeyBuysLevelsAtAPaceThatCanBeStoppedUntilTheStonesAreGone) {
    constexpr int lastBought = 30;
    uint64_t stones = 0;
    for (int level = 1; level < lastBought; ++level) stones += Utils::GetAbilityLevelUpCost(level);
    Save().SetCurrency(ABILITY_STONE, stones);
    OpenPage();
    Tap("abilityBoxes[0]/abilitySlots[0]");
    PlayFor(.5);
    Hold("buttonLevelUp", 2);
    EXPECT_GE(first->level, 5);
    EXPECT_LE(first->level, 7);

    Hold("buttonLevelUp", 9);
    EXPECT_EQ(first->level, lastBought);
    EXPECT_EQ(Save().GetCurrency(ABILITY_STONE), 0u);
    EXPECT_EQ(Toast(), "") << "it was never asked for more than there was";
}

TEST_F(AbilityPage, TellsThatAPickUpIsInItsNumbers) {
    OpenPage();
    for (bool isBoosted : {false, true}) {
        if (isBoosted) Technique::PushBuff(TechniqueType::AbilityDmg);
        Tap("abilityBoxes[0]/abilitySlots[0]");
        EXPECT_EQ(IsShown("miniDialog/_boosted"), isBoosted);
        Press(Key::Escape);
    }
}

TEST_F(AbilityPage, AnAbilityReadsAsItStrikesWhicheverWeaponIsInHand) {
    constexpr int bowSeries = 4, bowAbilitiesByItsLevel = 58, bowAbilitiesFasterWithGradeS = 69;
    RelicsDataSet& relics = Save().GetRelicsDataSet();
    for (int id : {bowAbilitiesByItsLevel, bowAbilitiesFasterWithGradeS})
        relics.relicDatas.push_back(std::make_shared<RelicData>(id, /*level=*/20));
    relics.RefreshStatData();
    auto bow = std::make_shared<EquipmentItem>(bowSeries, GradeS, /*star=*/0);
    bow->level = 30;
    bow->equipmentStat.ability_damage = 70;
    Save().GetEquipmentInventory().Add(bow);
    Save().GetEquipmentInventory().TryEquipItem(bow, EquipmentInventory::SecondHand);
    OpenPage();

    auto read = [](int box) {
        Tap(fmt::format("abilityBoxes[{}]/abilitySlots[0]", box));
        return TextAt("miniDialog/desc") + TextAt("miniDialog/coolTime");
    };
    std::array withSword{read(0), read(1), read(2)};
    ORVGame::Hero()->RefreshWeaponType(eWeaponClass::Bow);
    MainController::Instance()->GetRoleStatSystem().UpdateCachedValue(/*isForceUpdate=*/true);
    EXPECT_EQ((std::array{read(0), read(1), read(2)}), withSword);

    float factor = Utils::GetAbilityDamagePer(eAbilityType::DashShot, Utils::fromTable, Utils::fromTable, true);
    EXPECT_NE(withSword[1].find(Utils::GetThousandCommaText(factor * 100)), std::string::npos) << withSword[1];
}

TEST_F(AbilityPage, ASecondRuneNeedsASlotForGems) {
    RaiseTo(10);
    Save().SetCurrency(GEM, 99);
    OpenPage();
    Tap("abilityBoxes[0]/abilitySlots[0]");
    EXPECT_EQ(SignOf(0), "plus-key");
    EXPECT_EQ(SignOf(1), "currency/gem") << "only one is free";

    Tap("miniDialog/runeSlots[0]");
    EXPECT_FALSE(IsShown("runeUIElements[1]/equipButton/_icon"));
    Tap("runeUIElements[0]/equipButton");
    EXPECT_TRUE(IsShown("runeUIElements[1]/equipButton/_icon")) << "the gem of its price";
    Tap("runeUIElements[1]/equipButton");
    EXPECT_FALSE(IsShown("buttonPositive"));
    Tap("buttonNegative");
    EXPECT_FALSE(first->runes[1]->enabled);

    Save().SetCurrency(GEM, 100);
    Tap("runeUIElements[1]/equipButton");
    Tap("buttonPositive");
    EXPECT_EQ(Save().GetCurrency(GEM), 0);
    EXPECT_EQ(first->runeSlotCapacity, 2);

    EXPECT_EQ(Find<Text>("runeUIElements[0]/equipButton/_label").GetKey(), "rune_take_out");
    Tap("runeUIElements[0]/equipButton");
    EXPECT_EQ(Find<Text>("runeUIElements[0]/equipButton/_label").GetKey(), "rune_set");
    Tap("DialogRune/_close");
    EXPECT_FALSE(IsShown("miniDialog/runeSlots[0]/_icon"));
    EXPECT_TRUE(IsShown("miniDialog/runeSlots[1]/_icon"));
}

TEST_F(AbilityPage, ARuneThatIsTakenOutLeavesAFreePlace) {
    RaiseTo(18);
    first->runeSlotCapacity = 2;
    first->runes[1]->enabled = true;
    OpenPage();
    Tap("abilityBoxes[0]/abilitySlots[0]");
    EXPECT_TRUE(IsShown("miniDialog/runeSlots[0]/addSlotIcon"));
    EXPECT_EQ(SignOf(0), "plus-key");
    EXPECT_EQ(SignOf(2), "currency/gem");
}

TEST_F(AbilityPage, ACardRuneKeepsItsPlaceWithoutItsCardsUntilItIsTakenOut) {
    RaiseTo(50);
    first->level = 60;
    for (auto place : {4, 5}) first->runes[place]->UnLock();
    first->runeSlotCapacity = 2;
    for (auto place : {0, 4}) first->TryEquipRune(*first->runes[place]);
    OpenPage();
    Tap("abilityBoxes[0]/abilitySlots[0]");
    EXPECT_EQ(SignOf(1), "currency/gem");

    Tap("miniDialog/runeSlots[0]");
    EXPECT_EQ(TextAt("_slotsInUse"), "Runes set: 2 / 2");
    Tap("runeUIElements[1]/equipButton");
    EXPECT_TRUE(first->runes[4]->enabled);
    Tap("buttonNegative");  // of the offer of one more place

    Tap("runeUIElements[5]/equipButton");
    EXPECT_EQ(Toast(), ToLocalizedString("moster_card_temporary_059"));
    Tap("runeUIElements[4]/equipButton");
    EXPECT_EQ(TextAt("_slotsInUse"), "Runes set: 1 / 2");
    Tap("runeUIElements[1]/equipButton");
    EXPECT_TRUE(first->runes[1]->enabled);
}

TEST_F(AbilityPage, StartingOverGivesTheStonesBackForGems) {
    RaiseTo(3);
    uint64_t used = first->GetUsedAbilityPoint();
    Save().SetCurrency(ABILITY_STONE, 0);
    OpenPage();

    for (auto [gems, level] : {std::pair(299, 3), std::pair(300, 1)}) {
        Save().SetCurrency(GEM, gems);
        Tap("abilitySettings/_reset");
        Tap("buttonPositive");
        EXPECT_EQ(first->level, level);
    }
    EXPECT_EQ(Save().GetCurrency(ABILITY_STONE), used);
    EXPECT_EQ(Save().GetCurrency(GEM), 0);

    Tap("abilitySettings/_reset");
    EXPECT_FALSE(DialogManager::IsOpened(DialogType::DialogAsk));
}

TEST_F(AbilityPage, TheBackKeyClosesTheAbilityBeforeTheDialog) {
    OpenPage();
    Tap("abilityBoxes[0]/abilitySlots[0]");

    Press(Key::Escape);
    EXPECT_FALSE(IsShown("abilitySettings/miniDialog"));
    EXPECT_TRUE(IsShown("abilitySettings"));
    Press(Key::Escape);
    EXPECT_FALSE(DialogManager::IsAnyOpened());
}

TEST_F(AbilityPage, TheWornClassesComeFirst) {
    constexpr int bowSeries = 4;
    auto bow = std::make_shared<EquipmentItem>(bowSeries, 1, 0);
    Save().GetEquipmentInventory().Add(bow);
    Save().GetEquipmentInventory().TryEquipItem(bow);
    OpenPage();

    std::vector<eWeaponClass> shown;
    for (Node* box : FindAll("abilityBoxes")) shown.push_back(box->Find<AbilitySetBoxUI>()->BindedWeaponClass());
    using enum eWeaponClass;
    EXPECT_EQ(shown, (std::vector{Bow, Greatsword, Dagger, Staff}));
}
}
}
