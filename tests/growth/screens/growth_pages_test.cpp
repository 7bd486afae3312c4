#include "core/main_controller.h"
#include "data/save/growth/elite_data_set.h"
#include "data/save/player_data.h"
#include "data/tables/spec_data_controller.h"
#include "engine/ui/cell_list.h"
#include "growth/relic_system.h"
#include "growth/screens/dialog_role.h"
#include "growth/screens/part_elite.h"
#include "growth/screens/relic_inventory_model.h"
#include "growth/title_system.h"
#include "growth/wardrobe.h"
#include "stats/role_stat_system.h"
#include "support/played_game.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
using enum CurrencyType;

class GrowthPages : public PlayedGame {
protected:
    void SetUp() override {
        StartWithoutMonsters();
        Save().GetPlayerData().obscuredlevel = 12;
        Save().GetGamePlayData().returningCount = 1;
    }

    static void OpenPage(DialogRole::Tab page) {
        Open(DialogType::DialogRole);
        Click(fmt::format("DialogRole/selectGroup/_tabs[{}]", int(page) - 1));
        PlayFor(.5);
    }

    static void ReachTheMasters() {
        int stage = SpecDataController::GetOptionValue("UNLOCK_DUNGEON_MASTER_STAGE");
        Save().GetGamePlayData().maxReachedStage = stage;
        Save().GetPlayerData()._bestStageObscured = stage;
    }

    static int64_t Power() { return MainController::Instance()->GetRoleStatSystem().GetRoleForce(); }
};

TEST_F(GrowthPages, ARelicIsDrawnHeldToItsLastStoneAndResetForGems) {
    OpenPage(DialogRole::Tab::Relic);
    EXPECT_TRUE(IsShown("goNotHave"));
    Tap("buttonDiscover");
    EXPECT_TRUE(Save().GetRelicsDataSet().relicDatas.empty());

    Save().SetReinforceStone(7 + 12 + 24 + 36 + 47);
    EXPECT_TRUE(IsShown("buttonDiscover/notiImage"));
    Tap("buttonDiscover");
    PlayFor(2);
    EXPECT_EQ(Find<Text>("DialogReward/_partRelic/_txtName").GetKey(), "relics_name_1");
    Tap("DialogReward/_collect");

    float attack = HeroStat().attack_damage_per;
    Hold("_btnLevelUp", 1.5);
    auto relic = Save().GetRelicsDataSet().GetRelicData(1);
    EXPECT_EQ(relic->level, 4);
    EXPECT_EQ(Save().GetCurrency(REINFORCE_STONE), 47);
    EXPECT_NEAR(HeroStat().attack_damage_per, attack + .09f, 1e-4);

    Save().SetCurrency(GEM, 499);
    Tap("relicsSettings/_reset");
    PlayFor(.5);
    Tap("buttonPositive");
    EXPECT_EQ(relic->level, 4);

    Save().SetCurrency(GEM, 1000);
    Tap("buttonPositive");
    EXPECT_FALSE(RelicSystem::ResetLevel());
    EXPECT_EQ(relic->level, 1);
    EXPECT_EQ(Save().GetCurrency(GEM), 500);
    EXPECT_EQ(Save().GetCurrency(REINFORCE_STONE), 119);
}

TEST_F(GrowthPages, ASwipeThatBeginsOnTheKeyOfARelicBuysNothingAndATapOneLevel) {
    for (int relic = 0; relic < 8; ++relic) Save().GetRelicsDataSet().CreateRandomRelic();
    Save().SetReinforceStone(1000);
    OpenPage(DialogRole::Tab::Relic);
    Drag("cellRelics/_btnLevelUp[0]", {0, -200});
    EXPECT_EQ(Save().GetCurrency(REINFORCE_STONE), 1000);
    PlayFor(1);
    Tap("cellRelics/_btnLevelUp[0]");
    EXPECT_EQ(Save().GetCurrency(REINFORCE_STONE), 1000 - 12);
}

TEST_F(GrowthPages, AWholeGradeOfRelicsOpensTheNextOnceAndTheLastNeedsItsStage) {
    RelicsDataSet& relics = Save().GetRelicsDataSet();
    for (int grade = 1; grade <= 4; ++grade) {
        relics.relicGrade = grade;
        while (relics.CreateRandomRelic()) continue;
    }
    Save().SetReinforceStone(6000);
    EXPECT_FALSE(RelicSystem::Draw());

    OpenPage(DialogRole::Tab::Relic);
    EXPECT_FALSE(IsShown("_gradeUp/notiImage"));
    Tap("_gradeUp");
    EXPECT_EQ(Save().GetCurrency(REINFORCE_STONE), 6000);

    Save().GetPlayerData()._bestStageObscured = 2000;
    Tap("_gradeUp");
    EXPECT_FALSE(RelicSystem::GradeUp());
    PlayFor(2.5);
    EXPECT_EQ(Save().GetCurrency(REINFORCE_STONE), 3500);
    EXPECT_EQ(TextAt("txtHaveCnt"), "76/100");
    EXPECT_TRUE(IsShown("buttonDiscover"));

    Tap("relicsSettings/_collection");
    PlayFor(.3);
    Tap("DialogRelicsCollection/_tabs[5]");
    EXPECT_EQ(TextAt("txtGradeHaveCnt"), "0/24");
}

