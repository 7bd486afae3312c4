// The guide missions, played on their card.
#include "missions/mission_system.h"
#include "data/save/player_data.h"

#include <set>

#include "core/languages.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "data/tables/dialogues.h"
#include "data/tables/spec_data_controller.h"
#include "equipment/equipment_sale.h"
#include "missions/mission_kinds.h"
#include "missions/screens/ui_element_tutorial.h"
#include "missions/screens/ui_mission.h"
#include "missions/tutorial_controller.h"
#include "stage/dungeon_wave.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"
#include "support/played_game.h"
#include "support/pupil.h"
#include "support/screen_faults.h"
#include "support/veteran.h"
#include "ui/game_ui_controller.h"
#include "ui/navigator.h"

namespace Orvane {
namespace {
constexpr const char* card = "UIMission/_card";

class Missions : public PlayedGame {
protected:
    void SetUp() override { Start(); }

    void Start() {
        StartFight();
        ORVGame::Hero()->_protected = true;
        for (const auto& line : SpecDataController::Instance()->GetDialogueSpecDatas())
            Save().AddDialogueHistory(line.group);
    }

    void Restart() {
        Save().Save();
        PlayFor(.1);
        Start();
    }

    static Mission& Current() { return *Save().GetCurrentMission(); }

    // As a start with this step in the save.
    static void BindStep(int step) {
        Current().step = step;
        Current().IsCompleted = false;
        MainController::Instance()->GetMissionSystem().InitializeSystem();
    }

    // By the claim of the one before.
    static void ReachStep(int step) {
        BindStep(step - 1);
        Current().IsCompleted = true;
        MainController::Instance()->GetMissionSystem().ProcessReward();
        PlayFor(.5);
    }

    static int FollowHand(int clicksOnEach = 1) {
        int keys = 0;
        for (PlayFor(.6); IsShown("Navigator/image"); PlayFor(.6), ++keys) {
            ExpectNoOtherKeyUnderHand();
            Vec2 place = AreaOnScreen(Navigator::Instance()->Current->GetNode()).Centre();
            for (int clicks = 0; clicks < clicksOnEach; ++clicks, PlayFor(.1)) ClickAt(place);
        }
        return keys;
    }

    // What a click on the picture of a hand presses; null: nothing.
    static std::set<const Node*> KeysUnder(const Node& hand) {
        constexpr Vec2 rim[] = {{-.1f, .4f}, {-.4f, 0}, {.4f, .1f}, {.35f, -.25f}, {.05f, -.45f}, {-.2f, -.3f}};
        std::set<const Node*> keys;
        for (Vec2 place : rim) keys.insert(Touches::Get().KeyAt(PlaceOnScreen(hand, place * hand.Area().Size())));
        return keys;
    }

