#include "stage/orv_game.h"
#include "data/save/player_data.h"

#include "battle/orv_entity.h"
#include "battle/orv_pool.h"
#include "battle/technique.h"
#include "core/event_manager.h"
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "data/save/save_document.h"
#include "data/tables/dialogues.h"
#include "data/tables/spec_data_controller.h"
#include "dungeons/dungeon_formulas.h"
#include "effects/effect_controller.h"
#include "effects/orv_sound.h"
#include "engine/stores/data_folder.h"
#include "engine/time/game_clock.h"
#include "engine/ui/gauge.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "field/follower_controller.h"
#include "stage/down_gold.h"
#include "stage/dungeon_wave.h"
#include "stage/game_controller.h"
#include "stats/bonuses.h"
#include "stats/cc_type.h"
#include "stats/mate_stat_system.h"
#include "stats/role_stat_system.h"
#include "support/played_game.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
using enum eStageType;

// The whole game, with a hero who neither strikes nor is struck: the test says who falls.
struct StageFlow : PlayedGame {
    StageFlow() { Start(); }

    void Start() {
        StartGame();
        game = ORVGame::Instance().Get();
        wave = DungeonWave::Instance().Get();
        AwaitRun();
    }

    static int Option(const char* key) { return SpecDataController::GetOptionValue(key); }

    void AwaitRun() {
        ASSERT_TRUE(PlayUntil([this] { return game->_isPlaying && wave->play; }, 12));
    }

    static void SetStages(uint64_t stage, uint64_t best) {
        Save().GetPlayerData()._stageObscured = stage;
        Save().GetPlayerData()._bestStageObscured = best;
    }

    void Enter(uint64_t stage) {
        SetStages(stage, stage);
        game->EnterStage(Wave);
        AwaitRun();
    }

    bool WatchUntil(const std::function<bool()>& holds, double seconds) {
        return PlayUntil(
            [&] {
                game->_roleEntity->_updateLock = true;
                game->_roleEntity->_protected = true;
                return holds();
            },
            seconds);
    }

    static void Slay(Entity& unit) {
        unit._hp = 0;
        unit.Death(/*force=*/false);
    }

    static ORVEntity::Team Enemies() { return ORVEntity::Instance()->_enemyTeamList; }

    void ChangeHeroStat(auto change) {
        Stat stat = HeroStat();
        change(stat);
        MainController::Instance()->GetRoleStatSystem().SetCachedValue(stat);
    }

    ORVGame* game;
    DungeonWave* wave;
};

TEST_F(StageFlow, LeftAloneTheHeroPassesTheFirstBossAndFightsOn) {
    ASSERT_TRUE(PlayUntil([] { return std::cmp_greater(Save().GetStage(), Option("FIRST_BOSS_OPEN_STAGE")); }, 360));
    EXPECT_EQ(Save().GetGamePlayData().wavefailCount, 0);

    int waves = 0;
    auto heard = OrvaneGameEventManager::Instance()->RegisterEventHandler(WaveEvent::WaveStart, [&] { ++waves; });
    for (int minute = 0; minute < 7; ++minute) {
        PlayFor(60);
        ASSERT_GT(std::exchange(waves, 0), 0) << "in minute " << minute << ", on stage " << Save().GetStage();
    }
}

TEST_F(StageFlow, TheSeamGoesBlackRebuildsAndLetsTheHeroWalkIn) {
    ASSERT_TRUE(WatchUntil([] { return !Enemies().empty(); }, 2));
    game->EnterStage(Wave);

    PlayFor(.4);
    EXPECT_EQ(game->_sprInGameFade->color.a, 1);
    EXPECT_TRUE(Enemies().empty());
    EXPECT_EQ(Save().GetStage(), 1) << "what the black kills does not count";

    PlayFor(1.15);
    EXPECT_NEAR(game->_roleEntity->GetPosition().x, 0, .3);
    PlayFor(1.85);
    EXPECT_NEAR(game->_roleEntity->GetPosition().x, 5.2, .01);
    EXPECT_FALSE(game->_sprInGameFade->IsActive());
    EXPECT_FALSE(game->_isPlaying);

    PlayFor(.2);
    EXPECT_TRUE(game->_isPlaying && wave->play);
}

