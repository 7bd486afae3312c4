#include "missions/tutorial_controller.h"
#include "data/save/game_play_data.h"
#include "data/save/growth/reinforce_data_set.h"
#include "data/save/growth/title_data_set.h"
#include "data/save/player_data.h"
#include "data/tables/spec_data_controller.h"

#include "battle/orv_entity.h"
#include "battle/orv_pool.h"
#include "battle/technique.h"
#include "cards/screens/freak_card_summon_ui.h"
#include "core/event_manager.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "data/tables/dialogues.h"
#include "dungeons/dungeon_entry.h"
#include "effects/orv_sound.h"
#include "field/follower_controller.h"
#include "missions/screens/image_story.h"
#include "missions/screens/ui_element_tutorial.h"
#include "missions/screens/ui_mission.h"
#include "missions/task_system.h"
#include "missions/trigger.h"
#include "shop/equipment_draws.h"
#include "shop/iap_controller.h"
#include "shop/screens/dialog_shop.h"
#include "stage/dungeon_wave.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"
#include "stage/screens/hud_keys.h"
#include "stage/stage_music.h"
#include "stats/clover_stat_system.h"
#include "support/played_game.h"
#include "support/pupil.h"
#include "support/veteran.h"
#include "ui/game_ui_controller.h"
#include "ui/navigator.h"
#include "ui/screens/safe_mode_controller.h"

namespace Orvane {
namespace {
class Tutorial : public PlayedGame {
protected:
    static bool IsPaused() { return GameClock::Get().scale.IsPaused(); }

    static bool IsTalking() { return UIElementTutorial::IsTalking(); }

    static void FightAnewWithBestStage(uint64_t stage) {
        Save().SetStage(1);
        Save().GetPlayerData()._bestStageObscured = stage;
        Save().GetPlayerData()._nowBestStageObscured = 1;
    }

    // He has lost stages, and nobody has told him why.
    static void LoseStages(int defeats = 1, uint64_t gold = 0) {
        Save().SetGold(gold);
        for (int step : {Dialogue::Defeat, Dialogue::DefeatWithGold}) Save().RemoveDialogueHistory(step);
        PlayerData& data = Save().GetPlayerData();
        data._nowBestStageObscured = data._bestStageObscured = data._stageObscured + 5;
        OrvaneGameEventManager::SendEvent(TriggerEvent::DungeonFail, defeats);
    }

    static void AwaitStep(int step) {
        bool hasCome = PlayUntil([step] { return IsTalking() && TutorialController::LastStep() == step; }, 30);
        if (!hasCome) throw std::runtime_error(fmt::format("dialogue {} does not come", step));
    }

    void DrawPiecesToMerge() {
        past->dialogues = {Dialogue::Merge};
        StartFight();
        Save().GetPlayerData().obscuredlevel = 4;  // opens the hero's screen
        GameUIController::ShowReward(eRewardDialogType::Dungeon, "Drawn", "", {});
        for (int piece = 0; piece < 4; ++piece)
            Save().GetEquipmentInventory().Add(std::make_shared<EquipmentItem>(/*id=*/13, /*grade=*/1, /*star=*/0));
    }

    // Some lessons are long in coming. He is there all the while, and closes what the battle brings.
    static void AwaitPatiently(int step) {
        auto isTalking = [] {
            StirMouse();
            if (!IsTalking()) DialogManager::Instance()->CloseAll();
            return IsTalking();
        };
        EXPECT_TRUE(PlayUntil(isTalking, 90));
        AwaitStep(step);
    }

    static void StirMouse() { Touches::Get().pointer.x = 1 - Touches::Get().pointer.x; }

    // To the end of this step alone. Gives the keys of the targets that were lit and could be pressed.
    static std::set<std::string> Follow(int step) {
        AwaitPatiently(step);
        std::set<std::string> pressed;
        auto heard = Touches::Get().onPress.Subscribe([&](Vec2, Node* hit, bool) {
            auto* target = ImageTutorial::Current();
            if (!target || !hit || !hit->IsIn(target->GetNode())) return;

            pressed.insert(target->tutorialEventKey);
            for (Node* words : FindAll("dialogueMain"))
                EXPECT_FALSE(AreaOnScreen(*words).Meets(AreaOnScreen(target->GetNode()))) << target->tutorialEventKey;
            for (Node* hand : FindAll("handOnFocus/Image")) {  // some players click its finger
                constexpr Vec2 fingertip{-.11f, .35f};         // in sizes of the picture
                const Node* key = Touches::Get().KeyAt(PlaceOnScreen(*hand, fingertip * hand->Area().Size()));
                EXPECT_TRUE(key && key->IsIn(target->GetNode())) << target->tutorialEventKey;
            }
        });
        bool isOver = false;
        auto end =
            OrvaneGameEventManager::Instance()->RegisterEventHandler(TriggerEvent::DialogueEnd, [&] { isOver = true; });
        int answers = 0;
        while (!isOver) {
            if (++answers == 60) throw std::runtime_error(fmt::format("dialogue {} does not end", step));
            AnswerLine();
        }
        return pressed;
    }

    static Entity& Boss() { return *ORVEntity::Instance()->_enemyTeamList.at(0); }

    static void BeatBoss() {
        Boss()._hp = 0;
        Boss().Death(/*force=*/false);
    }

    // A bow stays in the bag.
    static void TakeSwordAlone() {
        EquipmentInventory& bag = Save().GetEquipmentInventory();
        for (int series : {4, 3}) bag.Add(std::make_shared<EquipmentItem>(series, /*grade=*/1, /*star=*/0));
        bag.TryEquipItem(bag.itemList.back());
        bag.TryUnEquipItem(EquipmentItem::eEquipType::Weapon, EquipmentInventory::SecondHand);
    }

