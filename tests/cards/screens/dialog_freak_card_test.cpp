#include "cards/screens/dialog_freak_card.h"
#include "cards/monster_card_system.h"
#include "data/save/player_data.h"

#include "core/app/command_line.h"
#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "dungeons/screens/dialog_dungeon_preset.h"
#include "engine/time/game_clock.h"
#include "rewards/screens/dialog_reward.h"
#include "support/played_game.h"
#include "support/screen_faults.h"
#include "support/veteran.h"
#include "ui/fx_reward_ss.h"

namespace Orvane {
namespace {
class CardScreens : public PlayedGame {
protected:
    void Begin() {
        StartWithoutMonsters();
        Save().Option().monsterCardOpened = true;
    }

    static void Touch(std::string_view path) {
        if (!IsShown(path)) throw std::runtime_error(fmt::format("no {} is shown", path));
        Click(*FindAll(path).front());
        PlayFor(.5);
    }

    static void OpenSummons() { Touch("BarBottom/bottomTabImages[1]"); }

    static void OpenInventory() {
        OpenSummons();
        Touch("selectGroup/_tabs[1]");
    }

    static void AwaitCards() {
        auto* dialog = DialogManager::Instance()->GetDialog<DialogReward>(DialogType::DialogReward);
        ASSERT_TRUE(PlayUntil([&] { return dialog->IsOpened() && dialog->IsFxEnd(); }));
        PlayFor(.4);
        for (Node* showcase : FindAll("FXRewardSS")) showcase->Find<FXRewardSS>()->Close();
    }

    static void Own(int count, int kind, int grade, int star) {
        for (int i = 0; i < count; ++i) Save().AddMonsterCard(MonsterCard::Create(kind, grade, star));
    }