TEST_F(StageFlow, TheMusicStopsAtADeathADungeonAndARebirthAndComesBackWithTheNextStage) {
    RoleEntity& hero = *game->_roleEntity;
    auto isHeard = [] { return ORVSound::ins->bgmList.front().IsPlaying(); };

    struct End {
        const char* name;
        std::function<void()> begin;
        std::function<bool()> hasBegun;
    };

    const End ends[] = {{"death", [&] { hero.ForceDeath(); }, [&] { return hero.IsDeath(); }},
                        {"dungeon", [&] { game->EnterStage(Gold); }, [&] { return game->_stageType == Gold; }},
                        {"rebirth", [&] { game->Rebirth(); }, [&] { return hero._state == eState::Return; }}};
    for (const End& end : ends) {
        for (bool isStageChanging : {false, true}) {
            SCOPED_TRACE(fmt::format("{}, as a stage changes: {}", end.name, isStageChanging));
            game->EnterStage(Wave);
            AwaitRun();
            if (isStageChanging) game->EnterStage(Wave);

            end.begin();
            ASSERT_TRUE(PlayUntil(end.hasBegun, 8));
            EXPECT_FALSE(isHeard());
            ASSERT_TRUE(PlayUntil([&] { return ORVGame::IsPlaying() && !hero.IsDeath(); }, 20));
            EXPECT_TRUE(isHeard());
        }
    }
}

TEST_F(StageFlow, AShortVisitCountsAsADayOfPlay) {
    PlayerData::Profile& profile = Save().GetPlayerData().profile;
    profile.lastDay = "2026/01/04 23:00:00";
    Enter(2);
    EXPECT_EQ(profile.dayCount, 1);
}

TEST_F(StageFlow, ADefeatIsToldUntilItIsReadOrTheNextSeam) {
    ASSERT_TRUE(WatchUntil([] { return ORVGame::IsPlaying() && !Enemies().empty(); }, 4));
    game->OnFailStage(Wave, FailReason::TimeOut);
    HitInfo late{._damage = 1'000'000};
    EXPECT_FALSE(Enemies().front()->BeHit(late)) << "he has won";
    GameUIController::ShowAlert("local_24");
    PlayFor(1);
    EXPECT_FALSE(AreaOnScreen(Find("_defeat/_advice")).Meets(AreaOnScreen(Find("alertText"))));
    PlayFor(2.4);
    EXPECT_FALSE(IsShown("_sprInGameFade"));
    EXPECT_FALSE(IsShown("_defeat/_cause")) << "the boss has been said to hold out";
    EXPECT_EQ(TextAt("_defeat/_advice"), "Gather strength and go on from stage 1.");
    PlayFor(1);
    EXPECT_FALSE(IsShown("_defeat/_advice"));

    game->OnFailStage(Wave, FailReason::TimeOut);
    PlayFor(1);
    DialogManager::Instance()->Open(DialogType::DialogSettings);
    PlayFor(6);
    DialogManager::Instance()->CloseAll();
    PlayFor(2.5);
    EXPECT_EQ(TextAt("_defeat/_cause"), "Lost last time!") << "another has begun since";
    PlayFor(2);
    EXPECT_FALSE(IsShown("_defeat/_advice"));

    game->OnFailStage(eStageType::Stone, FailReason::StoneBroken);
    PlayFor(1);
    EXPECT_EQ(TextAt("_defeat/_cause"), "The stone broke!");
    EXPECT_EQ(TextAt("_defeat/_advice"), "Gather strength and try again!");
    AwaitRun();
    game->EnterStage(Wave);
    EXPECT_FALSE(IsShown("_defeat/_cause"));

    AwaitRun();
    DialogManager::Instance()->Open(DialogType::DialogSettings);
    game->OnFailStage(eStageType::Stone, FailReason::PlayerDead);
    PlayFor(1);
    EXPECT_EQ(Toast(), "Knocked out! Gather strength and try again!");
}

TEST_F(StageFlow, OnlyTheWayOnInOneLandIsByDay) {
    auto clear = [&](uint64_t stage) {
        Enter(stage);
        wave->Stop();
        game->StageClear({});
    };
    auto isCovered = [&] { return IsShown("_sprInGameFade") && game->_sprInGameFade->color.a == 1; };
    clear(11);
    ASSERT_TRUE(PlayUntil(isCovered, 3));
    EXPECT_FALSE(IsShown("_night"));
    EXPECT_EQ(TextAt("_journey/_number"), "11");
    PlayFor(.6);
    EXPECT_EQ(TextAt("_journey/_number"), "12");

    // A dungeon that overtakes the next stage.
    game->EnterStage(Gold, ORVGame::Entry::Forced);
    PlayFor(.5);
    EXPECT_TRUE(IsShown("_night"));
    EXPECT_FALSE(IsShown("_journey/_number"));

    // A shot that was still under way when the last monster fell.
    clear(11);
    PlayFor(.8);
    Slay(*game->_roleEntity);
    ASSERT_TRUE(PlayUntil(isCovered, 3));
    EXPECT_TRUE(IsShown("_night"));

    constexpr uint64_t lastOfItsLand = 20;
    clear(lastOfItsLand);
    ASSERT_TRUE(PlayUntil(isCovered, 3));
    EXPECT_TRUE(IsShown("_night"));

    // A rebirth, which has another land built behind the cover.
    clear(11);
    ASSERT_TRUE(PlayUntil(isCovered, 3));
    game->Rebirth();
    PlayFor(.1);
    EXPECT_TRUE(IsShown("_night"));
}