    static void AwaitExercise() {
        Follow(Dialogue::Exercise);
        PlayFor(1.2);
        ASSERT_TRUE(TutorialController::Instance()->AwaitsAbility());
    }
};

TEST_F(Tutorial, TheOpeningLeadsANewPlayerIntoTheFirstStageOnce) {
    past.reset();
    StartGame();
    EXPECT_TRUE(IsShown("introText"));
    Follow(Dialogue::Greeting);

    // Closed in the middle, it begins anew.
    StartGame();
    for (int step : {Dialogue::Greeting, Dialogue::Fall, Dialogue::Introduction}) Follow(step);
    AwaitExercise();
    EXPECT_FALSE(IsShown("BarBottom/_autoButton"));

    DoTheDash(/*degrees=*/40);
    EXPECT_EQ(ORVGame::Hero()->GetPosition(), TutorialController::HerosMark);
    DoTheDash(TutorialController::DashDegrees);
    Follow(Dialogue::Farewell);
    ASSERT_TRUE(PlayUntil(ORVGame::IsPlaying, 10));
    PlayFor(1);

    EXPECT_FALSE(TutorialController::IsTutorialMode());
    EXPECT_EQ(ORVEntity::Instance()->_myTeamList.size(), 1u);
    EXPECT_FALSE(Save().Option().reinforceOpened);
    for (const char* key : {"_swapButton", "_autoButton", "UIMission/_card"}) EXPECT_EQ(WhyUnreachable(Find(key)), "");

    StartGame();
    EXPECT_FALSE(TutorialController::IsTutorialMode());
}

TEST_F(Tutorial, TheMusicOfTheStoryLastsUntilThatOfTheFirstLand) {
    past.reset();
    StartGame();
    int silences = 0;
    for (int looks = 0; looks < 40; ++looks) {
        PlayFor(.25);
        auto heard = std::ranges::count_if(ORVSound::ins->bgmList, [](auto& track) { return track.Volume() > 0; });
        EXPECT_LE(heard, 1);
        silences += heard == 0;
    }
    EXPECT_LE(silences, 1);
    EXPECT_EQ(ORVSound::ins->bgmList[MusicTrack::Land].Volume(), 1);
}

TEST_F(Tutorial, WhoSkipsGetsThroughTheExerciseWithEveryAimThatItTakes) {
    past.reset();
    for (float degrees : {-4.5f, -15.5f, 15.5f}) {
        SCOPED_TRACE(degrees);
        StartGame();
        AwaitStep(Dialogue::Greeting);
        Click("buttonSkipFirstTutorial");
        AwaitExercise();
        EXPECT_FALSE(Save().CheckDialogueHistory(Dialogue::Introduction));

        DoTheDash(degrees);
        PlayFor(3);
        bool aimsAboveThem = degrees > 0;
        if (aimsAboveThem && TutorialController::Instance()->AwaitsAbility())
            DoTheDash(TutorialController::DashDegrees);
        AwaitStep(Dialogue::Farewell);
    }
}

TEST_F(Tutorial, EveryTargetOfTheTableIsFoundOnItsScreenAndCanBePressed) {
    StartFight();

    std::map<int, std::set<std::string>> targets;
    for (const auto& line : SpecDataController::Instance()->GetDialogueSpecDatas())
        if (!line.focus_element_id.empty() && line.focus_element_id != "dim")
            targets[line.group].insert(line.focus_element_id);

    // Only a beginner has the mission card, and only a veteran all the rest.
    GameUIController::GetUIMission()->Fold();
    LoseStages();
    EXPECT_EQ(Follow(Dialogue::Defeat), targets.extract(Dialogue::Defeat).mapped());
    LoseStages(/*defeats=*/1, /*gold=*/100'000);
    EXPECT_EQ(Follow(Dialogue::DefeatWithGold), targets.extract(Dialogue::DefeatWithGold).mapped());

    for (const auto& [step, keys] : targets) {
        if (step == Dialogue::AutoBattle) BecomeVeteran();
        // Who has just trained hears nothing about gold.
        if (step == Dialogue::AutoBattle || step == Dialogue::GoldToTrain || step == Dialogue::MoreGold) StartGame();
        ASSERT_TRUE(PlayUntil(ORVGame::IsPlaying));
        DialogManager::Instance()->CloseAll();
        if (step == Dialogue::FirstDraw) Save().RemoveDialogueHistory(step);
        if (step == Dialogue::FirstMate) {
            Save().GetMateDataSet().mateBoxList.clear();
            Save().AddMateBox(MateBoxItem::TutorialId, "test");
        }
        if (step == Dialogue::Merge) {
            Save().RemoveDialogueHistory(step);
            std::shared_ptr<EquipmentItem> helmet;
            for (int piece = 0; piece < 4; ++piece) {
                helmet = std::make_shared<EquipmentItem>(/*id=*/13, /*grade=*/1, /*star=*/0);
                Save().GetEquipmentInventory().Add(helmet);
            }
            OrvaneGameEventManager::SendEvent(TriggerEvent::GatherSameGradeEquipment, helmet);
        }
        if (step == Dialogue::FirstBow) TakeSwordAlone();
        if (step == Dialogue::Rebirth) FightAnewWithBestStage(50);
        if (step > Dialogue::Rebirth) FightAnewWithBestStage(1000);  // the last with reminders
        Save().GetGamePlayData().returningCount = step == Dialogue::SleepOnIt ? 0 : 1;
        if (step == Dialogue::PointsToSpend || step == Dialogue::MorePoints)
            Save().GetEliteDataSet()._marsteryData.front()->lv = 5;  // the page opens with it, and it is full
        if (step == Dialogue::MoreDraws) DialogShop::Instance()->SetPage(DialogShop::Page::Goods);
        if (step == Dialogue::MoreGear || step == Dialogue::PaidBow)
            Save().GetEquipmentInventory().TryUnEquipItem(EquipmentItem::eEquipType::Helmet);
        if (step == Dialogue::AbilityDamage) Save().GetReinforceDataSet().ability_damage.obscuredLevel = 0;
        TutorialController::StartDialogue(step);
        EXPECT_EQ(Follow(step), keys) << "dialogue " << step;
    }
}

TEST_F(Tutorial, RemindsOfIdleGoldWhoDoesNotTrainByHimselfAndHasNotComeFarOrCouldDoubleHisTraining) {
    constexpr struct {
        uint64_t bestStage, attack;
        bool isReminded;
    } cases[] = {{.bestStage = 1000, .attack = 3000, .isReminded = true},
                 {.bestStage = 1001, .attack = 3000, .isReminded = false},
                 {.bestStage = 1001, .attack = 0, .isReminded = true}};

    StartGame();
    BecomeVeteran();
    StartFight();
    ReinforceData& training = Save().GetReinforceDataSet().attack_damage;
    training.rebirthLevel = 0;
    Save().SetGold(50'000'000);
    for (auto [bestStage, attack, isReminded] : cases) {
        FightAnewWithBestStage(bestStage);
        training.obscuredLevel = attack;
        TutorialController::StartDialogue(Dialogue::GoldToTrain);
        EXPECT_EQ(PlayUntil(IsTalking, 15), isReminded) << bestStage << ", " << attack;
        TutorialController::Instance()->CloseFocus();
    }

    TutorialController::StartDialogue(Dialogue::GoldToTrain);
    MainController::Instance()->GetTaskSystem().OnReinforceValueAdded.Raise(1);
    EXPECT_FALSE(PlayUntil(IsTalking, 15));
    TutorialController::StartDialogue(Dialogue::GoldToTrain);
    EXPECT_FALSE(TutorialController::IsHoldingOn());
}

TEST_F(Tutorial, AReminderComesAgainEveryThirdDefeatWhileItIsTrueButNeitherSoonNorAtAStart) {
    StartFight();
    Save().Option().shopOpened = true;
    Save().SetGold(1'000'000);
    Save().AddGem(10'000);
    Save().GetGamePlayData().wavefailCount = 35;
    ORVGame::Instance()->OnFailStage(eStageType::Wave, FailReason::PlayerDead);
    AwaitStep(Dialogue::GoldToTrain);
    TutorialController::Instance()->CloseFocus();
    DialogManager::Instance()->CloseAll();
    TutorialController::RemindAgain(39);
    EXPECT_FALSE(TutorialController::IsHoldingOn());

    Save().Save();
    StartFight();
    TutorialController::RemindAgain(41);
    EXPECT_FALSE(TutorialController::IsHoldingOn());

    Save().SetGold(0);
    TutorialController::RemindAgain(42);
    AwaitStep(Dialogue::MoreDraws);
    TutorialController::Instance()->CloseFocus();

    Save().SetGold(1'000'000);
    for (int seconds = 0; seconds < 300; seconds += 30, StirMouse()) PlayFor(30);
    TutorialController::RemindAgain(51);
    AwaitPatiently(Dialogue::GoldToTrain);
}

TEST_F(Tutorial, WhoHasRaisedACloverAndAPieceIsNotToldHow) {
    past->dialogues = {Dialogue::Clovers, Dialogue::EquipmentStones};
    StartFight();
    for (int level : {2, 1}) {
        Save().GetPlayerData().clover.cloverLevelList.back() = level;
        Save().Weapon1()->SetLevel(level);
        for (int step : {Dialogue::Clovers, Dialogue::EquipmentStones}) TutorialController::StartDialogue(step);
        EXPECT_EQ(Save().stepsToCome, level > 1 ? "" : "54 32 ");
    }
}

TEST_F(Tutorial, ADungeonThatOpensIsToldOfAtOnceUnlessHeHasBeenThere) {
    const struct {
        int step;
        TriggerEvent event;
        std::string_view option;
    } cases[] = {
        {Dialogue::EquipmentDungeon, TriggerEvent::RoleLevelUp, "EQUIPMENT_DUNGEON_UNLOCK_LEVEL"},
        {Dialogue::GemDungeon, TriggerEvent::RoleLevelUp, "JEWEL_DUNGEON_UNLOCK_LEVEL"},
        {Dialogue::Masters, TriggerEvent::FirstEnterStage, "UNLOCK_DUNGEON_MASTER_STAGE"},
    };

    for (const auto& one : cases) past->dialogues.insert(one.step);
    StartFight();
    for (const auto& [step, event, option] : cases) {
        OrvaneGameEventManager::SendEvent(event, SpecDataController::GetOptionValue(option));
        Follow(step);
    }

    Save().RemoveDialogueHistory(Dialogue::GemDungeon);
    DungeonEntry::Token(SideDungeon::Jewel).Use();
    TutorialController::StartDialogue(Dialogue::GemDungeon);
    EXPECT_FALSE(TutorialController::IsHoldingOn());
}

TEST_F(Tutorial, SpeaksOfAbilityDamageOnceAttackHasBecomeFarDearerAndThereIsGoldForIt) {
    struct Case {
        uint64_t attack, abilityDamage, gold;
        bool isDue;
    };

    constexpr Case cases[] = {
        {.attack = 150, .abilityDamage = 0, .gold = 1'000'000, .isDue = false},
        {.attack = 500, .abilityDamage = 50, .gold = 1'000'000, .isDue = false},
        {.attack = 500, .abilityDamage = 0, .gold = 5000, .isDue = false},
        {.attack = 500, .abilityDamage = 0, .gold = 1'000'000, .isDue = true},
    };
    past->dialogues = {Dialogue::AbilityDamage};
    StartFight();
    for (int place = 0; const Case& given : cases) {
        SCOPED_TRACE(++place);
        Save().GetReinforceDataSet().attack_damage.obscuredLevel = given.attack;
        Save().GetReinforceDataSet().ability_damage.obscuredLevel = given.abilityDamage;
        Save().SetGold(given.gold);
        OrvaneGameEventManager::SendEvent(TriggerEvent::RoleLevelUp, 36);
        EXPECT_EQ(TutorialController::IsHoldingOn(), given.isDue);
    }
}

TEST_F(Tutorial, ALessonComesAfterTenSecondsOfBattleSinceATalkAWindowOrANap) {
    constexpr int anyTalk = 40;
    void (*const interruptions[])() = {
        [] { TutorialController::Instance()->CloseFocus(); },
        [] {
            Open(DialogType::DialogSettings);
            PlayFor(.5);
            Press(Key::Escape);
        },
        [] {
            SafeModeController::Instance()->OnSafeModeControllerTouch(true);
            PlayFor(1);
            SafeModeController::Instance()->OnSafeModeControllerTouch(false);
        },
    };
    StartFight();
    TutorialController::StartDialogue(anyTalk);
    AwaitStep(anyTalk);
    PlayFor(1);
    for (size_t place = 0; auto interrupt : interruptions) {
        SCOPED_TRACE(++place);
        interrupt();
        TutorialController::StartDialogue(anyTalk);
        EXPECT_FALSE(PlayUntil(IsTalking, 9.5));
        EXPECT_TRUE(PlayUntil(IsTalking, 5));
        TutorialController::Instance()->CloseFocus();
        PlayFor(10);
    }
}

TEST_F(Tutorial, WhatHasJustHappenedIsSpokenOfAtOnceInItsOrderAndBeforeAllLessons) {
    past->dialogues = {Dialogue::FirstTitle, Dialogue::Leap, Dialogue::SeventhCrown, Dialogue::SleepOnIt};
    StartFight();
    Save().GetGamePlayData().returningCount = 0;
    for (int step : past->dialogues) TutorialController::StartDialogue(step);
    for (int step : {Dialogue::SleepOnIt, Dialogue::Leap, Dialogue::SeventhCrown}) {
        EXPECT_TRUE(PlayUntil(IsTalking, 1));
        EXPECT_EQ(TutorialController::LastStep(), step);
        TutorialController::Instance()->CloseFocus();
    }
    EXPECT_FALSE(PlayUntil(IsTalking, 5));
}

TEST_F(Tutorial, TheLessonAboutMergingComesRightBehindItsRewardAndAfterAStartBehindNews) {
    DrawPiecesToMerge();
    ASSERT_TRUE(PlayUntil(TutorialController::IsHoldingOn, 3));
    LoseStages();
    PlayFor(1);
    Press(Key::Escape);
    ASSERT_TRUE(PlayUntil(IsTalking, 1));
    EXPECT_EQ(TutorialController::LastStep(), Dialogue::Merge);

    Save().Save();
    StartFight();
    for (int step : {Dialogue::Defeat, Dialogue::Merge}) Follow(step);
}

TEST_F(Tutorial, ALessonComesAgainAfterEachStartUntilItHasBeenHeardToItsEnd) {
    DrawPiecesToMerge();
    ASSERT_TRUE(PlayUntil(TutorialController::IsHoldingOn, 3));
    for (int step : {Dialogue::FirstTitle, Dialogue::Clovers}) Save().RemoveDialogueHistory(step);
    TutorialController::StartDialogue(Dialogue::FirstTitle);
    Save().GetPlayerData()._bestStageObscured = 56;  // the clovers' key asks for its lesson as the game is set up
    for (int start = 0; start < 2; ++start) {
        Save().Save();
        PlayFor(.1);
        StartFight();
        AwaitStep(Dialogue::Merge);
        EXPECT_EQ(Save().stepsToCome, "14 54 55 ");
    }
    for (int step : {Dialogue::Merge, Dialogue::Clovers, Dialogue::FirstTitle}) Follow(step);
    Save().Save();
    StartFight();
    EXPECT_FALSE(TutorialController::IsHoldingOn());
}

TEST_F(Tutorial, TheLessonAboutRelicsOutlastsAKillBeforeItsRebirthIsPaidAndAsksForOneDraw) {
    past->dialogues = {Dialogue::Relics};
    StartFight();
    Save().GetPlayerData().obscuredlevel = 4;
    Save().GetGamePlayData().returningCount = 1;
    Save().SetReinforceStone(1000);
    Save().Save();
    StartFight();
    AwaitStep(Dialogue::Relics);
    while (!DialogManager::IsOpened(DialogType::DialogReward)) AnswerLine();
    Save().Save();
    StartFight();
    EXPECT_FALSE(TutorialController::IsHoldingOn());
}

TEST_F(Tutorial, TheLessonsAboutTheFirstStonesAndTheFirstTitleOutlastAKillBeforeTheyBegin) {
    past->dialogues = {Dialogue::EquipmentStones, Dialogue::FirstTitle};
    StartFight();
    Save().GetGamePlayData().scrollDungeonClearCount = 1;
    Save().GetTitleDataSet().AddTitle(1);
    Save().Save();
    StartFight();
    for (int step : {Dialogue::EquipmentStones, Dialogue::FirstTitle}) Follow(step);
}

TEST_F(Tutorial, AClickCountsForALessonWheneverItCountsForItsKey) {
    StartFight();
    TutorialController::StartDialogue(Dialogue::Map);
    ASSERT_TRUE(PlayUntil(ImageTutorial::Current, 20));
    PlayFor(1);
    Rect key = AreaOnScreen(ImageTutorial::Current()->Key());
    Vec2 middle = key.Centre(), edge{key.x + 4, middle.y};
    auto press = [](std::vector<Vec2> way) {
        Touches::Get().Press(0, way.front());
        for (Vec2 at : way) {
            Touches::Get().Move(0, at);
            PlayFor(.05);
        }
        Touches::Get().Release(0, way.back());
        PlayFor(.5);
    };
    press({middle, middle - Vec2{0, key.h}, middle});
    EXPECT_TRUE(IsTalking());
    press({edge, edge - Vec2{10, 0}});
    EXPECT_FALSE(IsTalking());
    EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogWorldMap));
}

TEST_F(Tutorial, ANightOfDefeatsLeavesOneReminder) {
    constexpr double untilAway = 61;
    StartGame();
    BecomeVeteran();
    StartFight();
    FightAnewWithBestStage(300);
    for (int step = Dialogue::PointsToSpend; step <= Dialogue::MoreGold; ++step) Save().RemoveDialogueHistory(step);
    PlayFor(untilAway);
    for (int defeats = 1; defeats <= 50; ++defeats)
        OrvaneGameEventManager::SendEvent(TriggerEvent::DungeonFail, defeats);

    SafeModeController::Instance()->OnSafeModeControllerTouch(false);
    Touches::Get().pointer = {1, 1};
    AwaitStep(Dialogue::DrawToPay);  // he has nothing better to wear
    TutorialController::Instance()->CloseFocus();
    DialogManager::Instance()->CloseAll();
    EXPECT_FALSE(PlayUntil(IsTalking, 30));
}

TEST_F(Tutorial, ADefeatIsSpokenOfAsSoonAsTheBattleIsInViewOrAtTheNextOneIfItIsMadeUpFor) {
    StartFight();
    LoseStages();
    ASSERT_TRUE(PlayUntil(IsTalking, 1));
    Follow(Dialogue::Defeat);

    Open(DialogType::DialogSettings);
    LoseStages();
    PlayFor(1);
    EXPECT_FALSE(IsTalking());
    Press(Key::Escape);
    EXPECT_TRUE(PlayUntil(IsTalking, 1));
    Follow(Dialogue::Defeat);

    Open(DialogType::DialogSettings);
    LoseStages();
    Save().SetStage(Save().GetNowBestStage());
    Press(Key::Escape);
    EXPECT_FALSE(PlayUntil(IsTalking, 20));
    LoseStages(/*defeats=*/2);
    Follow(Dialogue::Defeat);
}

TEST_F(Tutorial, ATalkTakesThePlaceOfTheWordsAboutADefeat) {
    StartFight();
    ORVGame::Instance()->OnFailStage(eStageType::Wave, FailReason::TimeOut);
    LoseStages();
    ASSERT_TRUE(PlayUntil(IsTalking, 4));
    EXPECT_TRUE(IsShown("_defeat/_advice"));
    PlayFor(.5);
    EXPECT_FALSE(IsShown("_defeat/_advice"));
}

TEST_F(Tutorial, ALessonThatFindsNobodyLetsTheBattleGoOnAndBeginsAnewWhenHeIsBack) {
    constexpr int secret = 40;
    constexpr double untilAway = 61;
    past->dialogues = {secret};
    StartFight();
    PlayFor(untilAway - 10);
    TutorialController::StartDialogue(secret);
    AwaitStep(secret);
    PlayFor(20);
    EXPECT_TRUE(IsTalking()) << "he has only watched, and reads now";
    EXPECT_FALSE(IsShown("BarBottom/bottomTabImages[2]")) << "the curtains would cut through it";
    PlayFor(15);
    EXPECT_FALSE(IsPaused());
    EXPECT_TRUE(IsShown("BarBottom/bottomTabImages[2]"));
    EXPECT_TRUE(PlayUntil(GameUIController::IsSafeMode, untilAway));

    SafeModeController::Instance()->OnSafeModeControllerTouch(false);
    EXPECT_FALSE(PlayUntil(IsTalking, 5));
    Touches::Get().pointer = {1, 1};
    AwaitStep(secret);
    PlayFor(8);
    std::string firstLine = TextAt("dialogueMain");
    ClickAt({});
    PlayFor(8);
    EXPECT_NE(TextAt("dialogueMain"), firstLine);
    PlayFor(untilAway);
    EXPECT_FALSE(IsPaused()) << "he has left in the middle";
    Touches::Get().pointer = {};
    AwaitStep(secret);
    PlayFor(8);
    EXPECT_EQ(TextAt("dialogueMain"), firstLine);
}

TEST_F(Tutorial, TheBattleGoesOnWhenNobodyLooksAtWhatALessonHasBrought) {
    constexpr double untilAway = 61;
    StartGame();
    BecomeVeteran();
    Save().GetGamePlayData().accumulativeUsedCardPoint1 = 0;
    StartFight();
    TutorialController::StartDialogue(Dialogue::Cards);
    AwaitStep(Dialogue::Cards);
    auto isDrawn = [] { return FreakCardSummonUI::Instance() && FreakCardSummonUI::Instance()->IsAnimating(); };
    for (int answers = 0; answers < 20 && !isDrawn(); ++answers) AnswerLine();
    ASSERT_TRUE(isDrawn());
    EXPECT_TRUE(PlayUntil([] { return !IsPaused(); }, 2 * untilAway));
    EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogReward));