TEST_F(GrowthPages, AMasteredNodeLightsItsConnectorsAndOpensThoseThatFollow) {
    auto lit = [] {
        return std::ranges::count(FindAll("EliteConnector"), "mastery/link_bright",
                                  [](Node* node) { return node->Find<Image>()->picture; });
    };
    OpenPage(DialogRole::Tab::Elite);
    EXPECT_EQ(TextAt("_txtPoint"), "11");
    Tap("_sg/_tabs[1]");
    EXPECT_FALSE(IsShown("_cells2"));

    int64_t power = Power();
    Hold("_goLevelUpBtn", 3);
    EXPECT_EQ(TextAt("_txtPoint"), "10") << "one press, one point";
    for (int level = 2; level <= 4; ++level) Click("_goLevelUpBtn");
    EXPECT_GT(Power(), power);
    EXPECT_EQ(lit(), 0);
    Click("_cells1[1]/_btn");
    EXPECT_TRUE(IsShown("_goNeedLevel"));

    Click("_cells1[0]/_btn");
    Click("_goLevelUpBtn");
    EXPECT_EQ(lit(), 3);
    Click("_cells1[1]/_btn");
    Click("_goLevelUpBtn");
    EXPECT_EQ(TextAt("_txtPoint"), "5");

    Save().SetCurrency(GEM, 1000);
    Tap("EliteSettings/_reset");
    Tap("buttonPositive");
    EXPECT_FALSE(EliteSystem::ResetPoints());
    EXPECT_EQ(TextAt("_txtPoint"), "11");
    EXPECT_EQ(Save().GetCurrency(GEM), 500);
    EXPECT_EQ(lit(), 0);
    EXPECT_EQ(Power(), power);
}

TEST_F(GrowthPages, TheDotOfTheMasteryLeadsToTheTiersThatTakeAPoint) {
    Save().GetPlayerData().obscuredlevel = 59;  // 58 points, and the third tier is locked
    for (const auto& node : Save().GetEliteDataSet()._marsteryData)
        if (EliteSystem::TierOf(node->idx) == 1) node->lv = EliteSystem::MaxLevel;

    OpenPage(DialogRole::Tab::Elite);
    EXPECT_EQ(FindAll("_sg/_dots/notiImage").size(), 1u);
    Click("_sg/_tabs[1]");
    while (IsShown("_goLevelUpBtn")) Click("_goLevelUpBtn");
    Click("_cells2[2]/_btn");
    while (IsShown("_goLevelUpBtn")) Click("_goLevelUpBtn");
    EXPECT_EQ(TextAt("_txtPoint"), "0");
    EXPECT_FALSE(IsShown("_sg/_dots/notiImage"));
}

TEST_F(GrowthPages, ATitleBringsTheSkippedOnesAndIsWornFromItsList) {
    Save().GetTitleDataSet().AddTitle(17);
    TitleSystem::TryAddTitle(20);
    for (int casts = 0; casts < 5; ++casts) {
        PlayFor(.5);
        ClickAt(AreaOnScreen(Find("_joysticks[0]")).Centre());
    }
    std::vector<int> owned;
    for (auto& title : Save().GetTitleDataSet()._titleDatas) owned.push_back(title->_id);
    EXPECT_EQ(owned, (std::vector{17, 16, 18, 19, 20}));
    EXPECT_TRUE(IsShown("_nextRewardItem"));
    Tap("DialogReward/_collect");

    TitleSystem::TryAddTitle(20);
    EXPECT_FALSE(DialogManager::IsOpened(DialogType::DialogReward));

    ReachTheMasters();
    Open(DialogType::DialogRole);
    EXPECT_EQ(Find("rectTitleLocked").FindBelow<Text>()->GetKey(), "role_choose_title");
    Tap("buttonOpenTitleDialog");
    PlayFor(.3);
    Tap("DialogUserTitle/_tabs[1]");
    Tap("_equipButton[1]");
    EXPECT_TRUE(TitleSystem::IsEquippedTitle(17));
    EXPECT_TRUE(IsShown("_currentEquippedTitle"));
    Tap("_unequipButton");
    EXPECT_TRUE(IsShown("titleStateText"));

    TitleSystem::TryAddTitle(15);  // the last of its series
    PlayFor(1);
    EXPECT_FALSE(IsShown("_nextRewardItem"));
}