TEST_F(StageFlow, ASecondEntryWaitsAThirdIsDroppedAndAForcedOneOvertakes) {
    auto secondsUntilRun = [&](ORVGame::Entry later) {
        double begin = GameClock::Get().Now();
        game->EnterStage(Wave);
        PlayFor(2);
        game->EnterStage(Wave, later);
        if (later == ORVGame::Entry::InTurn) game->EnterStage(Gold);
        AwaitRun();
        return GameClock::Get().Now() - begin;
    };
    EXPECT_NEAR(secondsUntilRun(ORVGame::Entry::InTurn), 7, .15);
    EXPECT_EQ(game->_stageType, Wave);
    EXPECT_NEAR(secondsUntilRun(ORVGame::Entry::Forced), 5.5, .15);
}

TEST_F(StageFlow, AStepThatFailsEndsInARunningWave) {
    AllowErrors("is absent");
    auto failOnce = [&](auto& field) {
        auto kept = std::exchange(field, {});
        size_t errors = log->Lines(LogLevel::Error).size();
        game->EnterStage(Wave);
        EXPECT_TRUE(PlayUntil([&] { return log->Lines(LogLevel::Error).size() > errors; }, 4));
        field = kept;
        AwaitRun();
    };
    failOnce(game->_sprInGameFade);     // the entry
    failOnce(game->backgroundSpawner);  // the rebuild
    failOnce(game->_dungeonList[0]);    // the start of the run
}

TEST_F(StageFlow, ADeathAtAnyMomentOfTheSeamEndsInARunningWave) {
    for (double seconds : {0., .6, 1.4, 2., 3.1, 4.9}) {
        SCOPED_TRACE(seconds);
        wave->Stop();
        game->StageClear({});
        PlayFor(seconds);
        Slay(*game->_roleEntity);

        ASSERT_TRUE(PlayUntil([&] { return game->_isPlaying && wave->play && !game->_roleEntity->IsDeath(); }, 12));
    }
}

TEST_F(StageFlow, AWaveIsClearedByItsLastKill) {
    Enter(11);
    int clears = 0, kills = 0;
    auto heard = game->OnEventClearStage.Subscribe([&] { ++clears; });
    ASSERT_TRUE(WatchUntil(
        [&] {
            for (auto enemy : Enemies()) {
                Slay(*enemy);
                ++kills;
            }
            return !wave->play;
        },
        10));

    EXPECT_EQ(kills, 11);
    EXPECT_EQ(Save().GetStage(), 12);
    AwaitRun();
    EXPECT_EQ(clears, 1);
    EXPECT_EQ(Save().GetGamePlayData().maxReachedStage, 12);
}

TEST_F(StageFlow, ABossHasItsTimeAndWhatPickUpsAdd) {
    Enter(35);
    ASSERT_TRUE(WatchUntil([] { return !Enemies().empty(); }, 2));
    double begin = GameClock::Get().Now();
    EXPECT_TRUE(Enemies().front()->IsBoss());

    for (auto* pickUp : ORVObjectPool::Instance()->GetNode().Children())
        if (pickUp->Find<Technique>()) pickUp->SetActive(false);
    wave->AddBossTimer(10);
    ASSERT_TRUE(WatchUntil([&] { return !wave->play; }, 50));
    EXPECT_NEAR(GameClock::Get().Now() - begin, 40, .2);
    EXPECT_EQ(Save().GetStage(), 35 - Option("DEATH_DOWN_STAGE_CNT"));

    PlayFor(.8);
    EXPECT_GT(Find<Gauge>("BattleBars/sliders").Value(), .5f) << "the black has not beaten the boss";
    AwaitRun();
}

TEST_F(StageFlow, TheViewWidensUntilAKingHasLanded) {
    constexpr uint64_t kings = 10;
    float& size = game->_mainCamera->camera.size;
    float usual = size;
    auto awaitLanding = [&] {
        Enter(kings);
        ASSERT_TRUE(WatchUntil([] { return !Enemies().empty(); }, 3));
        PlayFor(.1);
        EXPECT_GT(size, usual * 1.3f);
        EXPECT_TRUE(Utils::CheckObjectIsInCamera(Enemies().front()->GetNode()));
    };

    awaitLanding();
    PlayFor(2);
    EXPECT_NEAR(size, usual, .01f);

    awaitLanding();
    game->Rush();
    ASSERT_TRUE(PlayUntil([] { return !ORVGame::IsHeroAway(); }, 20));
    PlayFor(1);
    EXPECT_NEAR(size, usual, .01f) << "the rush gives back what it has found";

    awaitLanding();
    Touches::Get().Scroll({}, -100);
    PlayFor(2);
    EXPECT_GT(size, usual * 1.3f) << "the player may zoom out meanwhile";
}

