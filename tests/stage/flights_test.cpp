// Rebirth and rush, played by touch.
#include "abilities/ability_entity.h"
#include "battle/orv_pool.h"
#include "core/event_manager.h"
#include "core/languages.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "core/timer.h"
#include "data/save/game_play_data.h"
#include "data/save/growth/relics_data_set.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "data/tables/spec_data_controller.h"
#include "dungeons/dungeon_entry.h"
#include "enemies/warning_mark.h"
#include "engine/scene/pool.h"
#include "engine/stores/data_folder.h"
#include "field/follower_controller.h"
#include "stage/orv_game.h"
#include "stage/screens/hud_keys.h"
#include "stage/stage_formulas.h"
#include "support/played_game.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
using enum DialogType;

class Flights : public PlayedGame {
protected:
    void SetUp() override {
        StartGame();
        game = ORVGame::Instance();
    }

    void EnterStage(int stage) {
        Save().SetStage(stage);
        game->EnterStage(eStageType::Wave, ORVGame::Entry::Forced);
        ASSERT_TRUE(PlayUntil(ORVGame::IsPlaying));
        ORVGame::Hero()->_protected = true;
    }

    // As after a rebirth that has come from the best stage.
    void PrepareRush(int stage, int best = 200) {
        Save().SetStage(best);
        Save().GetGamePlayData().maxReachedStage = 200;
        Save().GetGamePlayData().returningCount = 1;
        EnterStage(stage);
    }

    static uint64_t Stones() { return Save().GetCurrency(CurrencyType::REINFORCE_STONE); }

    Ref<ORVGame> game;
};

TEST_F(Flights, ARebirthTradesTheRunForStones) {
    std::vector<int> told;
    auto heard = OrvaneGameEventManager::Instance()->RegisterEventHandler(TriggerEvent::ReturningCount,
                                                                          [&](int count) { told.push_back(count); });
    EnterStage(101);
    Save().GetGamePlayData().maxReachedStage = 101;
    game->OnFailStage(eStageType::Wave, FailReason::TimeOut);
    ASSERT_TRUE(PlayUntil(ORVGame::IsPlaying));

    Tap("buttonRebirthRoot");
    Tap("DialogRebirthTutorial/_ok");
    EXPECT_EQ(TextAt("rewardText"), "75");
    Tap("_rebirth");
    EXPECT_EQ(Stones(), 75);
    EXPECT_EQ(Save().GetSeasonPassInfo()._obscuredCnt, 20);
    EXPECT_FALSE(DialogManager::IsAnyOpened());
    PlayFor(3);
    EXPECT_FALSE(IsShown("seasonPassPointUI")) << "it would fly along";
    EXPECT_FALSE(IsShown("_defeat/_advice")) << "he has slept on it";
    Press(Key::Escape);
    EXPECT_FALSE(DialogManager::IsAnyOpened()) << "no key of it could be pressed";

    ASSERT_TRUE(PlayUntil([] { return IsShown("txtWaveAndBest"); }));
    PlayFor(.1);
    EXPECT_TRUE(TextAt("txtWaveAndBest").ends_with(">1</color></size>/101")) << TextAt("txtWaveAndBest");
    ASSERT_TRUE(PlayUntil([] { return !ORVGame::IsHeroAway(); }));
    DungeonEntry::StartDungeon(SideDungeon::Gold, 0, eDungeonEnterType::Normal);  // it would close all dialogs
    ASSERT_TRUE(PlayUntil([] { return DialogManager::IsOpened(DialogReward); }));
    EXPECT_FALSE(ORVGame::RushLocked());
    EXPECT_TRUE(IsShown("seasonPassPointUI"));
    EXPECT_TRUE(told.empty());
    PlayFor(2);
    ASSERT_TRUE(DialogManager::IsOpened(DialogReward));
    Press(Key::Escape);
    PlayFor(.6);
    EXPECT_EQ(told, std::vector{1});
    EXPECT_EQ(Stones(), 75);
    EXPECT_TRUE(ORVGame::IsPlaying());
    EXPECT_EQ(WhyUnreachable(Find("rushButtonRoot")), "");
}

TEST_F(Flights, NoKeyThatLeadsToTheOneOfARebirthLiesWhereThatDoes) {
    EnterStage(101);
    Rect way = AreaOnScreen(Find("buttonRebirthRoot"));
    Tap("buttonRebirthRoot");
    for (const KnownLanguage& known : knownLanguages) {
        FileStore().SetInt("lang", int(known.language));
        SpecDataController::UpdateManagedTexts();
        PlayFor(.1);
        Rect start = AreaOnScreen(Find("_rebirth"));
        EXPECT_FALSE(start.Meets(way) || start.Meets(AreaOnScreen(Find("DialogRebirthTutorial/_ok")))) << known.code;
    }
}