    SafeModeController::Instance()->OnSafeModeControllerTouch(false);
    Touches::Get().pointer = {1, 1};
    DialogManager::Instance()->CloseAll();
    TutorialController::StartDialogue(Dialogue::FirstTitle);
    AwaitStep(Dialogue::FirstTitle);
    EXPECT_TRUE(UIElementTutorial::Instance()->IsShown());
}

TEST_F(Tutorial, TheBattleGoesOnWhenNobodyReadsWhatARebirthIs) {
    constexpr double untilAway = 61;
    past->dialogues = {Dialogue::Rebirth};
    StartFight();
    TutorialController::StartDialogue(Dialogue::Rebirth);
    AwaitStep(Dialogue::Rebirth);
    ASSERT_TRUE(PlayUntil(ImageTutorial::Current, 10));
    Vec2 key = AreaOnScreen(ImageTutorial::Current()->Key()).Centre();
    Touches::Get().Press(0, key);
    Touches::Get().Release(0, key);  // within one frame, as a tap on a touchpad
    PlayFor(1);
    ASSERT_TRUE(DialogManager::IsOpened(DialogType::DialogRebirthTutorial));
    EXPECT_TRUE(IsPaused());
    PlayFor(untilAway);
    EXPECT_FALSE(IsPaused());
}