TEST_F(StageFlow, WhereverABossLandsHeIsInThePicture) {
    Touches::Get().Scroll({}, 100);
    for (int landings = 0; landings < 20; ++landings) {
        Enter(35);
        ASSERT_TRUE(WatchUntil([] { return !Enemies().empty(); }, 3));
        PlayFor(.4);
        EXPECT_TRUE(Utils::CheckObjectIsInCamera(Enemies().front()->GetNode()));
    }
}

TEST_F(StageFlow, ABossWaveHasAtMostOnePickUpOfEachKind) {
    ChangeHeroStat([](Stat& stat) { stat.add_gimmick_cnt = 20; });
    wave->Stop();
    SetStages(15, 15);
    wave->Init();

    std::vector<Technique*> pickUps;
    ORVObjectPool::Instance()->GetNode().CollectBelow(pickUps);
    EXPECT_EQ(pickUps.size(), 7);
}

TEST_F(StageFlow, AFastBossKillJumpsFiveStages) {
    struct Case {
        uint64_t best;
        WaveClearInfo clear;
        uint64_t after;
    } cases[] = {{100, {.IsBossWave = true, .ElapsedBossTime = 2}, 105},
                 {120, {.IsBossWave = true, .ElapsedBossTime = 2}, 105},
                 {100, {.IsBossWave = true, .ElapsedBossTime = 3}, 101},
                 {100, {}, 101}};

    for (auto [best, clear, after] : cases) {
        SetStages(100, best);
        ChangeHeroStat([](Stat& stat) { stat.boss_fast_kill_jump = 3; });
        game->StageClear(clear);
        EXPECT_EQ(Save().GetStage(), after);
    }
}

TEST_F(StageFlow, OnlyBeatenGroundIsSkipped) {
    Save().GetEliteDataSet().GetEliteData(int(MasteryNode::StageSkipChance))->lv = 1000;
    ASSERT_GE(Mastery(MasteryNode::StageSkipChance), 100);

    for (auto [stage, after] : {std::pair(91, 93), std::pair(101, 102)}) {
        SetStages(stage, 101);
        game->StageClear({});
        EXPECT_EQ(Save().GetStage(), after);
    }
}

TEST_F(StageFlow, WhoLosesToEveryBossGetsBackToMonstersThatPay) {
    Enter(20);
    for (int defeats = 0; wave->isBoss; ++defeats) {
        ASSERT_LT(defeats, 5) << "stuck on stage " << Save().GetStage();
        game->OnFailStage(Wave, FailReason::TimeOut);
        AwaitRun();
    }
}

TEST_F(StageFlow, ANovicesDefeatsAreForgottenOrSpentOnTheGuide) {
    ASSERT_EQ(Option("NOVICE_STAGE_FAIL_COUNT_THRESHOLD"), 2);
    const int& failures = MainController::Instance()->session.StageFailCount;
    auto lose = [&] {
        DialogManager::Instance()->CloseAll();
        game->OnFailStage(Wave, FailReason::PlayerDead);
        AwaitRun();
        wave->Stop();
    };

    lose();
    PlayFor(Option("NOVICE_STAGE_FAIL_COUNT_TIMEOUT") - 10);
    EXPECT_EQ(failures, 1);
    PlayFor(15);
    EXPECT_EQ(failures, 0);

    lose();
    EXPECT_EQ(failures, 1);
    lose();
    EXPECT_EQ(failures, 0);
}

TEST_F(StageFlow, ADefeatDropsBelowTheSafeStageOnlyWhenRebirthIsKnown) {
    int safe = Option("NOT_STAGE_DOWN_LIMIT"), drop = Option("DEATH_DOWN_STAGE_CNT");
    auto lose = [&](int stage) {
        SetStages(stage, safe + 20);  // not far enough for the lesson on rebirth
        game->OnFailStage(Wave, FailReason::PlayerDead);
        game->OnFailStage(Wave, FailReason::PlayerDead);  // during the change: it does not count
        AwaitRun();
        return int(Save().GetStage());
    };
    Save().RemoveDialogueHistory(Dialogue::Rebirth);
    EXPECT_EQ(lose(safe + 20), safe + 20 - drop);
    EXPECT_EQ(lose(safe + 1), safe);
    EXPECT_EQ(lose(safe), safe);

    Save().AddDialogueHistory(Dialogue::Rebirth);
    EXPECT_EQ(lose(safe + 1), safe + 1 - drop);
    EXPECT_EQ(Save().GetGamePlayData().wavefailCount, 4);
}