TEST_F(Flights, ARebirthInAStageChangeIsInTheSaveAtOnce) {
    EnterStage(120);
    Save().AddGold(500);
    Save().GetReinforceDataSet().hp = {.key = "hp", .obscuredLevel = 9, .rebirthLevel = 2};
    game->EnterStage(eStageType::Wave);

    game->Rebirth();
    game->Rebirth();
    EXPECT_EQ(Stones(), Utils::GetRebirthStone(120));
    EXPECT_EQ(Save().GetCurrency(CurrencyType::GOLD), 0);
    EXPECT_EQ(Save().GetReinforceDataSet().hp.Value(), 20);
    EXPECT_EQ(Save().GetNowBestStage(), 1);
    EXPECT_EQ(Save().GetBestStage(), 120);
    EXPECT_EQ(Save().GetReturningCount(), 1);
    EXPECT_EQ(Save().GetSeasonPassInfo()._obscuredCnt, 20);

    ASSERT_TRUE(PlayUntil(ORVGame::IsPlaying, 20));
    EXPECT_EQ(Save().GetStage(), 1);
}

TEST_F(Flights, WhatTheBestStageOpensStaysOpenHoweverEarlyHeIsRebornThere) {
    constexpr int mastersDoor = 550;
    std::vector<int> told;
    auto heard =
        OrvaneGameEventManager::Instance()->RegisterEventHandler(TriggerEvent::FirstEnterStage, [&](int stage) {
            EXPECT_FALSE(ORVGame::IsHeroAway());
            told.push_back(stage);
        });
    for (double seconds : {.1, 1., 2.}) {
        SCOPED_TRACE(seconds);
        Save().GetPlayerData()._bestStageObscured = mastersDoor - 1;
        Save().GetGamePlayData().maxReachedStage = mastersDoor - 1;
        EnterStage(mastersDoor - 1);
        Save().SetStage(mastersDoor);
        game->EnterStage(eStageType::Wave);
        PlayFor(seconds);
        game->Rebirth();
        ASSERT_TRUE(PlayUntil(ORVGame::IsPlaying, 30));
        EXPECT_TRUE(IsShown("rushButtonRoot"));
        EXPECT_TRUE(DungeonEntry::AreMastersUnlocked());
        EXPECT_EQ(std::exchange(told, {}), std::vector{mastersDoor});
        ASSERT_TRUE(PlayUntil([] { return !ORVGame::RushLocked(); }, 10));
        DialogManager::Instance()->CloseAll();
    }
}

TEST_F(Flights, NoBlowIsAnnouncedWhileTheHeroIsAway) {
    auto isAnnounced = [] {
        return std::ranges::any_of(ORVObjectPool::Instance()->GetNode().Children(), [](const Node* hazard) {
            auto* mark = hazard->FindBelow<WarningMark>();
            return mark && mark->IsActive();
        });
    };
    EnterStage(150);  // its king lobs one ball after the other
    ASSERT_TRUE(PlayUntil(isAnnounced));

    game->Rebirth();
    EXPECT_FALSE(PlayUntil(isAnnounced, 8));
}

TEST_F(Flights, ARebirthIsRefusedTooEarlyAndTooSoon) {
    Save().GetPlayerData().Is_First_Rebirth = false;
    EnterStage(99);
    game->StopDungeon();
    Tap("buttonRebirthRoot");
    EXPECT_TRUE(IsShown("alertRect"));
    Tap("_rebirth");
    EXPECT_EQ(Toast(), "Not sleepy enough yet!");
    Tap("DialogRebirth/_close");

    Save().SetStage(100);
    Save().GetPlayerData().SetReturnTime(4);
    Tap("buttonRebirthRoot");
    EXPECT_FALSE(IsShown("alertRect"));
    Tap("_rebirth");
    EXPECT_EQ(Stones(), 0);

    ASSERT_TRUE(PlayUntil([] { return !IsShown("goTimeWait"); }, 4));
    Tap("_rebirth");
    EXPECT_EQ(Stones(), 75);
}

TEST_F(Flights, NothingOfTheFightGoesOnInTheAir) {
    for (eAbilityType ability : {eAbilityType::Ability_2, eAbilityType::PoisonExplo}) {
        SCOPED_TRACE(NameOf(ability));
        PrepareRush(11);
        RoleEntity& hero = *ORVGame::Hero();
        hero._goMateFx3->SetActive(true);
        hero.Find<AbilityEntity>()->OnAbility(
            eInputType::Up, {._abilityType = ability, .Direction = {-1, 0}, ._range = 2, ._maxSize = 2});
        PlayFor(.2);
        game->Rush();

        auto goesOn = [&] {
            return hero.GetDirection() < 0 || hero._skeleton->color.a < 1 || Pools::Get().CountOut("FXWindmill") > 0;
        };
        EXPECT_FALSE(PlayUntil(goesOn, 3));
        EXPECT_FALSE(hero._goMateFx3->IsActive()) << "it lights the ground";
        ASSERT_TRUE(PlayUntil(ORVGame::IsPlaying, 20));
    }
}