TEST_F(Tutorial, StepsComeInTheirOrderAndOneThatIsDroppedHoldsNothingUp) {
    past->dialogues = {Dialogue::FirstTitle, Dialogue::TimeAway, Dialogue::Costumes};
    StartFight();
    std::vector<int> lines;
    TutorialController::AddDialogueEvent({Dialogue::TimeAway, [&](int line) { lines.push_back(line); }});

    DialogManager::Instance()->Open(DialogType::DialogReinforce);
    for (int step : {Dialogue::FirstTitle, Dialogue::Costumes, Dialogue::TimeAway, Dialogue::TimeAway})
        TutorialController::StartDialogue(step);
    PlayFor(1);
    EXPECT_FALSE(IsTalking());
    Press(Key::Escape);  // once for the dialog in the way; then it does nothing
    AwaitStep(Dialogue::FirstTitle);
    Press(Key::Escape);
    EXPECT_TRUE(IsPaused());
    ClickAt({});  // at something that the talk has just covered
    EXPECT_LT(Find<Text>("dialogueMain").shownLetters, TextLayout::All);
    PlayFor(.8);
    ClickAt({});
    EXPECT_EQ(Find<Text>("dialogueMain").shownLetters, TextLayout::All);
    EXPECT_EQ(TutorialController::LastStep(), Dialogue::FirstTitle);
    PlayFor(.6);
    ClickAt({});
    Follow(Dialogue::TimeAway);

    EXPECT_EQ(lines, (std::vector{0, DialogueEvent::AfterLastLine}));
    EXPECT_FALSE(Save().CheckDialogueHistory(Dialogue::Costumes));
    EXPECT_FALSE(TutorialController::IsHoldingOn());
    EXPECT_FALSE(IsPaused());
}

TEST_F(Tutorial, WhoClicksAtTheBattleWhenATalkBeginsSkipsNothingUntilHeCanHaveSeenIt) {
    auto click = [](int times) {
        while (times-- > 0) {
            ClickAt({});
            PlayFor(.4);
        }
    };
    past->dialogues = {Dialogue::SecondKing};
    StartFight();
    TutorialController::StartDialogue(Dialogue::SecondKing);
    for (int clicks = 0; clicks < 30 && !IsTalking(); ++clicks) click(1);
    std::string firstLine = TextAt("dialogueMain");
    click(4);
    EXPECT_EQ(TextAt("dialogueMain"), firstLine);

    PlayFor(.9);
    click(1);
    EXPECT_NE(TextAt("dialogueMain"), firstLine);
}

TEST_F(Tutorial, ADoubleClickShowsALineWholeAndLeavesItThere) {
    past->dialogues = {Dialogue::SecondKing};
    StartFight();
    TutorialController::StartDialogue(Dialogue::SecondKing);
    AwaitStep(Dialogue::SecondKing);
    PlayFor(.6);
    auto& line = Find<Text>("dialogueMain");
    std::string text = line.Shown();
    ASSERT_LT(line.shownLetters, line.CountLetters());

    ClickAt({});
    PlayFor(.1);
    ClickAt({});
    PlayFor(.5);
    EXPECT_EQ(line.Shown(), text);
    EXPECT_EQ(line.shownLetters, TextLayout::All);

    ClickAt({});
    PlayFor(.1);
    EXPECT_NE(line.Shown(), text);
}