TEST_F(StageFlow, ARelicStrengthensTheHeroWhoRisesAfterADefeat) {
    auto& rows = SpecDataController::Instance()->Spec().spec_relics;
    int relic = std::ranges::find(rows, int(RelicEffect::AttackPerByTopSkins), &RelicsSpecData::stats_1)->id;
    Save().GetRelicsDataSet().relicDatas.push_back(std::make_shared<RelicData>(RelicData{.id = relic, .level = 1}));
    Save().GetRelicsDataSet().RefreshStatData();

    game->_roleEntity->ForceDeath();
    ASSERT_TRUE(PlayUntil([this] { return !game->_isPlaying; }, 5));
    AwaitRun();
    EXPECT_TRUE(game->_roleEntity->Has(eCCType::DamagePerUp));
}

TEST_F(StageFlow, ANewLandShowsItsBannerOnce) {
    auto& rows = SpecDataController::Instance()->GetWaveRewardSpecDatas();
    auto last = std::ranges::find(rows, 2, &WaveRewardSpecData::monster_id) - 1;
    SetStages(last->wave + 1, last->wave + 1);

    game->EnterStage(Wave);
    PlayFor(1);
    EXPECT_EQ(TextAt("_txtBgName"), ToLocalizedString("bg_title_2"));
    AwaitRun();
    EXPECT_EQ(game->_targetBossIdx, 2);

    game->EnterStage(Wave);
    PlayFor(1);
    EXPECT_FALSE(IsShown("_txtBgName"));
    AwaitRun();

    game->OnFailStage(Wave, FailReason::PlayerDead);  // back into the first land
    AwaitRun();
    game->EnterStage(Wave);
    PlayFor(1);
    EXPECT_FALSE(IsShown("_txtBgName")) << "the hero has fought there already";
}

TEST_F(StageFlow, ANewLandThatBeganBehindAWindowIsNamedAsSoonAsThatCloses) {
    auto& rows = SpecDataController::Instance()->GetWaveRewardSpecDatas();
    auto last = std::ranges::find(rows, 2, &WaveRewardSpecData::monster_id) - 1;
    auto isNamedWithin = [](double seconds) { return PlayUntil([] { return IsShown("_txtBgName"); }, seconds); };

    for (bool isLostBehindIt : {true, false}) {
        SetStages(last->wave + 1, last->wave + 1);
        Open(DialogType::DialogRole);
        game->EnterStage(Wave);
        EXPECT_FALSE(isNamedWithin(3));
        AwaitRun();
        if (isLostBehindIt) {
            game->OnFailStage(Wave, FailReason::TimeOut);  // back into the first land
            AwaitRun();
        }

        DialogManager::Instance()->CloseAll();
        EXPECT_EQ(isNamedWithin(1), !isLostBehindIt);
    }
    EXPECT_EQ(TextAt("_txtBgName"), ToLocalizedString("bg_title_2"));

    PlayFor(3);
    game->EnterStage(Wave);
    EXPECT_FALSE(isNamedWithin(3));
}

TEST_F(StageFlow, TheHeroSpeaksOnceTheNewLandHasBeenNamed) {
    auto& rows = SpecDataController::Instance()->GetWaveRewardSpecDatas();
    RoleEntity& hero = *game->_roleEntity;
    for (auto [land, secondsBehindWindow] : {std::pair{2, 1.}, {3, 5.}}) {  // in the dark, and in the battle
        auto first = std::ranges::find(rows, land, &WaveRewardSpecData::monster_id);
        SetStages(std::prev(first)->wave + 1, std::prev(first)->wave + 1);
        Open(DialogType::DialogRole);
        game->EnterStage(Wave);
        PlayFor(secondsBehindWindow);
        hero.Speech("speech_1", /*duration=*/1, /*scale=*/1, /*overwrite=*/false);
        DialogManager::Instance()->CloseAll();

        ASSERT_TRUE(PlayUntil([] { return IsShown("_txtBgName"); }, 5));
        EXPECT_FALSE(hero.IsSpeeching()) << land;
        hero.Shout("speech_2", /*duration=*/1);
        ASSERT_TRUE(PlayUntil([&] { return hero.IsSpeeching(); }, 5));
        EXPECT_TRUE(hero.Words()) << "a shout that nobody could see has silenced him";
        EXPECT_FALSE(IsShown("_txtBgName"));
    }
}

TEST_F(StageFlow, LevelsThatComeTogetherShareOneDialog) {
    PlayerData& data = Save().GetPlayerData();
    int64_t need = -data.exp;
    for (; data.obscuredlevel < 4; ++data.obscuredlevel) need += data.GetNeedExp();
    data.obscuredlevel = 1;

    int levels = 0;
    auto heard = game->OnEventLevelUp.Subscribe([&] { ++levels; });
    uint64_t gems = Save().GetCurrency(CurrencyType::GEM);
    game->AddExp(int(need));

    EXPECT_EQ(levels, 3);
    EXPECT_EQ(Save().GetCurrency(CurrencyType::GEM) - gems, 50 + 75 + 100);
    EXPECT_EQ(std::tuple(game->_levelUpStartLv, game->_levelUpJewel, game->_levelUpPoint), std::tuple(1, 225, 3));
}