    static void ExpectNoOtherKeyUnderHand() {
        const Navigation& target = *Navigator::Instance()->Current;
        auto isHarmless = [&](const Node* key) {
            return !key || key->name == "_moveJoystick" || key->name == "roleModel" || key->IsIn(target.GetNode()) ||
                   target.GetNode().IsIn(*key);
        };
        for (int moment = 0; moment < 4; ++moment, PlayFor(.17))
            for (const Node* key : KeysUnder(Find("Navigator/image/_picture")))
                EXPECT_TRUE(isHarmless(key)) << key->name << " lies under the hand at " << target.Key();
    }
};

TEST_F(Missions, TheCardKnowsThatARebirthTakesTheTraining) {
    auto& attack = Save().GetReinforceDataSet().attack_damage;
    attack.obscuredLevel = 20;
    BindStep(29);
    PlayFor(.5);
    EXPECT_EQ(TextAt("UIMission/val"), "20/60");

    attack.obscuredLevel = 0;
    ++Save().GetGamePlayData().returningCount;
    ORVGame::Instance()->OnEventRebirth.Raise();
    PlayFor(.5);
    EXPECT_EQ(TextAt("UIMission/val"), "0/60");
}

TEST_F(Missions, WhoIsRebornHasDoneTheTrainingThatLeadsThere) {
    constexpr int trainTo100 = 21;
    BindStep(trainTo100);
    ORVGame::Instance()->OnEventRebirth.Raise();  // as after a rush
    EXPECT_FALSE(Current().IsCompleted);

    ++Save().GetGamePlayData().returningCount;
    ORVGame::Instance()->OnEventRebirth.Raise();
    EXPECT_TRUE(Current().IsCompleted);
    BindStep(trainTo100);
    EXPECT_TRUE(Current().IsCompleted) << "an older save may have waited there for hours";
}

TEST_F(Missions, WhatWasDoneStaysDoneAfterARestart) {
    constexpr int reachStage10 = 8;
    Save().SetStage(10);
    BindStep(reachStage10);
    ASSERT_TRUE(Current().IsCompleted);

    Save().SetStage(8);
    Restart();
    EXPECT_TRUE(Current().IsCompleted);
    Click(card);
    EXPECT_EQ(Current().step, reachStage10 + 1);
    EXPECT_FALSE(Current().IsCompleted);
}

TEST_F(Missions, AHeldTrainingKeyStopsAtTheGoal) {
    const char* key = "reinforceUIElements[0]/_levelUp";
    auto& attack = Save().GetReinforceDataSet().attack_damage;
    attack.obscuredLevel = 40;
    Save().SetGold(1'000'000);
    BindStep(16);
    Open(DialogType::DialogReinforce);
    Hold(key, 3);
    EXPECT_EQ(attack.obscuredLevel, 50u);
    EXPECT_TRUE(Current().IsCompleted);

    Hold(key, 1);
    EXPECT_GT(attack.obscuredLevel, 51u);
}

TEST_F(Missions, AClaimPaysOnceAndBringsTheNext) {
    ASSERT_EQ(Current().step, 1);
    Click(card);
    EXPECT_EQ(Current().step, 1) << "it is not done yet";

    Click("UIMission/touchArea");
    ASSERT_TRUE(UIMission::Instance()->IsFolded());
    for (int kills = 0; kills < 5; ++kills) Save().AddKillCount(1);
    EXPECT_FALSE(UIMission::Instance()->IsFolded());

    auto stillBattle = GameClock::Get().scale.Ask(TimePriority::Pause, 0);
    uint64_t gold = Save().GetCurrency(CurrencyType::GOLD);
    PlayFor(.5);
    EXPECT_EQ(Toast(), ToLocalizedString("ui_mission_complete_alert"));
    Click(card);
    Click(card);
    EXPECT_EQ(Save().GetCurrency(CurrencyType::GOLD), gold + 500);
    EXPECT_EQ(Current().step, 2);
    EXPECT_EQ(TextAt("UIMission/val"), "0/2");

    Save().Option().reinforceOpened = false;
    ReachStep(3);
    EXPECT_TRUE(IsShown("_goReinforce"));
}

TEST_F(Missions, ADoubleClickOnARewardDoesNotPressTheNextMission) {
    constexpr int beforeTraining = 15;
    Vec2 middle = AreaOnScreen(Find(card)).Centre();
    for (double gap : {.1, .17}) {
        ReachStep(beforeTraining);
        Current().IsCompleted = true;
        PlayFor(.5);
        ClickAt(middle);
        PlayFor(gap);
        ClickAt(middle);
        PlayFor(.1);
        EXPECT_EQ(Current().step, beforeTraining + 1);
        EXPECT_FALSE(IsShown("Navigator/image"));
    }
    Click(card);
    PlayFor(.6);
    EXPECT_TRUE(IsShown("Navigator/image"));
}

TEST_F(Missions, AWaitingRewardShowsADotOnTheFoldedCardAndThenAHand) {
    for (int kills = 0; kills < 5; ++kills) Save().AddKillCount(1);
    Click("UIMission/touchArea");
    Save().AddKillCount(1);
    EXPECT_TRUE(UIMission::Instance()->IsFolded()) << "a mission unfolds it only once";
    EXPECT_TRUE(IsShown("UIMission/_goNoti"));

    PlayFor(10);
    EXPECT_FALSE(IsShown("UIMission/_goHands"));
    EXPECT_TRUE(PlayUntil([] { return IsShown("UIMission/_goHands"); }, 5));
    for (const char* key : {"UIMission/touchArea", card}) {
        EXPECT_EQ(KeysUnder(Find("UIMission/_goHands/Image")), std::set<const Node*>{&Find(key)});
        if (UIMission::Instance()->IsFolded()) Tap(key);
    }

    TutorialController::StartDialogue(Dialogue::Map);
    ASSERT_TRUE(PlayUntil(UIElementTutorial::IsTalking, 10));
    PlayFor(.1);
    EXPECT_FALSE(IsShown("UIMission/_goHands"));
    TutorialController::Instance()->CloseFocus();
    PlayFor(.1);
    EXPECT_TRUE(IsShown("UIMission/_goHands"));
}

TEST_F(Missions, ReachingAStepResetsItsCounterButARestartDoesNot) {
    constexpr int swapStep = 20;
    Save().GetGamePlayData().weaponSwapCount = 9;
    ReachStep(swapStep);
    EXPECT_EQ(Current().GetCurrentValue(), 0);

    Save().AddWeaponSwapCount();
    Restart();
    EXPECT_EQ(Current().step, swapStep);
    EXPECT_EQ(Current().GetCurrentValue(), 1);
}

TEST_F(Missions, EveryStepBindsAndTheLastOpensTheTasksForGood) {
    int last = SpecDataController::Instance()->LastMissionStep();
    for (int step = 1; step <= last; ++step) {
        ASSERT_EQ(Current().step, step);
        ASSERT_TRUE(Current().isValid);
        EXPECT_FALSE(Save().Option().taskOpened);
        Current().IsCompleted = true;
        ASSERT_TRUE(MainController::Instance()->GetMissionSystem().ProcessReward());
    }
    EXPECT_TRUE(Save().Option().taskOpened);
    EXPECT_FALSE(IsShown(card));

    Restart();
    EXPECT_FALSE(IsShown(card));
    EXPECT_NO_THROW(Current().OnUpdateCurrentValue()) << "a relic or an offline reward asks it all the same";
}

TEST_F(Missions, TheHandLeadsToWhatFulfilsEach) {
    auto stillBattle = GameClock::Get().scale.Ask(TimePriority::Pause, 0);
    Save().SetLevel(20);
    Save().GetGamePlayData().maxReachedStage = 120;
    Save().AddReturnCnt(1);
    for (auto type : {CurrencyType::GOLD, CurrencyType::ABILITY_STONE, CurrencyType::REINFORCE_STONE})
        Save().SetCurrency(type, 100'000);

    const struct {
        int step, taps;
    } cases[] = {{3, 2}, {5, 2}, {10, 2}, {11, 1}, {15, 4}, {27, 3}};

    for (auto [step, taps] : cases) {
        SCOPED_TRACE(step);
        Save().GetGamePlayData().returningCount = step > 26;  // which has him done with the training before it
        ReachStep(step);
        int64_t before = Current().GetCurrentValue();

        Click(card);
        EXPECT_EQ(FollowHand(), taps);
        EXPECT_EQ(Current().GetCurrentValue(), before + 1);
        EXPECT_EQ(Current().IsCompleted, Current().targetValue == 1);
        DialogManager::Instance()->CloseAll();
    }

    for (int dungeonStep : {23, 32}) {
        ReachStep(dungeonStep);
        Click(card);
        EXPECT_EQ(FollowHand(), 2);
        EXPECT_TRUE(IsShown("DialogDungeon/_start") || IsShown("dialogEnhanceDetail"));
        DialogManager::Instance()->CloseAll();
    }
}

TEST_F(Missions, EachFitsOnTheCardInEveryLanguage) {
    UseScreen();
    Start();
    Save().GetEquipmentInventory().Add(std::make_shared<EquipmentItem>(/*id=*/3, /*grade=*/3, /*star=*/0));

    for (const KnownLanguage& known : knownLanguages) {
        FileStore().SetInt("lang", int(known.language));
        SpecDataController::UpdateManagedTexts();

        for (int step = 1; step <= SpecDataController::Instance()->LastMissionStep(); ++step) {
            BindStep(step);
            EXPECT_EQ(FaultsOf(Find("UIMission/msg")), std::vector<std::string>()) << known.code;
        }
    }
}

TEST_F(Missions, TheNoviceGuideComesToABeginnerWhoIsBeatenTwiceAndLeadsHimToHisTraining) {
    constexpr uint64_t farBeyondHim = 95;
    Save().Option().reinforceOpened = true;
    Save().GetPlayerData()._stageObscured = farBeyondHim;
    Save().GetPlayerData()._bestStageObscured = farBeyondHim;
    Restart();
    ORVGame::Hero()->_protected = false;

    ASSERT_TRUE(PlayUntil([] { return DialogManager::IsOpened(DialogType::DialogNoviceGuide); }, 180));
    EXPECT_EQ(Save().GetGamePlayData().wavefailCount, 2);

    ASSERT_TRUE(PlayUntil(ORVGame::IsPlaying)) << "it outlasts the way to the next stage";
    Click("DialogNoviceGuide/guideButtons[1]");
    EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogReinforce));
}

TEST_F(Missions, TheNoviceGuideWaitsForTheEndOfAPressAndTakesNoneFromWhatItWouldCover) {
    Save().SetLevel(2);
    Restart();
    const std::pair<Vec2, DialogType> cases[] = {
        {AreaOnScreen(Find("bottomTabImages[2]")).Centre(), DialogType::DialogRole},
        {{}, DialogType::DialogNoviceGuide},
    };

    for (auto [place, opened] : cases) {
        SCOPED_TRACE(NameOf(opened));
        DialogManager::Instance()->CloseAll();
        ASSERT_TRUE(PlayUntil(ORVGame::IsPlaying));
        PlayFor(3);
        MainController::Instance()->session.StageFailCount = 1;
        Touches::Get().Press(0, place);
        ORVGame::Instance()->OnFailStage(eStageType::Wave, FailReason::PlayerDead);
        PlayFor(3);
        EXPECT_FALSE(DialogManager::IsAnyOpened());

        Touches::Get().Release(0, place);
        PlayFor(.1);
        EXPECT_TRUE(DialogManager::IsOpened(opened));
    }
}

TEST_F(Missions, TheNoviceGuideLeavesABossFightAloneAndComesAfterTheNextFall) {
    Save().SetLevel(2);
    Restart();
    Save().SetStage(25);
    MainController::Instance()->session.StageFailCount = 1;
    Touches::Get().Press(0, {});
    ORVGame::Instance()->OnFailStage(eStageType::Wave, FailReason::PlayerDead);
    ASSERT_TRUE(PlayUntil([] { return DungeonWave::Instance()->IsBossFighting(); }));
    Touches::Get().Release(0, {});
    PlayFor(.1);
    EXPECT_FALSE(DialogManager::IsAnyOpened());

    ORVGame::Instance()->OnFailStage(eStageType::Wave, FailReason::PlayerDead);
    PlayFor(.1);
    EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogNoviceGuide));
}