TEST_F(Tutorial, NeitherAStepWithoutLinesNorAHiddenTargetHoldsTheGame) {
    StartFight();
    AllowErrors("has no lines");
    TutorialController::StartDialogue(999);
    Find("buttonWorldmap").SetActive(false);
    TutorialController::StartDialogue(Dialogue::Map);
    ASSERT_TRUE(PlayUntil(ImageTutorial::Current, 10));

    ClickAt({});
    EXPECT_TRUE(IsTalking());
    PlayFor(2.5);
    EXPECT_FALSE(TutorialController::IsHoldingOn());
    EXPECT_FALSE(IsPaused());
}

TEST_F(Tutorial, AStepWaitsUntilTouchesReachItAndAWaveIsSeen) {
    StartFight();
    IAPController::Order("gem2", [] {});
    TutorialController::StartDialogue(Dialogue::SeasonPass);
    PlayFor(1);
    EXPECT_FALSE(IsTalking());
    Click("StoreSheet/_no");
    ASSERT_TRUE(PlayUntil(IsTalking, 15));
    TutorialController::Instance()->CloseFocus();

    Open(DialogType::DialogDungeon);
    TutorialController::StartDialogue(Dialogue::SeasonPass);
    ORVGame::Instance()->EnterStage(eStageType::Wave);
    DungeonEntry::StartDungeon(SideDungeon::Gold, 0, eDungeonEnterType::Normal);
    ASSERT_TRUE(PlayUntil([] { return ORVGame::StageType() == eStageType::Gold && ORVGame::IsPlaying(); }, 10));
    ASSERT_TRUE(PlayUntil([] { return DialogManager::IsOpened(DialogType::DialogReward); }, 90));
    PlayFor(2);
    EXPECT_FALSE(IsTalking());

    Press(Key::Escape);
    AwaitStep(Dialogue::SeasonPass);
    EXPECT_TRUE(ORVGame::IsPlaying());
}

TEST_F(Tutorial, ALessonThatADungeonHasOvertakenComesBehindIt) {
    past->dialogues = {Dialogue::SeasonPass};
    StartFight();
    auto game = ORVGame::Instance();
    Save().SetStage(45);
    game->EnterStage(eStageType::Wave);
    PlayFor(2);
    game->EnterStage(eStageType::Gold);
    ASSERT_TRUE(PlayUntil([] { return ORVGame::StageType() == eStageType::Gold && ORVGame::IsPlaying(); }, 20));
    Save().SetStage(41);  // where no boss keeps it waiting
    game->OnFailStage(eStageType::Gold, FailReason::Exit);
    AwaitStep(Dialogue::SeasonPass);
}

TEST_F(Tutorial, ALessonComesBeforeABossOrAfterHimAndOnlyNewsInHisFight) {
    StartFight();
    FightAnewWithBestStage(100);
    Save().SetStage(15);
    PlayFor(10);
    ORVGame::Instance()->EnterStage(eStageType::Wave);
    TutorialController::StartDialogue(Dialogue::FirstTitle);
    AwaitStep(Dialogue::FirstTitle);
    EXPECT_TRUE(ORVEntity::Instance()->_enemyTeamList.empty());
    Follow(Dialogue::FirstTitle);

    ASSERT_TRUE(PlayUntil([] { return !ORVEntity::Instance()->_enemyTeamList.empty(); }, 5));
    ORVGame::Hero()->_protected = true;
    TutorialController::StartDialogue(Dialogue::TimeAway);
    EXPECT_FALSE(PlayUntil(IsTalking, 5));
    TutorialController::StartDialogue(Dialogue::Leap);
    EXPECT_TRUE(PlayUntil(IsTalking, 1));
    EXPECT_TRUE(IsPaused());
    Follow(Dialogue::Leap);
    BeatBoss();
    AwaitPatiently(Dialogue::TimeAway);
}

TEST_F(Tutorial, ALevelUpWaitsForTheEndOfATalk) {
    auto isTold = [] { return DialogManager::IsOpened(DialogType::DialogReward); };
    StartFight();
    LoseStages();
    AwaitStep(Dialogue::Defeat);
    ORVGame::Instance()->AddExp(1000);
    EXPECT_FALSE(PlayUntil(isTold, 5));
    Follow(Dialogue::Defeat);
    EXPECT_TRUE(PlayUntil(isTold, 1));
}

TEST_F(Tutorial, NewsInABossFightWaitsUntilAnAimedAbilityIsCast) {
    StartFight();
    Save().SetStage(15);
    ORVGame::Instance()->EnterStage(eStageType::Wave);
    ASSERT_TRUE(PlayUntil([] { return DungeonWave::Instance()->IsBossFighting(); }));
    ORVGame::Hero()->_protected = true;
    UserInterface::Get().keyboard.Press(Key::N1);
    TutorialController::StartDialogue(Dialogue::Leap);
    EXPECT_FALSE(PlayUntil(IsTalking, 3));
    UserInterface::Get().keyboard.Release(Key::N1);
    EXPECT_TRUE(PlayUntil(IsTalking, 1));
}

TEST_F(Tutorial, NewsComesFirstOnceALevelUpHasComeBetweenALessonAndItsReward) {
    DrawPiecesToMerge();
    ASSERT_TRUE(PlayUntil(TutorialController::IsHoldingOn, 3));
    LoseStages();
    ORVGame::Instance()->AddExp(1000);
    Press(Key::Escape);
    ASSERT_TRUE(PlayUntil([] { return DialogManager::IsOpened(DialogType::DialogReward); }, 5));
    PlayFor(1);
    Press(Key::Escape);
    AwaitStep(Dialogue::Defeat);
}

TEST_F(Tutorial, NewsComesFirstWhenTheRewardBeforeALessonIsClosedInABossFight) {
    DrawPiecesToMerge();
    ASSERT_TRUE(PlayUntil(TutorialController::IsHoldingOn, 3));
    Save().SetStage(15);
    ORVGame::Instance()->EnterStage(eStageType::Wave);
    ASSERT_TRUE(PlayUntil([] { return DungeonWave::Instance()->IsBossFighting(); }));
    ORVGame::Hero()->_protected = true;
    TutorialController::StartDialogue(Dialogue::Leap);
    Press(Key::Escape);
    AwaitStep(Dialogue::Leap);
}

TEST_F(Tutorial, TheLastCrownIsWorthAWordHoweverItsKingFallsAndWhateverFollows) {
    constexpr double tooLongForALeap = 11;

    const struct {
        const char* name;
        double fight;
        void (*next)();
    } cases[] = {
        {"a leap over the next stage", 0, [] {}},
        {"a nap", tooLongForALeap, [] { SafeModeController::Instance()->OnSafeModeControllerTouch(true); }},
        {"a dungeon", tooLongForALeap, [] { ORVGame::Instance()->EnterStage(eStageType::Gold); }},
    };

    StartFight();
    for (const auto& one : cases) {
        SCOPED_TRACE(one.name);
        for (int step : {Dialogue::SeventhKing, Dialogue::SeventhCrown}) Save().RemoveDialogueHistory(step);
        Save().GetGamePlayData().encounterHistory.clear();
        PlayerData& data = Save().GetPlayerData();
        data._stageObscured = data._nowBestStageObscured = data._bestStageObscured = 80;
        Save().GetGamePlayData().maxReachedStage = 80;
        Save().OnUpdateVipStats.Raise();  // the leap comes with the first of them
        ORVGame::Instance()->EnterStage(eStageType::Wave);
        ASSERT_TRUE(PlayUntil([] { return DungeonWave::Instance()->IsBossFighting(); }));
        ORVGame::Hero()->_protected = true;
        Follow(Dialogue::SeventhKing);
        PlayFor(one.fight);
        BeatBoss();
        one.next();
        PlayFor(3);
        EXPECT_EQ(Save().GetStage(), one.fight > 0 ? 81u : 85u);
        PlayFor(10);

        SafeModeController::Instance()->OnSafeModeControllerTouch(false);
        if (ORVGame::StageType() != eStageType::Wave) ORVGame::Instance()->EnterStage(eStageType::Wave);
        while (!IsTalking() && DialogManager::IsAnyOpened()) {
            Press(Key::Escape);
            PlayFor(1);
        }
        Follow(Dialogue::SeventhCrown);
    }
}