TEST_F(Flights, AnExtraRushGoesFartherAndLandsLater) {
    PrepareRush(10);  // a boss, who must not count as beaten
    PlayFor(2);
    auto follower = FollowerController::Instance();
    float view = follower->UsualSize();
    uint64_t gold = Save().GetCurrency(CurrencyType::GOLD);
    int stages = Utils::GetRushStageCnt(), charges = Save().GetPlayerData().rushCnt;

    Click("rushButtonRoot");
    PlayFor(4);
    Click("_goBtn");
    PlayFor(2.2);
    EXPECT_TRUE(IsShown("_goBtn"));
    EXPECT_EQ(TextAt("_txtAfterStage"), std::to_string(10 + 2 * stages));
    uint64_t promised = game->CurrentRush()._rushGold;

    PlayFor(3);
    EXPECT_FALSE(IsShown("_goBtn"));
    EXPECT_EQ(Save().GetStage(), 10);
    PlayFor(.5);
    EXPECT_EQ(Save().GetStage(), 10 + 2 * stages);
    EXPECT_TRUE(IsShown("_txtAfterStage"));
    EXPECT_FALSE(IsShown("rushButtonRoot")) << "the HUD comes back where the card has been";
    EXPECT_TRUE(PlayUntil([] { return IsShown("_txtBgName"); }, 1)) << "the new land has its banner at once";

    ASSERT_TRUE(PlayUntil(ORVGame::IsPlaying, 5));
    EXPECT_EQ(Save().GetCurrency(CurrencyType::GOLD), gold + promised);
    EXPECT_GT(Save().GetLevel(), 1);
    EXPECT_NEAR(follower->GetCamera().size, view, .01f);
    EXPECT_FALSE(IsShown("_txtAfterStage"));
    EXPECT_EQ(TextAt("rushButtonRoot/_txtRushCnt"), fmt::format("{}/{}", charges - 2, charges));
    EXPECT_TRUE(IsShown("rushButtonRoot/_txtRushCool"));
}

TEST_F(Flights, ARushPaysWhatItsCardShowsHoweverItEnds) {
    constexpr int start = 1950, best = 2000;
    Save().SetLevel(100);
    Save().Option().monsterCardOpened = true;
    for (int ofTickets : {75, 76, 100})
        Save().GetRelicsDataSet().relicDatas.push_back(std::make_shared<RelicData>(ofTickets, /*level=*/50));
    Save().GetRelicsDataSet().RefreshStatData();

    auto owned = [] {
        std::vector<uint64_t> all{uint64_t(Save().GetExp())};
        using enum CurrencyType;
        for (auto currency : {GOLD, ABILITY_STONE, CARD_POINT_1, CARD_POINT_2, CARD_POINT_3})
            all.push_back(Save().GetCurrency(currency));
        return all;
    };
    auto setPackage = [](std::chrono::hours left) {
        Save().GetGamePlayData().SetGrowUpPackageTime(Timer::Time() + left);
    };
    const std::function<void()> ends[] = {[] { EXPECT_TRUE(PlayUntil([] { return Save().GetStage() == best; }, 10)); },
                                          MainController::QuitGame};

    for (const auto& end : ends) {
        PrepareRush(start, best);
        Save().GetPlayerData()._nowBestStageObscured = 1000;
        setPackage(std::chrono::hours(1));
        std::vector<uint64_t> before = owned();
        Click("rushButtonRoot");
        PlayFor(4);
        Click("_goBtn");
        PlayFor(2.2);
        std::vector<std::string> shown;
        for (const char* text : {"_txtExp", "_txtGold", "_txtAbilityPoint", "_txtKey[0]", "_txtKey[1]", "_txtKey[2]"})
            shown.push_back(TextAt(text));

        setPackage(std::chrono::hours(-1));
        end();
        std::vector<uint64_t> after = owned();
        for (size_t i = 0; i < shown.size(); ++i)
            EXPECT_EQ(shown[i], Utils::GetThousandCommaText(after[i] - before[i])) << i;
    }
}