TEST_F(Missions, TheNoviceGuideSaysWhatIsLockedLeadsToWhatIsOpenAndGoesByItself) {
    Save().Option().reinforceOpened = true;
    Open(DialogType::DialogNoviceGuide);
    Click("DialogNoviceGuide/guideButtons[3]");
    PlayFor(.3);
    EXPECT_EQ(Toast(), ToLocalizedString("alert_unlock_stage", 12));

    Save().GetPlayerData()._nowBestStageObscured = 100;
    Save().GetPlayerData().SetReturnTime(60);
    Click("DialogNoviceGuide/guideButtons[0]");
    PlayFor(.3);
    EXPECT_EQ(Toast(), ToLocalizedString("not_return"));

    Click("DialogNoviceGuide/guideButtons[1]");
    EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogReinforce));
    DialogManager::Instance()->CloseAll();

    Open(DialogType::DialogNoviceGuide);
    PlayFor(9);
    EXPECT_EQ(TextAt("countDownText"), ToLocalizedString("dialog_close_timer", 1));
    PlayFor(1);
    EXPECT_FALSE(DialogManager::IsOpened(DialogType::DialogNoviceGuide));
}

TEST_F(Missions, TheHandLeadsToAPieceAndPutsItOn) {
    auto stillBattle = GameClock::Get().scale.Ask(TimePriority::Pause, 0);
    Save().SetLevel(20);
    const MissionSpecData wearArmour{.object_key = "mission_equip_equipment", .object_param_1 = "16"};
    const MissionKind& kind = *FindMissionKind(wearArmour.object_key);

    auto isWorn = kind.goal(wearArmour).value;
    EXPECT_EQ(isWorn(), 1) << "who has sold it would never get on";
    Save().GetEquipmentInventory().Add(std::make_shared<EquipmentItem>(/*id=*/16, /*grade=*/2, /*star=*/0));
    EXPECT_EQ(isWorn(), 0);
    Navigator::Instance()->StartNavigate(kind.route(wearArmour));
    EXPECT_EQ(FollowHand(), 4) << "his armour's page opens on the tab that it needs";
    EXPECT_EQ(isWorn(), 1);
}