TEST_F(Tutorial, TheSwapLessonNeedsTwoWeaponsAndItsKeyWorksAtOnceAlsoInAutoBattle) {
    StartFight();
    TutorialController::StartDialogue(Dialogue::Swap);
    EXPECT_FALSE(TutorialController::IsHoldingOn());

    auto bow = std::make_shared<EquipmentItem>(/*id=*/4, /*grade=*/1, /*star=*/0);
    Save().GetEquipmentInventory().Add(bow);
    Save().GetEquipmentInventory().TryEquipItem(bow, EquipmentInventory::SecondHand);
    GameController::Instance()->_auto = true;
    ASSERT_TRUE(PlayUntil([] { return GameController::Instance()->_swapCoolTime > 0; }));

    TutorialController::StartDialogue(Dialogue::Swap);
    AwaitStep(Dialogue::Swap);
    eWeaponClass before = GameController::HeroClass();
    Follow(Dialogue::Swap);
    EXPECT_NE(GameController::HeroClass(), before);
}

TEST_F(Tutorial, TheEggIsSeenWhileNikoTalksOfItAndAnyTapGoesOn) {
    StartFight();
    TutorialController::StartDialogue(Dialogue::Rebirth);
    ASSERT_TRUE(PlayUntil(ImageTutorial::Current, 15));
    PlayFor(1);
    EXPECT_FALSE(AreaOnScreen(Find("dialogueBox")).Meets(AreaOnScreen(Find("buttonRebirthRoot"))));

    ClickAt({});
    PlayFor(.5);
    EXPECT_FALSE(TutorialController::IsHoldingOn());
    EXPECT_FALSE(DialogManager::IsAnyOpened());
}

class FirstKing : public Tutorial {
protected:
    void EnterKingsStage() {
        StartFight();
        Save().GetGamePlayData().encounterHistory.clear();
        for (int step : {Dialogue::FirstKing, Dialogue::FirstBoss, Dialogue::PickUps})
            Save().RemoveDialogueHistory(step);
        PlayerData& data = Save().GetPlayerData();
        data._stageObscured = data._nowBestStageObscured = data._bestStageObscured = 10;
        ORVGame::Instance()->EnterStage(eStageType::Wave);
    }

    // Rewards are open until he comes.
    void AwaitKing(std::optional<int> lessonOnTheWay = {}) {
        EnterKingsStage();
        if (lessonOnTheWay) TutorialController::StartDialogue(*lessonOnTheWay);
        ASSERT_TRUE(PlayUntil([&] {
            if (!ORVEntity::Instance()->_enemyTeamList.empty()) ORVGame::Hero()->_protected = true;
            if (!TutorialController::IsHoldingOn() && !DialogManager::IsAnyOpened()) GiveReward();
            return TutorialController::IsHoldingOn();
        }));
    }

    static void GiveReward() { GameUIController::ShowReward(eRewardDialogType::Dungeon, "Drawn", "", {}); }
};

TEST_F(FirstKing, SpeaksAsHeComesGoesOnByHimselfAndFreesTheHero) {
    AwaitKing();
    GiveReward();
    Open(DialogType::DialogSettings);  // by a player who has not seen him yet
    AwaitStep(Dialogue::FirstKing);
    GiveReward();
    PlayFor(5);
    EXPECT_FALSE(DialogManager::IsAnyOpened());
    EXPECT_TRUE(ORVEntity::LockEntities());

    AwaitStep(Dialogue::FirstBoss);
    Follow(Dialogue::FirstBoss);
    Follow(Dialogue::PickUps);
    EXPECT_FALSE(ORVGame::Hero()->_updateLock);
    EXPECT_FALSE(ORVEntity::LockEntities());
    EXPECT_TRUE(PlayUntil([] { return DialogManager::IsOpened(DialogType::DialogReward); }, 1));
}

TEST_F(FirstKing, SpeaksAgainWhenTheGameIsClosedBeforeHisLastWord) {
    EnterKingsStage();
    AwaitStep(Dialogue::FirstKing);
    Save().Save();
    PlayFor(.1);
    StartFight();
    for (int step : {Dialogue::FirstKing, Dialogue::FirstBoss}) Follow(step);
    AwaitStep(Dialogue::PickUps);

    Save().Save();
    PlayFor(.1);
    StartFight();
    Follow(Dialogue::PickUps);
}

TEST_F(FirstKing, SpeaksBeforeALessonSoThatHeClosesNothingToWhichItLeads) {
    AwaitKing(Dialogue::Map);
    AwaitStep(Dialogue::FirstKing);
    for (int step : {Dialogue::FirstKing, Dialogue::FirstBoss, Dialogue::PickUps}) Follow(step);
    EXPECT_FALSE(PlayUntil(IsTalking, 5));

    BeatBoss();
    AwaitPatiently(Dialogue::Map);
    EXPECT_TRUE(Save().CheckDialogueHistory(Dialogue::Map));
}

TEST_F(FirstKing, WaitsWithAllUnitsForAFreeScreenButNeitherForEverNorOverHisFight) {
    const struct {
        const char* name;
        void (*end)();
        bool speaks;
    } cases[] = {
        {"the player closes it", [] { Click("StoreSheet/_no"); }, true},
        {"nobody is there", [] { PlayFor(60); }, false},
        {"the hero leaves", [] { ORVGame::Instance()->EnterStage(eStageType::Gold); }, false},
    };

    for (const auto& one : cases) {
        SCOPED_TRACE(one.name);
        AwaitKing();
        IAPController::Order("gem2", [] {});
        PlayFor(.2);
        std::string clock = TextAt("_txtBossTime");
        Vec2 place = Boss().GetPosition();
        PlayFor(5);
        EXPECT_EQ(TextAt("_txtBossTime"), clock);
        EXPECT_EQ(Boss().GetPosition(), place);

        one.end();
        PlayFor(1);
        EXPECT_EQ(IsTalking(), one.speaks);
        EXPECT_EQ(ORVEntity::LockEntities(), one.speaks);
        if (one.speaks) Follow(Dialogue::FirstKing);
        EXPECT_EQ(Save().GetGamePlayData().encounterHistory.empty(), !one.speaks) << "else he says it next time";
    }
}

TEST_F(FirstKing, FightsOnDuringANapAndSpeaksAfterIt) {
    AwaitKing();
    Vec2 place = Boss().GetPosition();
    SafeModeController::Instance()->OnSafeModeControllerTouch(true);
    PlayFor(3);
    EXPECT_NE(Boss().GetPosition(), place);

    SafeModeController::Instance()->OnSafeModeControllerTouch(false);
    AwaitStep(Dialogue::FirstKing);
}

TEST_F(FirstKing, HoldsTheHeroUntilPickUpsHaveLandedButNotWhileTheirLessonWaitsForADialog) {
    EnterKingsStage();
    Follow(Dialogue::FirstKing);
    Follow(Dialogue::FirstBoss);
    EXPECT_TRUE(ORVGame::Hero()->_updateLock);
    EXPECT_EQ(ORVGame::Hero()->_state, eState::Idle);
    DialogManager::Instance()->Open(DialogType::DialogSettings);
    PlayFor(1.5);
    EXPECT_FALSE(IsTalking());
    EXPECT_FALSE(ORVGame::Hero()->_updateLock);
    Press(Key::Escape);
    Follow(Dialogue::PickUps);
}

TEST_F(FirstKing, LeavesAPickUpInSightWhileNikoSpeaksOfItAndTimeToFetchIt) {
    AwaitKing();
    GameController::Instance()->_auto = true;
    for (int step : {Dialogue::FirstKing, Dialogue::FirstBoss}) Follow(step);
    AwaitStep(Dialogue::PickUps);
    PlayFor(1);
    std::vector<Technique*> pickUps = Technique::OnField();
    EXPECT_TRUE(std::ranges::any_of(pickUps, [](const Technique* pickUp) {
        Vec2 place = PlaceOnScreen(pickUp->GetNode());
        return pickUp->HasLanded() && Screen::Canvas.Holds(place) && !AreaOnScreen(Find("dialogueRect")).Holds(place);
    }));

    Follow(Dialogue::PickUps);
    EXPECT_FALSE(FollowerController::Instance()->forceCorrectMode);
    EXPECT_TRUE(PlayUntil([&] { return Technique::OnField().size() < pickUps.size(); }, 4));
    EXPECT_EQ(Boss()._hp, Boss().GetMaxHp());
    EXPECT_TRUE(PlayUntil([] { return Boss()._hp < Boss().GetMaxHp(); }, 4));
}

