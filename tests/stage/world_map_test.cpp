#include "stage/world_map.h"
#include "data/save/player_data.h"

#include "data/tables/spec_data_controller.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"
#include "stage/screens/battle_bars.h"
#include "stage/screens/progress_root_wave.h"
#include "support/played_game.h"
#include "support/running_game.h"

namespace Orvane {
namespace {
using WorldMap::State;
using Segments = RunningGame;

TEST_F(Segments, GoFromLockedToRewarded) {
    Play();
    auto segments = WorldMap::Segments();
    const WorldData& second = segments[1];
    const WorldData& end = segments[segments.size() - 2];
    Data().LockBestLevel = end.wave;

    struct Case {
        const WorldData& segment;
        int best, endClears;
        State state;
    };

    for (const Case& one : {Case{second, second.from, 0, State::Locked},
                            {second, second.from + 1, 0, State::InProgress},
                            {second, second.wave, 0, State::InProgress},
                            {second, second.wave + 1, 0, State::Rewardable},
                            {end, end.wave, 0, State::InProgress},
                            {end, end.wave, 1, State::Rewardable}}) {
        Data()._bestStageObscured = one.best;
        Data().RepeatBestLevelNumber = one.endClears;
        EXPECT_EQ(WorldMap::StateOf(one.segment), one.state) << one.best;
    }

    SetOptions({{"WORLD_MAP_SIZE", 9999}});
    EXPECT_EQ(WorldMap::Segments().size(), tables->GetWaveRewardSpecDatas().size());
}

class TopOfBattle : public PlayedGame {
protected:
    void StartAt(uint64_t stage, uint64_t best) {
        StartGame();
        PlayerDataController::Instance()->GetPlayerData()._stageObscured = stage;
        PlayerDataController::Instance()->GetPlayerData()._bestStageObscured = best;
        PlayerDataController::Instance()->Save();
        StartFight();
    }
};

TEST_F(TopOfBattle, AKingsChestIsClaimedOnceOnTheMap) {
    StartAt(13, 18);
    auto player = PlayerDataController::Instance();
    const Notification& dot = *MainController::Instance()->GetNotification("main/boss_reward");
    EXPECT_FLOAT_EQ(Find<Gauge>("sldWave").Value(), .3f);
    EXPECT_TRUE(dot.Value());

    Click("buttonWorldmap");
    PlayFor(.6);
    uint64_t gems = player->GetCurrency(CurrencyType::GEM);
    Click("DialogWorldMap/buttonReward");
    EXPECT_EQ(player->GetCurrency(CurrencyType::GEM), gems + 50);
    EXPECT_FALSE(IsShown("DialogWorldMap/buttonReward"));
    EXPECT_FALSE(dot.Value());
}

TEST_F(TopOfBattle, AStartOpensTheMatesForWhoeverHasComeFarEnough) {
    StartGame();
    for (int best : {150, 151}) {
        StartAt(1, best);
        EXPECT_EQ(PlayerDataController::Instance()->Option().mateOpened, best == 151);
    }
}

TEST_F(TopOfBattle, TheLastKillFillsTheWaveBar) {
    StartFight();
    ASSERT_TRUE(PlayUntil([] { return !ORVGame::IsPlaying(); }));
    PlayFor(.3);
    EXPECT_EQ(Find<Gauge>("BattleBars/_inGameSlider[0]/sliders").Value(), 1);
    EXPECT_EQ(TextAt("BattleBars/_txtSubDesc"), "0");
}

TEST_F(TopOfBattle, AKeyAtTheEdgeLeadsBackToTheHero) {
    StartAt(3, 200);
    for (const WorldData& segment : WorldMap::Segments()) PlayerDataController::Instance()->AddRewardedWave(segment.id);
    Open(DialogType::DialogWorldMap);
    EXPECT_FALSE(IsShown("quickButtonBest"));

    Click("quickButtonPlayer");
    PlayFor(.5);
    EXPECT_FALSE(IsShown("quickButtonPlayer"));
    EXPECT_TRUE(IsShown("quickButtonBest"));
}

TEST_F(TopOfBattle, TheMapStaysWithTheLatestChests) {
    StartAt(3, 200);
    Open(DialogType::DialogWorldMap);
    Click("quickButtonBest");
    PlayFor(.5);
    Drag("DialogWorldMap/scroller", {300, 0}, 1);
    PlayFor(1);
    Click(*FindAll("DialogWorldMap/buttonReward").back());
    PlayFor(1);
    EXPECT_TRUE(IsShown("quickButtonPlayer"));
}

TEST_F(TopOfBattle, TheMastersBarRunsThroughItsLayersAndOutlivesAnEarlierHiding) {
    StartWithoutMonsters();
    ORVGame::Instance()->_stageType = eStageType::Master;
    auto controls = GameController::Instance();
    controls->SetActiveBossHealthPointBar(true);
    controls->SetActiveBossHealthPointBar(false);
    controls->SetActiveBossHealthPointBar(true);

    controls->ValueChangeSlider(eSliderInGameType::Boss, .5f, "half");
    PlayFor(3);
    EXPECT_EQ(TextAt("BattleBars/textLines[1]"), "X 15");
    EXPECT_NEAR(Find<Gauge>("BattleBars/_inGameSlider[1]/sliders").Value(), 1, .001);
}
}
}