TEST_F(StageFlow, ALevelWonWithTheLastKillIsToldInTheNextRun) {
    AwaitRun();
    game->StageClear({});
    game->AddExp(int(Save().GetPlayerData().GetNeedExp()));
    PlayFor(3);
    EXPECT_FALSE(DialogManager::IsAnyOpened());

    AwaitRun();
    PlayFor(.1);
    EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogReward));
}

TEST_F(StageFlow, ALevelIsSeenThoughAbilitiesAreStillBeingPressed) {
    auto isTold = [] { return DialogManager::IsOpened(DialogType::DialogReward); };
    auto cast = [] { ClickAt(AreaOnScreen(Find("_joysticks[0]")).Centre()); };
    AwaitRun();
    game->AddExp(int(Save().GetPlayerData().GetNeedExp()));
    ASSERT_TRUE(PlayUntil(isTold, 5));
    for (int casts = 0; casts < 5; ++casts) {
        PlayFor(.5);
        cast();
    }
    EXPECT_TRUE(isTold());

    PlayFor(1);
    cast();
    EXPECT_FALSE(isTold()) << "a touch anywhere closes it";
}

TEST_F(StageFlow, NoLevelIsToldWhileABossesClockRuns) {
    Enter(Option("FIRST_BOSS_OPEN_STAGE"));
    ASSERT_TRUE(WatchUntil([this] { return wave->IsBossFighting(); }, 12));
    game->AddExp(int(Save().GetPlayerData().GetNeedExp()));
    PlayFor(3);
    EXPECT_FALSE(DialogManager::IsOpened(DialogType::DialogReward));

    Enter(1);
    PlayFor(.1);
    EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogReward));
}

TEST_F(StageFlow, WhoFallsFromBossToBossHearsOfHisLevelAsTheNextOneComes) {
    Enter(45);
    game->AddExp(int(Save().GetPlayerData().GetNeedExp()));
    ASSERT_TRUE(WatchUntil([this] { return wave->IsBossFighting(); }, 12));
    EXPECT_FALSE(DialogManager::IsOpened(DialogType::DialogReward));

    game->OnFailStage(Wave, FailReason::TimeOut);
    AwaitRun();
    PlayFor(.1);
    EXPECT_TRUE(wave->IsBossComing());
    EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogReward));
}

TEST_F(StageFlow, LevelsThatWaitAsTheGameIsClosedAreToldAtTheNextStartAndPaidOnce) {
    Open(DialogType::DialogReinforce);
    for (int level = 2; level <= 3; ++level) game->AddExp(int(Save().GetPlayerData().GetNeedExp()));
    uint64_t gems = Gems();

    for (bool isTold : {true, false}) {
        Save().Save();
        PlayFor(.1);
        Start();
        PlayFor(.1);
        ASSERT_EQ(DialogManager::IsOpened(DialogType::DialogReward), isTold);
        EXPECT_EQ(std::tuple(game->_levelUpStartLv, game->_levelUpJewel, game->_levelUpPoint),
                  isTold ? std::tuple(1, 125, 2) : std::tuple(0, 0, 0));
        EXPECT_EQ(Gems(), gems);
    }
}

TEST_F(StageFlow, ALevelWonInASideDungeonIsToldInTheNextWaveAlsoAfterARestart) {
    for (bool isClosed : {false, true}) {
        game->EnterStage(Gold);
        ASSERT_TRUE(PlayUntil([this] { return game->_isPlaying && game->_stageType == Gold; }, 12));
        game->AddExp(int(Save().GetPlayerData().GetNeedExp()));
        PlayFor(3);
        EXPECT_FALSE(DialogManager::IsAnyOpened());

        if (isClosed) {
            Save().Save();
            PlayFor(.1);
            Start();
        } else {
            game->EnterStage(Wave);
            AwaitRun();
        }
        PlayFor(.1);
        EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogReward));
    }
}

TEST_F(StageFlow, TheFirstLevelsOfAWeaponUnlockItsAbilities) {
    auto bow = Save().GetWeaponProficiency(eWeaponClass::Bow);
    bow->exp = bow->GetNeedExp();
    bow->AddExp();

    EXPECT_EQ(Save().GetAbility(4 + bow->level)->level, 1);
    EXPECT_EQ(Save().GetAbility(5 + bow->level)->level, 0);

    auto known = Save().GetAbility(5 + bow->level);
    known->Reset();
    bow->exp = bow->GetNeedExp();
    bow->AddExp();
    EXPECT_EQ(known->level, 1) << "its levels cost stones";
}