TEST_F(Missions, TheHandLeadsAWeaponToTheSlotThatTakesIt) {
    auto stillBattle = GameClock::Get().scale.Ask(TimePriority::Pause, 0);
    constexpr int wearTheSword = 14;
    EquipmentInventory& bag = Save().GetEquipmentInventory();
    bag.Add(std::make_shared<EquipmentItem>(/*id=*/4, /*grade=*/1, /*star=*/0));
    bag.TryEquipItem(Save().Weapon1(), EquipmentInventory::SecondHand);
    bag.TryEquipItem(bag.itemList.back(), EquipmentInventory::FirstHand);
    Save().SetLevel(20);
    ReachStep(wearTheSword);

    Click(card);
    PlayFor(.6);
    Click(Navigator::Instance()->Current->GetNode());
    TutorialController::StartDialogue(Dialogue::Map);  // it waits until the menus are closed
    FollowHand();
    EXPECT_TRUE(Current().IsCompleted) << Toast();
}

TEST_F(Missions, ASwordThatTheGuidePaysIsToBeWornUnlessItIsSold) {
    constexpr int wearTheSword = 14;
    ReachStep(wearTheSword);
    EXPECT_FALSE(Current().IsCompleted);

    SellEquipment({Save().GetEquipmentInventory().itemList.back()});
    EXPECT_TRUE(Current().IsCompleted);
}