TEST_F(FirstKing, LeavesTheLessonAboutPickUpsToTheNextBossWhenNoneIsLeft) {
    AwaitKing();
    Follow(Dialogue::FirstKing);
    for (Technique* pickUp : Technique::OnField()) ORVPool::PushToPool(pickUp->GetNode());
    Follow(Dialogue::FirstBoss);
    EXPECT_FALSE(PlayUntil(IsTalking, 2));
    EXPECT_FALSE(ORVGame::Hero()->_updateLock);

    Save().SetStage(15);
    ORVGame::Instance()->EnterStage(eStageType::Wave);
    Follow(Dialogue::PickUps);
}

TEST_F(FirstKing, LetsThePlayerSeeWhatHeHasJustBeenGiven) {
    EnterKingsStage();
    ASSERT_TRUE(PlayUntil(ORVGame::IsPlaying));
    GiveReward();
    PlayFor(6);
    EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogReward));
    Press(Key::Escape);
    AwaitStep(Dialogue::FirstKing);
}

TEST_F(FirstKing, FightsOnWhenNobodyIsThereForNikoWhoTeachesAtTheNextBoss) {
    AwaitKing();
    AwaitStep(Dialogue::FirstKing);
    AwaitStep(Dialogue::FirstBoss);
    ASSERT_TRUE(PlayUntil([] { return Boss()._hp < Boss().GetMaxHp(); }, 90));
    EXPECT_FALSE(TutorialController::IsHoldingOn());

    BeatBoss();
    Touches::Get().pointer = {1, 1};
    Save().SetStage(15);
    AwaitStep(Dialogue::FirstBoss);
    EXPECT_EQ(Boss()._skeleton->color.a, 1) << "he is seen";
    for (int step : {Dialogue::FirstBoss, Dialogue::PickUps}) Follow(step);
}

TEST_F(Tutorial, NoBossClosesAWindowForALessonWhileNobodyIsThere) {
    constexpr double untilAway = 61;
    StartFight();
    Save().Option().lowPowerMode = false;
    FightAnewWithBestStage(100);
    Save().SetStage(15);
    Open(DialogType::DialogSettings);
    PlayFor(untilAway);
    for (int lesson : {Dialogue::FirstBoss, Dialogue::PickUps}) {
        SCOPED_TRACE(lesson);
        HearAllDialogues();
        Save().RemoveDialogueHistory(lesson);
        Save().SetStage(15);
        ORVGame::Instance()->EnterStage(eStageType::Wave);
        ASSERT_TRUE(PlayUntil([] { return DungeonWave::Instance()->IsBossFighting(); }, 10));
        PlayFor(1);
        EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogSettings));
    }
}

TEST_F(FirstKing, GivesBackTheRewardThatHeHasInterruptedWhenHeHasFallen) {
    auto isRewardShown = [] { return DialogManager::IsOpened(DialogType::DialogReward); };
    AwaitKing();
    for (int step : {Dialogue::FirstKing, Dialogue::FirstBoss, Dialogue::PickUps}) Follow(step);
    EXPECT_FALSE(PlayUntil(isRewardShown, 2));

    BeatBoss();
    EXPECT_TRUE(PlayUntil(isRewardShown, 12));
}

TEST_F(Tutorial, ALessonLeavesTheRewardThatHasComeOverIt) {
    StartFight();
    TutorialController::StartDialogue(Dialogue::Map);
    AwaitStep(Dialogue::Map);
    GameUIController::ShowReward(eRewardDialogType::Dungeon, "Drawn", "", {});
    PlayFor(8);
    EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogReward));
    Press(Key::Escape);
    Follow(Dialogue::Map);
}

TEST_F(Tutorial, WhateverComesInBetweenTheBattleGoesOnOnceAllIsAnswered) {
    void (*const interruptions[])() = {
        [] { DialogManager::Instance()->Open(DialogType::DialogSettings); },
        [] { ORVGame::Instance()->EnterStage(eStageType::Gold); },
        [] { ORVGame::Hero()->Death(/*force=*/true); },
        [] { SafeModeController::Instance()->OnSafeModeControllerTouch(true); },
    };
    auto isFighting = [] {
        return !IsPaused() && !TutorialController::IsHoldingOn() && !ORVEntity::LockEntities() &&
               ORVGame::IsPlaying() && !ORVGame::Hero()->_updateLock;
    };
    StartFight();
    std::map<std::string, std::string> steps;  // with their options
    for (const auto& row : SpecDataController::Instance()->GetTriggerSpecDatas())
        if (row.action == "start_dialogue") steps.emplace(row.action_param_1, row.action_param_2);

    for (const auto& [step, option] : steps) {
        for (size_t place = 0; auto interrupt : interruptions) {
            SCOPED_TRACE(fmt::format("dialogue {}, interruption {}", step, ++place));
            ASSERT_TRUE(PlayUntil(ORVGame::IsPlaying));
            Save().RemoveDialogueHistory(std::stoi(step));
            Trigger::DispatchStartDialogue(step, option);
            if (place % 2) PlayFor(1.5);
            interrupt();
            for (int answers = 0; answers < 120 && !isFighting(); ++answers) {
                SafeModeController::Instance()->OnSafeModeControllerTouch(false);
                StirMouse();
                if (ORVGame::StageType() != eStageType::Wave) ORVGame::Instance()->EnterStage(eStageType::Wave);
                if (UIElementTutorial::IsTalking())
                    AnswerLine();
                else if (DialogManager::IsAnyOpened())
                    Press(Key::Escape);
                PlayFor(1);
            }
            ASSERT_TRUE(isFighting());
        }
    }
}

TEST_F(Tutorial, OneHandPointsAtATime) {
    StartFight();
    DialogManager::Instance()->Open(DialogType::DialogSettings);
    TutorialController::StartDialogue(Dialogue::Map);
    PlayFor(.5);
    Press(Key::Escape);
    Navigator::Instance()->StartNavigate({"tab_role"});
    ASSERT_TRUE(PlayUntil(ImageTutorial::Current, 20));
    PlayFor(.2);
    EXPECT_TRUE(IsShown("handOnFocus"));
    EXPECT_FALSE(IsShown("Navigator/image"));
}

TEST_F(Tutorial, ForcesNoPressOnAKeyThatWouldRefuseIt) {
    StartFight();
    BecomeVeteran();
    StartFight();
    Save().SetCurrency(CurrencyType::ABILITY_STONE, 0);
    TutorialController::StartDialogue(Dialogue::AbilityStones);
    EXPECT_EQ(Follow(Dialogue::AbilityStones), (std::set<std::string>{"tab_role", "role_ability", "ability_slot_1"}));
    EXPECT_EQ(Toast(), "");
}

TEST_F(Tutorial, WhoHasPressedTheKeyOfALessonNeedsNoneAndGetsWhatItBrings) {
    past->dialogues = {Dialogue::AutoBattle, Dialogue::Map, Dialogue::Swap, Dialogue::Training, Dialogue::Clovers};
    StartFight();
    Save().GetPlayerData()._bestStageObscured = 56;
    HudKeys::Instance()->RefreshDailyRwdBtn();
    std::vector<int> ended;
    auto heard = OrvaneGameEventManager::Instance()->RegisterEventHandler(TriggerEvent::DialogueEnd,
                                                                          [&](int step) { ended.push_back(step); });
    Click("_swapButton");  // he has one weapon
    TutorialController::StartDialogue(Dialogue::Map);
    Touches::Get().Startle(Find("buttonWorldmap"));
    ClickAt(AreaOnScreen(Find("buttonWorldmap")).Centre());  // meant for what lay there before
    EXPECT_TRUE(ended.empty());
    Click("buttonWorldmap");
    Press(Key::Escape);
    Open(DialogType::DialogReinforce);  // looks, and trains nothing
    Press(Key::Escape);
    Click("_goCloverBtn");
    PlayFor(1);
    Click("DialogCloverBuff/_cells[0]/_btn");
    EXPECT_EQ(ended, (std::vector{Dialogue::Map, Dialogue::Clovers}));
    EXPECT_TRUE(Utils::IsCloverActive(CloverSlot::Attack)) << "its gift is his all the same";
    EXPECT_FALSE(Save().CheckDialogueHistory(Dialogue::Swap));
    EXPECT_FALSE(Save().CheckDialogueHistory(Dialogue::Training));

    DialogManager::Instance()->CloseAll();
    Save().SetGold(500);
    Open(DialogType::DialogReinforce);
    Hold("reinforceUIElements[0]/_levelUp", 3);  // until his gold is gone
    EXPECT_EQ(ended.back(), Dialogue::Training);

    DialogManager::Instance()->CloseAll();
    GameController::Instance()->_auto = true;
    TutorialController::StartDialogue(Dialogue::AutoBattle);
    EXPECT_FALSE(PlayUntil(IsTalking, 15));
}