TEST_F(StageFlow, AClearedDungeonPaysAndKeepsItsHighestLevel) {
    Save().SetClearDiff(SideDungeon::Gold, 5);
    game->_diff = 2;
    game->_goldStageCount = 700;
    uint64_t gold = Save().GetCurrency(CurrencyType::GOLD), gems = Save().GetCurrency(CurrencyType::GEM);

    game->DungeonClearReward(Gold);
    game->DungeonClearReward(Stone);
    EXPECT_EQ(Save().GetCurrency(CurrencyType::GOLD) - gold, 700);
    EXPECT_EQ(Save().GetCurrency(CurrencyType::GEM) - gems, 50);
    EXPECT_EQ(Save().GetClearDiff(SideDungeon::Gold), 5);
    EXPECT_EQ(Save().GetClearDiff(SideDungeon::Jewel), 3);
}

TEST_F(StageFlow, TheEquipmentDungeonPaysDiceFromItsSixteenthLevelAndSellsWhatDoesNotFit) {
    EquipmentInventory& bag = Save().GetEquipmentInventory();
    size_t pieces = bag.itemList.size();
    game->_diff = 14;
    game->DungeonClearReward(Eq);
    EXPECT_EQ(bag.itemList.size() - pieces, Option("DUNGEON_EQ_REWARD_CNT_15"));
    EXPECT_EQ(Save().GetCurrency(CurrencyType::TRANSCENDENCE_DICE), 0);

    while (bag.Add(std::make_shared<EquipmentItem>(1, 1, 0))) {
    }
    uint64_t gold = Save().GetCurrency(CurrencyType::GOLD);
    game->_diff = 15;
    game->DungeonClearReward(Eq);
    EXPECT_GT(Save().GetCurrency(CurrencyType::GOLD), gold);
    EXPECT_EQ(Save().GetCurrency(CurrencyType::TRANSCENDENCE_DICE), Option("DUNGEON_EQ_REWARD_DICE_CNT_16"));
}

TEST_F(StageFlow, OnlyTheFirstScrollsAreExplainedOnceTheirDialogIsClosed) {
    int lessons = 0;
    auto heard = OrvaneGameEventManager::Instance()->RegisterEventHandler(TriggerEvent::FirstCurrencyAcquisition,
                                                                          [&] { ++lessons; });
    wave->Stop();
    game->_diff = 2;
    for (int clears : {1, 2}) {
        game->DungeonClearReward(Relics);
        EXPECT_EQ(Save().GetCurrency(CurrencyType::EQUIPMENT_STONE), 15 * clears);
        PlayFor(3.5);
        EXPECT_EQ(lessons, clears - 1);

        Press(Key::Escape);
        PlayFor(3.5);
        EXPECT_EQ(lessons, 1);
    }
}

TEST_F(StageFlow, ABeatenMasterOpensTheNextFloorOfItsClassOnly) {
    const TitleSpecData& title = SpecDataController::Instance()->Spec().spec_title.front();
    MainController::Instance()->session._sellectedDungeonMasterTitleSpec = &title;
    game->DungeonClearReward(Master);
    PlayFor(.1);

    for (int weaponClass = 1; weaponClass <= 4; ++weaponClass) {
        EXPECT_EQ(Save().GetDungeonMasterDataSet().GetDungeonDataByWeaponClass(weaponClass)->clearedLevel,
                  weaponClass == title.weapon_class ? 1 : 0);
    }
}

TEST_F(StageFlow, WhatWasWonIsInTheSaveWithTheWinAndIsShownAMomentLater) {
    const TitleSpecData& title = SpecDataController::Instance()->Spec().spec_title.front();
    MainController::Instance()->session._sellectedDungeonMasterTitleSpec = &title;
    game->_goldStageCount = 700;
    auto owned = [&] {
        return std::tuple(
            Save().GetCurrency(CurrencyType::GOLD), Gems(), Save().GetEquipmentInventory().itemList.size(),
            Save().GetCurrency(CurrencyType::EQUIPMENT_STONE),
            Save().GetDungeonMasterDataSet().GetDungeonDataByWeaponClass(title.weapon_class)->clearedLevel);
    };

    wave->Stop();
    for (eStageType won : {Gold, Eq, Stone, Relics, Master}) {
        SCOPED_TRACE(NameOf(won));
        auto before = owned();
        game->_stageType = won;
        game->StageClear({});
        auto after = owned();
        EXPECT_NE(after, before);
        EXPECT_TRUE(FileStore().GetText(PlayerDataController::localPath) == Save().GetPlayerDataString());

        PlayFor(.7);
        EXPECT_FALSE(DialogManager::IsAnyOpened());
        PlayFor(.2);
        EXPECT_TRUE(DialogManager::IsOpened(DialogType::DialogReward));
        EXPECT_EQ(owned(), after);
        DialogManager::Instance()->CloseAll();
    }
}