TEST_F(Missions, WhoLeavesTheBowThatTheGuidePaysInHisBagIsLedToWearIt) {
    constexpr int afterTheBow = 20, bow = 5;
    Save().SetLevel(5);
    Save().RemoveDialogueHistory(Dialogue::PaidBow);
    ReachStep(afterTheBow);
    EXPECT_TRUE(TutorialController::IsHoldingOn());
    ASSERT_TRUE(PlayUntil(UIElementTutorial::IsTalking, 30));
    FollowDialogue();
    ASSERT_TRUE(Save().Weapon2());
    EXPECT_EQ(Save().Weapon2()->id, bow);
}

TEST_F(Missions, TheHandIsNotSeenOnADialogThatHidesItsKey) {
    auto isSeen = [] {
        PlayFor(.5);
        return IsShown("Navigator/image");
    };

    Navigator::Instance()->StartNavigate({"main_swap"});
    EXPECT_TRUE(isSeen());
    Open(DialogType::DialogSettings);
    EXPECT_FALSE(isSeen());
    DialogManager::Instance()->CloseAll();
    EXPECT_TRUE(isSeen());
}

TEST_F(Missions, TheHandHidesNoTab) {
    auto stillBattle = GameClock::Get().scale.Ask(TimePriority::Pause, 0);
    Save().SetLevel(20);
    Save().SetCurrency(CurrencyType::REINFORCE_STONE, 1000);
    Save().GetGamePlayData().returningCount = 1;
    auto hides = [](std::string_view key) {
        PlayFor(.6);
        return AreaOnScreen(Find("Navigator/image/_picture")).Meets(AreaOnScreen(Find(key)));
    };

    Navigator::Instance()->StartNavigate({"joystick_1"});
    EXPECT_FALSE(hides("BarBottom/_bar"));
    Navigator::Instance()->StartNavigate({"tab_role", "role_relic", "relics_draw"});
    for (int taps = 0; taps < 2; ++taps, PlayFor(.6)) Click(Navigator::Instance()->Current->GetNode());
    EXPECT_FALSE(hides("CloseButton"));
}