class FirstDraw : public Tutorial {
protected:
    void OpenShop() {
        past->dialogues = {Dialogue::FirstDraw, Dialogue::FirstBow, Dialogue::Swap};
        StartFight();
        Save().GetPlayerData().obscuredlevel = 4;
        Save().GetPlayerData()._bestStageObscured = 30;
        Save().ShopOpenCheck();
        AwaitStep(Dialogue::FirstDraw);
    }

    static void AwaitTarget(std::string_view key) {
        auto isLit = [key] { return ImageTutorial::Current() && ImageTutorial::Current()->tutorialEventKey == key; };
        for (int answers = 0; !PlayUntil(isLit, 3); ++answers) {
            if (answers == 10) throw std::runtime_error(fmt::format("{} is not lit", key));
            AnswerLine();
        }
    }

    static size_t Pieces() { return Save().GetEquipmentInventory().itemList.size(); }

    static void ExpectSwordAndBow() {
        ASSERT_TRUE(Save().Weapon2());
        EXPECT_EQ(Save().Weapon2()->weaponClass, eWeaponClass::Bow);
        EXPECT_EQ(Save().Weapon1()->weaponClass, eWeaponClass::Greatsword);
    }
};

TEST_F(FirstDraw, IsPaidOnceAndItsBowPutOnThoughTheGameIsClosedAtEveryLine) {
    OpenShop();
    size_t before = Pieces();

    for (const char* key :
         {"tab_shop", "shop_free_draw", "tab_role", "eq_slot_1", "eq_detail_slot_2", "eq_detail_equip"}) {
        AwaitTarget(key);
        Save().stepsToCome.clear();  // as on another device
        Save().Save();
        PlayFor(.1);
        StartGame();
    }
    Follow(Dialogue::FirstBow);
    ExpectSwordAndBow();
    EXPECT_EQ(Pieces(), before + 5);

    DialogManager::Instance()->CloseAll();
    AwaitStep(Dialogue::Swap);
}

TEST_F(FirstDraw, KeepsTheShopOpenAndOutlastsALessonThatWasSlippedThrough) {
    OpenShop();
    AwaitTarget("shop_free_draw");
    AllowErrors("close");
    Press(Key::Escape);
    DialogManager::Instance()->CloseAll();
    ASSERT_TRUE(DialogManager::IsOpened(DialogType::DialogShop));

    TutorialController::NextPage();
    PlayFor(.5);
    DialogManager::Instance()->CloseAll();
    TutorialController::StartDialogue(Dialogue::FirstTitle);
    Follow(Dialogue::FirstTitle);

    size_t before = Pieces();
    Open(DialogType::DialogShop);
    ASSERT_TRUE(IsShown("_eqFree"));
    EXPECT_TRUE(Utils::EqBuy(*SpecDataController::Instance()->GetShoptSpecData("eqDraw1")));
    EXPECT_EQ(Pieces(), before + 5) << "also by the key for a single piece";
    EXPECT_FALSE(Utils::IsFirstDrawDue());
}

TEST_F(FirstDraw, ABowThatIsWornBeforeItsLessonStaysInTheHand) {
    past->dialogues = {Dialogue::FirstDraw, Dialogue::FirstBow};
    StartFight();
    Open(DialogType::DialogSettings);
    Save().GetPlayerData().obscuredlevel = 4;
    Save().GetPlayerData()._bestStageObscured = 30;
    Save().ShopOpenCheck();
    PlayFor(.5);
    EXPECT_TRUE(Utils::EqBuy(*SpecDataController::Instance()->GetShoptSpecData("eqDraw1")));
    EquipmentInventory& bag = Save().GetEquipmentInventory();
    bag.TryEquipItem(*std::ranges::find(bag.itemList, eWeaponClass::Bow, &EquipmentItem::weaponClass),
                     EquipmentInventory::SecondHand);
    PlayFor(.5);
    for (int answers = 0; answers < 20; ++answers) {
        if (DialogManager::IsAnyOpened() && !IsTalking()) Press(Key::Escape);
        AnswerLine();
    }
    ExpectSwordAndBow();
    EXPECT_TRUE(Save().CheckDialogueHistory(Dialogue::Swap)) << "its lesson comes next";
}

TEST_F(FirstDraw, TheSwapMissionShowsAgainHowToPutOnABowThatLiesInTheBag) {
    StartFight();
    Save().GetPlayerData().obscuredlevel = 4;
    Save().GetGamePlayData().maxReachedStage = 30;
    Save().GetEquipmentInventory().Add(std::make_shared<EquipmentItem>(/*id=*/4, /*grade=*/1, /*star=*/0));
    auto isSwap = [](const auto& row) { return row->object_key == "mission_swap_count"; };
    for (int& step = Save().GetCurrentMission()->step;
         !isSwap(SpecDataController::Instance()->GetMissionSpecData(step));)
        ++step;
    Save().Save();
    PlayFor(.1);

    StartFight();
    Click("UIMission/_card");
    Follow(Dialogue::FirstBow);
    ExpectSwordAndBow();

    Save().GetEquipmentInventory().TryUnEquipItem(Save().Weapon2());
    Save().GetEquipmentInventory().itemList.pop_back();
    DialogManager::Instance()->CloseAll();
    PlayFor(.5);
    Click("UIMission/_card");
    PlayFor(.3);
    EXPECT_EQ(Toast(), ToLocalizedString("mission_needs_second_weapon"));
    EXPECT_FALSE(Navigator::Instance()->Current);
}

TEST_F(Tutorial, TheWardrobeLocksItsKeysWhileALinePointsAtItsCostumes) {
    StartFight();
    BecomeVeteran();
    StartFight();
    DialogManager::Instance()->CloseAll();
    TutorialController::StartDialogue(Dialogue::Costumes);
    Follow(Dialogue::Costumes);

    auto overlay = UIElementTutorial::Instance();
    DialogueSpecData line{.focus_element_id = "skin_list", .content_key = "talk_27_3", .talker = "fox"};
    overlay->life.Start([=] { return overlay->ShowDialogue({line}, [](int) {}); });
    ASSERT_TRUE(PlayUntil(ImageTutorial::Current, 5));
    EXPECT_TRUE(Find<Button>("skinSettings/_reset").LooksGrey());

    AnswerLine();
    PlayFor(.2);
    EXPECT_FALSE(ImageTutorial::Current());
    overlay->OnEndDialogue();
    EXPECT_FALSE(Find<Button>("skinSettings/_reset").LooksGrey());
}

TEST_F(Tutorial, ThePictureStoryTellsThirteenLinesAndEnds) {
    StartGame();
    auto& story = *TutorialController::Instance()->GetNode().FindBelow<ImageStory>();
    int ends = 0;
    auto heard = story.OnStoryEnd.Subscribe([&] { ++ends; });
    story.GetNode().SetActive(true);
    PlayFor(7);
    EXPECT_EQ(Find<PuppetView>("storyImage/spine").Playing(), "01_Loop");

    for (const char* line :
         {"1_1", "1_2", "2_1", "3_1", "4_1", "4_2", "5_1", "5_2", "6_1", "6_2", "7_1", "7_2", "7_3"}) {
        EXPECT_EQ(ends, 0);
        EXPECT_EQ(Find<Text>("storyText").GetKey(), std::string("story_seq_") + line);
        ClickAt({});
    }
    EXPECT_EQ(Find<PuppetView>("storyImage/spine").Playing(), "07");
    Click("storyImage/_skip");
    EXPECT_EQ(ends, 2);
}
}
}