TEST_F(StageFlow, ALongSideRunIsSavedOnItsWay) {
    game->EnterStage(Gold);
    ASSERT_TRUE(PlayUntil([this] { return game->_isPlaying && game->_stageType == Gold; }, 12));
    PlayFor(10);  // until its beginning is saved

    Slay(*Enemies().front());
    PlayFor(10);
    auto stored = ReadSave(FileStore().GetText(PlayerDataController::localPath)).player;
    EXPECT_EQ(stored->monsterKillCnt, Save().GetPlayerData().monsterKillCnt);
}

TEST_F(StageFlow, FreeEntriesComeBackOnANewDayOnly) {
    FileStore().SetInt("Dungeon0", -1);
    PlayFor(2);
    EXPECT_EQ(FileStore().GetInt("Dungeon0"), -1);

    FileStore().SetInt("lastDay", FileStore().GetInt("lastDay") - 1);
    PlayFor(2);
    EXPECT_EQ(FileStore().GetInt("Dungeon0"), Option("GOLD_DUNGEON_FREE_ENTER_COUNT"));
}

TEST_F(StageFlow, PackagesHaveADotForEachStepThatIsDue) {
    auto litSteps = [&] {
        game->RefreshShopNoti();
        std::string steps;
        for (std::string step : {"1", "2", "3"})
            if (MainController::Instance()->GetNotification("shop/level" + step)->Value()) steps += step;
        return steps;
    };
    Save().Option().shopOpened = true;
    Save().GetPlayerData().obscuredlevel = Option("LEVEL_UP_PACKAGE_1_LEVEL_2");
    EXPECT_EQ(litSteps(), "");
    EXPECT_FALSE(MainController::Instance()->GetNotification(NotificationPath::FreeGems)->Value());

    Save().GetPlayerData()._bestStageObscured = Option("SEASONPASS_OPEN_STAGE");
    Save().GetShopProduct()._levelPackPurchase = 1;
    EXPECT_EQ(litSteps(), "12");
    EXPECT_TRUE(MainController::Instance()->GetNotification(NotificationPath::FreeGems)->Value());
    Save().GetShopProduct().LevelPackReceive(/*id=*/1, /*packType=*/1);
    EXPECT_EQ(litSteps(), "2");

    Save().GetPlayerData().obscuredlevel = Option("LEVEL_UP_PACKAGE_2_LEVEL_1");
    Save().GetShopProduct()._levelPackPurchase2 = 1;
    EXPECT_EQ(litSteps(), "23") << "the second package is not shown yet";
    for (int step = 2; step <= Option("LEVEL_UP_PACKAGE_1_MAX_LEVEL"); ++step)
        Save().GetShopProduct().LevelPackReceive(step, /*packType=*/1);
    EXPECT_EQ(litSteps(), "1");

    Save().GetShopProduct()._cardPackPurchased = 1;
    Save().Option().monsterCardOpened = true;
    Save().GetPlayerData()._bestStageObscured = Option("CARD_POINT_PACKAGE_1_STAGE_2");
    EXPECT_EQ(litSteps(), "12");
}

TEST_F(StageFlow, ACoinFliesAboveTheCounterThatItIsBoundForAndCountsWhenItLands) {
    game->StopDungeon();
    Save().SetGold(1000);
    PlayFor(.4);
    Save().AddGold(500);
    Lease<Node> coin = EffectController::CreateFx("DownGold");
    coin->Find<DownGold>()->Init(game->_roleEntity->GetPosition(), /*gold=*/500);
    PlayFor(.1);

    Node &flying = *coin, &counter = *GameController::Instance()->_tsGoldDropPos;
    EXPECT_GT(CanvasOf(flying)->order, CanvasOf(counter)->order);
    ASSERT_TRUE(PlayUntil([&] { return !coin; }, 2.3));
    EXPECT_LT(Distance(game->_mainCamera->View() * flying.Position(), PlaceOnScreen(counter)), 50);
    EXPECT_LT(TextAt("_counters[0]/amount"), "1,100");
    PlayFor(.4);
    EXPECT_EQ(TextAt("_counters[0]/amount"), "1,500");
}

TEST_F(StageFlow, AMateLendsTheStatsOfItsGrades) {
    auto& rows = SpecDataController::Instance()->Spec().spec_mate_ability;
    auto row = std::ranges::find(rows, 1011, &MateAbilitySpecData::stats_1);
    ASSERT_NE(row, rows.end());
    auto mate = Mate::Create(row->mate_id, row->grade);
    Save().AddMate(mate);
    ASSERT_TRUE(Save().TryEquipMate(*mate, 1, Save().GetSelectedMatePresetId()));

    OrvaneGameEventManager::SendEvent(MateEvent::EquipMate, 0);
    OrvaneGameEventManager::SendEvent(MateEvent::RefreshMate, 0);
    const Stat& lent = MainController::Instance()->GetRoleStatSystem().mateStatSystem->value;
    EXPECT_FLOAT_EQ(lent.attack_damage_per, float(row->n_value_1) * .01f);
}
}
}