TEST_F(Missions, WhoClicksTheHandItselfPressesNoOtherKeyAndKeepsIt) {
    auto stillBattle = GameClock::Get().scale.Ask(TimePriority::Pause, 0);
    BecomeVeteran();  // whose screen and bag are full
    Start();

    Navigator::Instance()->StartNavigate({"tab_reinforce", "reinforce_hp"});
    PlayFor(.6);
    const Node& hand = Find("Navigator/image/_picture");
    for (int clicks = 0; clicks < 3; ++clicks) ClickAt(PlaceOnScreen(hand, {0, -.45f * hand.Area().h}));  // its wrist
    EXPECT_EQ(FollowHand(), 2);
    DialogManager::Instance()->CloseAll();

    Navigator::Instance()->StartNavigate({"tab_role", "role_ability", "ability_find_1", "ability_level_up"});
    EXPECT_EQ(FollowHand(/*clicksOnEach=*/2), 4);
    DialogManager::Instance()->CloseAll();

    const GuideRoute routes[] = {{"joystick_4"}, {"main_swap"}, {"tab_role", "eq_slot_1", "eq_find_3"}, {"main_rush"}};
    for (const GuideRoute& route : routes) {
        Navigator::Instance()->StartNavigate(route);
        EXPECT_EQ(FollowHand(), route.size()) << route.front();
        DialogManager::Instance()->CloseAll();
    }
}