    static constexpr const char* firstCard = "_recyclableScrollRect/CardInGrid";
};

TEST_F(CardScreens, ASummonPaysOnceAndIsSavedBeforeItsShow) {
    Begin();
    Save().SetCurrency(CurrencyType::CARD_POINT_2, 250);
    OpenSummons();
    Touch("monsterCardSummonTabs/_tabs[1]");

    for (auto* key : {"monsterCardSummonButtons[1]", "monsterCardSummonButtons[1]", "selectGroup/_tabs[1]",
                      "BarBottom/CloseButton"})
        ClickAt(AreaOnScreen(Find(key)).Centre());
    Press(Key::Escape);
    PlayFor(.3);
    EXPECT_TRUE(IsShown("monsterCardSummonUI") && !IsShown("DialogReward"));

    Close();
    Begin();
    EXPECT_EQ(Save().GetMonsterCards().size(), 5);
    EXPECT_EQ(Save().GetCurrency(CurrencyType::CARD_POINT_2), 150);
    EXPECT_EQ(Save().GetMonsterCardMileage(), 10);
}

TEST_F(CardScreens, TheRewardDialogSummonsAgainUntilTheTicketsRunOut) {
    Begin();
    Save().SetCurrency(CurrencyType::CARD_POINT_1, 65);
    OpenSummons();
    Touch("monsterCardSummonButtons[0]");
    ASSERT_TRUE(PlayUntil([] { return IsShown("DialogReward/monsterCardSummonButtons[1]"); }));
    ClickAt(AreaOnScreen(Find("DialogReward/monsterCardSummonButtons[1]")).Centre());  // where he wanted to go on
    EXPECT_EQ(Save().GetMonsterCards().size(), 1);
    AwaitCards();

    Touch("DialogReward/monsterCardSummonButtons[1]");
    AwaitCards();
    EXPECT_EQ(FindAll("DialogReward/FreakCardPart").size(), 5);

    Save().Option().shopOpened = true;
    auto& mails = Save().GetPlayerData().localPostList;
    mails.insert(mails.begin(), 20, {.item_type = "gem", .item_count = 60, ._isLocal = true});
    Touch("DialogReward/monsterCardSummonButtons[0]");
    EXPECT_FALSE(IsShown("DialogReward"));
    EXPECT_EQ(Save().GetMonsterCards().size(), 6);
    ASSERT_TRUE(IsShown("DialogInbox")) << "the first card has brought tickets";
    EXPECT_TRUE(Find<CellList>("DialogInbox/_posts").CellOf(20)) << "he sees them among all other mails";
    DialogManager::Instance()->Close(DialogType::DialogInbox);

    for (auto& mail : mails)
        if (mail.item_type == "cardPoint1") mail.item_type = "cardPoint2";
    Touch("monsterCardSummonButtons[0]");
    EXPECT_FALSE(IsShown("DialogInbox"));
    PlayFor(.6);
    EXPECT_NEAR(AreaOnScreen(Find("_shelves[2]")).Top(), AreaOnScreen(Find("_scroll2")).Top(), 1)
        << "he is led to the shop's tickets";
}

TEST_F(CardScreens, ClimbingPaysTickets) {
    Begin();
    Save().SetStage(300);
    Save().SetStage(250);
    Save().SetStage(301);
    EXPECT_EQ(Save().GetCurrency(CurrencyType::CARD_POINT_1), 40);
    EXPECT_EQ(Save().GetCurrency(CurrencyType::CARD_POINT_2), 20);
}

TEST_F(CardScreens, TheMileageRisesLevelByLevelAndTheLastPaysAgain) {
    Begin();
    Save().AddMonsterCardMileage(25);
    OpenSummons();
    uint64_t gems = Save().GetCurrency(CurrencyType::GEM);
    Touch("buttonReward");
    AwaitCards();
    Touch("_collect");
    Touch("buttonReward");
    EXPECT_EQ(Save().GetCurrency(CurrencyType::GEM), gems + 35);
    EXPECT_EQ(TextAt("UICardMilage/desc"), "<color=#f9f871>5</color>/40");

    Save().GetPlayerData().monsterCardMileageLevel = 20;
    Save().AddMonsterCardMileage(400);
    EXPECT_TRUE(IsShown("_goMaxReward"));
    Touch("buttonReward");
    EXPECT_EQ(Save().GetMonsterCardMileageLevel(), 20);
    EXPECT_GE(Save().GetMonsterCards().at(0)->grade, 3);
}

TEST_F(CardScreens, ACardIsWornInAnOpenSlotOfTheShownPresetAndTakenOffAgain) {
    Begin();
    Own(1, 1, 1, 1);
    const MonsterCard& card = *Save().GetMonsterCards().front();
    OpenInventory();

    for (auto* key : {firstCard, "equipButton", "monsterCardSlotUIs[2]"}) Touch(key);
    EXPECT_FALSE(card.IsEquipped(1) || IsShown("selectDialog"));

    for (auto* key : {"presetButtons/_tabs[1]", firstCard, "equipButton"}) Touch(key);
    Vec2 place = AreaOnScreen(Find("monsterCardSlotUIs[0]")).Centre();
    for (int click = 0; click < 2; ++click) {  // many a player presses twice
        ClickAt(place);
        PlayFor(.2);
    }
    EXPECT_TRUE(card.IsEquipped(2) && !card.IsEquipped(1) && IsShown("equipped"));
    EXPECT_FALSE(IsShown("unEquipButton"));
    PlayFor(.5);
    EXPECT_EQ(MainController::Instance()->GetMonsterCardSynergyCount(eSynergy::sword), 1);

    for (auto* key : {"monsterCardSlotUIs[0]", "unEquipButton"}) Touch(key);
    EXPECT_FALSE(card.IsEquipped(2));
}

TEST_F(CardScreens, ASlotOpensWithAStageThatIsReachedBehindThePage) {
    Begin();
    Own(1, 1, 1, 1);
    OpenInventory();
    for (auto* key : {firstCard, "equipButton"}) Touch(key);

    Save().SetStage(uint64_t(MonsterCardSystem::Options().SlotInfos[2].unlockStage));
    Touch("monsterCardSlotUIs[2]");
    EXPECT_TRUE(Save().GetMonsterCards().front()->IsEquipped(1));
}

TEST_F(CardScreens, ABadgeSwellsForANewCardButNotForAnotherPresetOrAtTheFirstLook) {
    Begin();
    Own(1, 1, 1, 3);
    OpenInventory();
    auto swellsAt = [](const char* key) {
        Click(key);
        auto isSwollen = [](const Node* badge) { return badge->Scale().x > 1; };
        return PlayUntil([&] { return std::ranges::any_of(FindAll("textBoxRoot"), isSwollen); }, .5);
    };
    for (auto* key : {firstCard, "equipButton"}) Touch(key);
    EXPECT_TRUE(swellsAt("monsterCardSlotUIs[0]"));

    Touch("presetButtons/_tabs[1]");
    EXPECT_FALSE(swellsAt("presetButtons/_tabs[0]"));

    Save().Save();
    Begin();
    OpenSummons();
    EXPECT_FALSE(swellsAt("selectGroup/_tabs[1]"));
    EXPECT_TRUE(IsShown("textBoxRoot"));
}

TEST_F(CardScreens, TheBackKeyPutsAwayOneThingAtATimeTheTopmostFirst) {
    Begin();
    Own(1, 1, 1, 1);
    OpenInventory();

    for (auto* key : {firstCard, "equipButton"}) Touch(key);
    Press(Key::Escape);
    EXPECT_FALSE(IsShown("selectDialog"));
    Touch("monsterCardSlotUIs[0]");
    EXPECT_FALSE(Save().GetMonsterCards().front()->IsEquipped(1)) << "the choice of a slot has ended";

    for (auto* key : {firstCard, "detailDialog/icons[0]"}) Touch(key);
    for (auto* panel : {"synergyInfoRect", "detailDialog", "DialogMonsterCard"}) {
        EXPECT_TRUE(IsShown(panel)) << panel;
        Press(Key::Escape);
        EXPECT_FALSE(IsShown(panel)) << panel;
    }
}

TEST_F(CardScreens, EachClassHasItsOwnCardsForTheMasters) {
    constexpr int daggerPreset = 6;
    Begin();
    Own(4, 1, 1, 1);
    DialogManager::Instance()
        ->GetDialog<DialogDungeonPreset>(DialogType::DialogDungeonPreset)
        ->SetWeaponClass(eWeaponClass::Dagger);
    Open(DialogType::DialogDungeonPreset);
    EXPECT_TRUE(IsShown("_noCards"));

    for (auto* key : {"DialogDungeonPreset/selectGroup/_tabs[1]", firstCard, "equipButton", "monsterCardSlotUIs[0]"})
        Touch(key);
    EXPECT_FALSE(IsShown("_noCards"));
    auto worn = Save().GetEquippedMonsterCardDatas(daggerPreset);
    ASSERT_EQ(worn.size(), 1u);
    EXPECT_FALSE(worn[0]->IsEquipped(1) || IsShown("presetButtons"));
    EXPECT_EQ(MainController::Instance()->GetMonsterCardSynergyCount(eSynergy::sword), 0);

    for (auto* key : {"monsterCardSlotUIs[0]", "upgradeButton", "DialogMonsterCardUpgrade/upgradeButton",
                      "DialogMonsterCardUpgrade/_close"})
        Touch(key);
    EXPECT_EQ(worn[0]->star, 2);
    EXPECT_EQ(FindAll(firstCard).size(), 1u);
}

TEST_F(CardScreens, AMergeHappensOnceAndThePageFollowsHoweverSoonItsDialogCloses) {
    Begin();
    Own(4, 1, 1, 1);
    Own(3, 1, 1, 2);
    OpenInventory();
    Click(*FindAll(firstCard).at(3));
    PlayFor(.3);
    Touch("detailDialog/upgradeButton");

    Click("DialogMonsterCardUpgrade/upgradeButton");
    Click("DialogMonsterCardUpgrade/upgradeButton");
    Click("DialogMonsterCardUpgrade/_close");
    EXPECT_EQ(Save().GetMonsterCards().size(), 4);
    EXPECT_EQ(FindAll(firstCard).size(), 4);
}

TEST_F(CardScreens, TheCataloguesSamplesCanOnlyBeLookedAt) {
    Begin();
    OpenInventory();
    for (auto* key : {"buttonCollections", "DialogMonsterCardCollections/dropdownWeapons/_shown"}) Touch(key);
    Click(*FindAll("DialogMonsterCardCollections/_list/_label").at(2));
    EXPECT_EQ(TextAt("_txtCardCnt"), "105/300");

    for (auto* key : {"_lines/_cells", "_sg/_tabs[0]"}) Touch(key);
    EXPECT_EQ(Find<FreakCardPart>("_detail/cell").Data()->DicId(), "2_1_1");
    EXPECT_EQ(FindAll("_lines/_cells").at(0)->Find<FreakCardPart>()->Data()->DicId(), "2_1_3");
    EXPECT_FALSE(IsShown("equipButton") || IsShown("upgradeButton"));
}

// For the eye: made/cards-*.png of the build.
TEST_F(CardScreens, ShowsEveryPanelWithoutAFault) {
    UseScreen();
    Begin();
    auto paused = GameClock::Get().scale.Ask(TimePriority::Pause, 0);
    FileStore().SetInt("lang", int(ReadLanguage("de")));
    SpecDataController::UpdateManagedTexts();

    int page = 0;
    auto look = [&](std::initializer_list<const char*> keys) {
        for (auto* key : keys) Touch(key);
        Picture(fmt::format(MADE_FOLDER "/cards-{:02}.png", ++page));
        EXPECT_EQ(FaultsOf(DialogManager::Instance()->LastOpened()->GetNode()), std::vector<std::string>{}) << page;
    };
    OpenInventory();
    look({});
    look({"purchaseButton"});
    BecomeVeteran();
    look({"closeButton", "selectGroup/_tabs[0]"});
    look({"probabilityInfoButton"});
    look({"closeButton", "keyInfoButton"});
    look({"closeButton", "mileageInfoButton"});
    Touch("closeButton");
    Touch("monsterCardSummonTabs/_tabs[2]");
    Touch("monsterCardSummonButtons[2]");
    PlayFor(.4);
    look({});
    AwaitCards();
    look({});

    look({"_collect", "selectGroup/_tabs[1]"});
    look({"guideInfoButton"});
    look({"closeButton", "monsterCardSlotUIs[0]"});
    look({"icons[0]"});
    look({"synergyInfoRect/closeButton", "icons[1]"});
    look({"synergyInfoRect/closeButton", "upgradeButton"});
    look({"_close", "monsterCardSlotUIs[1]", "upgradeButton"});
    look({"DialogMonsterCardUpgrade/upgradeButton"});
    look({"_close", "presetButtons/_tabs[1]", firstCard, "equipButton"});
    look({"closeButton", "buttonCollections"});
    look({"_lines/_cells"});
}
}
}