TEST_F(Flights, ASumTooLongForTheCardOfARushIsShortOnIt) {
    constexpr int ofGold = 3, level = 1'000'000;
    Save().GetRelicsDataSet().relicDatas.push_back(std::make_shared<RelicData>(ofGold, level));
    Save().GetRelicsDataSet().RefreshStatData();
    PrepareRush(11);
    Click("rushButtonRoot");
    PlayFor(4);
    uint64_t gold = game->CurrentRush()._rushGold;
    PlayFor(1.5);
    EXPECT_GE(gold, 10'000'000u);
    EXPECT_EQ(TextAt("_txtGold"), Utils::GetTextDamage(int64_t(gold)));
}

TEST_F(Flights, AnExtraRushNeedsAChargeAndAStageThatWasBeaten) {
    PrepareRush(200 - Utils::GetRushStageCnt() - 1);
    int& charges = Save().GetPlayerData().rushCnt;
    charges = 1;
    Click("rushButtonRoot");
    PlayFor(2.5);

    Tap("_goBtn");
    EXPECT_EQ(Toast(), "Out of breath! The next rush is on its way.");
    charges = 2;
    Tap("_goBtn");
    charges = 3;
    Tap("_goBtn");

    ASSERT_TRUE(PlayUntil(ORVGame::IsPlaying, 15));
    EXPECT_EQ(charges, 1);
    EXPECT_EQ(Save().GetStage(), 200);
}

TEST_F(Flights, AGameThatIsClosedInARushKeepsTheChargeOrHasAllThatItBought) {
    auto closeAfter = [&](double seconds) {
        Click("rushButtonRoot");
        PlayFor(seconds);
        Save().AppendSave();
        PlayFor(.1);
        SetUp();
    };
    PrepareRush(11);
    int charges = Save().GetPlayerData().rushCnt;

    closeAfter(3);
    EXPECT_EQ(Save().GetPlayerData().rushCnt, charges);
    EXPECT_EQ(Save().GetStage(), 11);

    PrepareRush(11);
    uint64_t gold = Save().GetCurrency(CurrencyType::GOLD);
    closeAfter(6);  // he has landed, and has not walked in yet
    EXPECT_EQ(Save().GetPlayerData().rushCnt, charges - 1);
    EXPECT_EQ(Save().GetStage(), 11 + Utils::GetRushStageCnt());
    EXPECT_GT(Save().GetCurrency(CurrencyType::GOLD), gold);
    EXPECT_EQ(Save().GetSeasonPassInfo()._obscuredCnt, 2);
}

TEST_F(Flights, ARushIsSettledWhereTheWindowIsClosedInTheAir) {
    PrepareRush(11);
    int charges = Save().GetPlayerData().rushCnt;
    int rushes = Save().GetGamePlayData().rushCount;
    Click("rushButtonRoot");
    PlayFor(2);
    MainController::QuitGame();
    PlayFor(.1);
    SetUp();
    EXPECT_EQ(Save().GetGamePlayData().rushCount, rushes + 1);
    EXPECT_EQ(Save().GetPlayerData().rushCnt, charges - 1);
    EXPECT_EQ(Save().GetStage(), 11 + Utils::GetRushStageCnt());
}

TEST_F(Flights, NoneBeginsWhileADungeonWaitsForItsTurn) {
    PrepareRush(101);
    Save().GetPlayerData().rushCnt = 1;
    game->EnterStage(eStageType::Wave);
    game->EnterStage(eStageType::Gold);
    GameUIController::ShowAll();  // as a lesson does that a defeat has brought
    ASSERT_TRUE(PlayUntil([] { return HudKeys::Instance()->rushButtonRoot->IsActive(); }));
    ASSERT_TRUE(game->_isCoroutine);

    Click("rushButtonRoot");
    Open(DialogRebirth);
    Click("DialogRebirthTutorial/_ok");
    Click("DialogRebirth/_rebirth");
    EXPECT_FALSE(ORVGame::IsHeroAway());
    EXPECT_EQ(Save().GetPlayerData().rushCnt, 1);
    EXPECT_TRUE(PlayUntil([&] { return game->_stageType == eStageType::Gold && ORVGame::IsPlaying(); }, 30));
}

TEST_F(Flights, ARushOfAFallingHeroOrInAStageChangeEndsInARunningStage) {
    const std::function<void()> moments[] = {[] { ORVGame::Hero()->Death(/*force=*/true); },
                                             [&] { game->EnterStage(eStageType::Wave); }};
    for (const auto& moment : moments) {
        PrepareRush(11);
        moment();
        game->Rush();

        ASSERT_TRUE(PlayUntil(ORVGame::IsPlaying, 30));
        EXPECT_EQ(Save().GetStage(), 11 + Utils::GetRushStageCnt());
        EXPECT_FALSE(ORVGame::Hero()->IsDeath());
        EXPECT_FALSE(Touches::Get().isLocked);
    }
}
}
}