TEST_F(Missions, TheHandWaitsUntilItsKeyIsOfUse) {
    auto stillBattle = GameClock::Get().scale.Ask(TimePriority::Pause, 0);
    Save().SetCurrency(CurrencyType::GOLD, 0);
    Open(DialogType::DialogReinforce);
    Navigator::Instance()->StartNavigate({"reinforce_hp"});
    EXPECT_EQ(FollowHand(), 0);
    Click(Navigator::Instance()->Current->GetNode());
    PlayFor(.1);
    EXPECT_TRUE(Navigator::Instance()->Current) << "a press that does nothing does not end the way";

    Save().SetCurrency(CurrencyType::GOLD, 100'000);
    EXPECT_EQ(FollowHand(), 1);
}

TEST_F(Missions, TheHandComesBackAfterARewardThatCameByItself) {
    Navigator::Instance()->StartNavigate({"tab_role"});
    PlayFor(.6);
    ASSERT_TRUE(IsShown("Navigator/image"));
    GameUIController::ShowReward(eRewardDialogType::Dungeon, "Drawn", "", {});
    PlayFor(2);
    EXPECT_FALSE(IsShown("Navigator/image"));
    Click(Find("_collect"));
    PlayFor(2);
    EXPECT_TRUE(IsShown("Navigator/image"));
}

TEST_F(Missions, TheHandStaysAwayOnceTheWindowOverItHasLedElsewhere) {
    Navigator::Instance()->StartNavigate({"tab_role"});
    PlayFor(.6);
    Open(DialogType::DialogNoviceGuide);
    Tap("DialogNoviceGuide/guideButtons[1]");
    ASSERT_TRUE(DialogManager::IsOpened(DialogType::DialogReinforce));
    DialogManager::Instance()->CloseAll();
    PlayFor(.6);
    EXPECT_FALSE(IsShown("Navigator/image"));
}

TEST_F(Missions, TheHandStaysAwayOnceItsDialogIsClosedAndAnotherKeyIsPressed) {
    Save().SetGold(100'000);
    Navigator::Instance()->StartNavigate({"tab_reinforce", "reinforce_hp"});
    PlayFor(.6);
    Click(Navigator::Instance()->Current->GetNode());
    PlayFor(.6);
    ASSERT_TRUE(IsShown("Navigator/image"));
    Press(Key::Escape);
    PlayFor(.6);
    Click("_autoButton");
    PlayFor(.1);
    Open(DialogType::DialogReinforce);
    EXPECT_FALSE(IsShown("Navigator/image"));
}

TEST_F(Missions, TheHandGoesWhenTheMissionIsDone) {
    constexpr int swapStep = 20;
    Save().GetEquipmentInventory().TryEquipItem(std::make_shared<EquipmentItem>(/*id=*/4, /*grade=*/1, /*star=*/0),
                                                EquipmentInventory::SecondHand);
    ReachStep(swapStep);
    Click(card);
    ASSERT_TRUE(PlayUntil([] { return IsShown("Navigator/image"); }, 3));

    while (!Current().IsCompleted) {
        Save().AddWeaponSwapCount();
        ORVGame::Hero()->OnWeaponChanged.Raise();
    }
    PlayFor(.1);
    EXPECT_FALSE(IsShown("Navigator/image"));
}

TEST_F(Missions, TheHandRestsOnAnAbilityUntilThatCanBeUsed) {
    auto guide = Navigator::Instance();
    auto taps = [] { return IsShown("Navigator/_taps"); };

    guide->StartNavigate({"joystick_1"});
    EXPECT_TRUE(PlayUntil(taps, 1));
    ORVGame::Instance()->EnterStage(eStageType::Wave);
    PlayFor(.1);
    EXPECT_TRUE(IsShown("Navigator/image"));
    EXPECT_FALSE(taps());
    PlayFor(2.5);
    Click(guide->Current->GetNode());
    EXPECT_TRUE(guide->Current) << "a press that does nothing does not end the way";

    ASSERT_TRUE(PlayUntil(ORVGame::IsPlaying, 12));
    EXPECT_TRUE(PlayUntil(taps, 1));
    ORVGame::Hero()->_updateLock = true;  // a press during a cast is heard
    PlayFor(.1);
    Click(guide->Current->GetNode());
    PlayFor(.1);
    EXPECT_FALSE(guide->Current);
}

TEST_F(Missions, TheHandLeadsToTheRightWeaponBeforeItsAbility) {
    const MissionSpecData& useWindmill = *SpecDataController::Instance()->GetMissionSpecData(7);
    auto route = FindMissionKind(useWindmill.object_key)->route;
    EXPECT_EQ(route(useWindmill), GuideRoute{"joystick_2"});

    ORVGame::Hero()->RefreshWeaponType(eWeaponClass::Bow);
    EXPECT_EQ(route(useWindmill), (GuideRoute{"main_swap", "joystick_2"}));

    Save().GetEquipmentInventory().TryEquipItem(std::make_shared<EquipmentItem>(/*id=*/4, /*grade=*/1, /*star=*/0));
    EXPECT_EQ(route(useWindmill), (GuideRoute{"tab_role", "eq_slot_1", "eq_detail_tab_1"}));
}
}
}