TEST_F(GrowthPages, TitlesWaitForTheirTurnBehindARewardAndEachOther) {
    GameUIController::ShowReward(eRewardDialogType::Shop, "", "", {{.itemType = eItemType::Jewel, .cnt = 5}});
    constexpr std::pair<int, Key> titles[] = {{1, Key::Escape}, {16, Key::Space}, {31, Key::Enter}};
    for (auto [id, key] : titles) TitleSystem::TryAddTitle(id);
    for (auto [id, key] : titles) {
        PlayFor(2);
        EXPECT_EQ(IsShown("_currentRewardItem"), id != 1);
        Press(key);
        PlayFor(.1);
        EXPECT_EQ(TextAt("_currentRewardItem/_nameText"), TitleData{id}.Name());
    }
}

TEST_F(GrowthPages, ALockedTitleLeadsToTheMasterOfItsWeapon) {
    ReachTheMasters();
    Tap("BarBottom/bottomTabImages[2]");
    PlayFor(.5);
    Tap("buttonOpenTitleDialog");
    PlayFor(.3);
    Tap("DialogUserTitle/_tabs[1]");

    Tap("_navigateButton[0]");
    PlayFor(.5);
    EXPECT_TRUE(IsShown("_dialogMasterDetail"));
    EXPECT_EQ(TextAt("_detailTitleNameText"), TitleData{16}.Name());
    EXPECT_FALSE(IsShown("DialogUserTitle") || IsShown("DialogRole"));
    EXPECT_EQ(WhyUnreachable(Find("_dialogMasterDetail/_readyButton")), "");
}

TEST_F(GrowthPages, ACostumeCostsHalfOnlyAfterItsTaskAndIsPaidOnce) {
    const SkinSpecData& costume = *SpecDataController::Instance()->GetSkinSpecDataById(1);
    Save().SetCurrency(GEM, 799);
    OpenPage(DialogRole::Tab::Skin);
    Tap("skinSettings/_btn[0]");
    EXPECT_TRUE(IsShown("_goPreview"));
    EXPECT_FALSE(Wardrobe::IsWorn(costume));

    Tap("_btnBuy[0]");
    Tap("_deatil/_buy");
    Tap("_deatil/_saleBuy");
    EXPECT_FALSE(Wardrobe::IsOwned(costume));

    int64_t power = Power();
    Save().GetWeaponProficiency(eWeaponClass::Greatsword)->level = costume.condition_value;
    Save().SetCurrency(GEM, 800);
    ClickAt(AreaOnScreen(Find("_deatil/_buy")).Centre());
    EXPECT_FALSE(Wardrobe::IsOwned(costume));
    Tap("_deatil/_saleBuy");
    EXPECT_TRUE(Wardrobe::IsOwned(costume) && Wardrobe::IsWorn(costume));
    EXPECT_FALSE(IsShown("_deatil"));
    EXPECT_GT(Power(), power);
    EXPECT_EQ(Save().GetCurrency(GEM), 400);

    Save().SetCurrency(GEM, 800);
    EXPECT_FALSE(Wardrobe::Buy(costume, Wardrobe::Price::Full));
    Tap("_btnUnEq");
    EXPECT_FALSE(Wardrobe::IsWorn(costume));

    for (auto [price, sale] : {std::pair{25, 12}, {27, 14}, {999, 500}})
        EXPECT_EQ(Wardrobe::PriceOf({.price_value = price}, Wardrobe::Price::Sale), sale);
}

TEST_F(GrowthPages, ARelicBagWearsAsManyAsItHasRoomForAndShowsTheBestFirst) {
    RelicInventory bag;
    for (int grade = 1; grade <= 4; ++grade) bag.Add(std::make_shared<RelicItem>(1, grade));
    for (int place : {2, 0, 1}) EXPECT_TRUE(bag.TryEquipRelic(bag.itemList[place]));
    EXPECT_FALSE(bag.TryEquipRelic(bag.itemList[3]));
    bag.AddCapacity();
    EXPECT_FALSE(bag.TryEquipRelic(bag.itemList[0]));

    bag.Remove(bag.itemList[0]);
    bag.InitializeInventory();
    EXPECT_EQ(bag.equippedItems, (std::vector{bag.itemList[1], bag.itemList[0]}));

    Prefabs::Get().Make<RelicInventoryModel>("RelicBag", &Open(DialogType::DialogExit).GetNode()).UpdateView(bag);
    EXPECT_EQ(FindAll("relicItemSlots").size(), 3);
    EXPECT_EQ(Find<RelicItemSlot>("relicItemSlots[0]").Grade(), 4);
}
}
}
