#include "stage/screens/hud_keys.h"

#include "core/texts.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "stage/orv_game.h"
#include "support/played_game.h"
#include "ui/bounce_only_first_icon.h"

namespace Orvane {
namespace {
class KeysOfTheHud : public PlayedGame {
protected:
    void SetUp() override {
        StartGame();
        ASSERT_TRUE(PlayUntil(ORVGame::IsPlaying));
    }
};

TEST_F(KeysOfTheHud, TheIconOfAnEventPulsesUntilItsKeyIsPressed) {
    Save().GetPlayerData()._bestStageObscured = 400;
    Save().GetBiweeklyEventDataSet().CheckNowOpenedEvent();
    HudKeys::Instance()->UpdateSeasonEventIcon();
    HudKeys::Instance()->UpdateBiweeklyEventIcon();
    PlayFor(1);

    for (std::string key : {"_goEventBtn", "_goBiweeklyEventBtn"}) {
        SCOPED_TRACE(key);
        Node& icon = Find(key).FindBelow<BounceOnlyFirstIcon>()->GetNode();
        EXPECT_TRUE(PlayUntil([&] { return icon.Scale().x > 1.15f; }, 2));

        Click(key);
        PlayFor(.3);
        EXPECT_EQ(icon.Scale().x, 1);
        DialogManager::Instance()->CloseAll();
    }
}

TEST_F(KeysOfTheHud, KeysShowFromTheirStagesOn) {
    auto reach = [&](int stage) {
        Save().GetPlayerData()._bestStageObscured = stage;
        HudKeys::Instance()->RefreshDungeonTitleUI(eStageType::Wave);
    };
    const std::tuple<const char*, const char*, int> gates[] = {{"_goVipBtn", "SEASONPASS_OPEN_STAGE", 0},
                                                               {"_goSeasonPassBtn", "SEASONPASS_OPEN_STAGE", 0},
                                                               {"_goCloverBtn", "CLOVER_UNLOCK_STAGE", 1}};
    for (auto [key, option, beyond] : gates) {
        int stage = SpecDataController::GetOptionValue(option) + beyond;
        reach(stage - 1);
        EXPECT_FALSE(IsShown(key)) << key;
        reach(stage);
        EXPECT_TRUE(IsShown(key)) << key;
    }

    Save().GetGamePlayData().maxReachedStage = SpecDataController::GetOptionValue("MIN_STAGE_FOR_RETURINING");
    Save().GetGamePlayData().returningCount = 1;
    Save().GetPlayerData().rushCnt = 0;
    for (auto [best, refusal] : {std::pair{1, "temp10"}, {200, "temp11"}}) {
        reach(best);
        Click("rushButtonRoot");
        PlayFor(.3);
        EXPECT_EQ(Toast(), ToLocalizedString(refusal));
    }
}

TEST_F(KeysOfTheHud, TheLeftKeysUnfoldFromTheFirstThatTheStageHas) {
    auto shown = [] {
        std::string keys;
        for (std::string key : {"Task", "Posts", "SafeModeController", "Settings", "Close", "Show"})
            if (IsShown("ButtonTabsLeftSide/button" + key)) keys += key + " ";
        return keys;
    };
    EXPECT_EQ(shown(), "Task Show ");
    Click("buttonShow");
    PlayFor(.6);
    EXPECT_EQ(shown(), "Task Posts SafeModeController Settings Close ");

    ORVGame::Instance()->_stageType = eStageType::Gold;
    HudKeys::Instance()->RefreshDailyRwdBtn();
    EXPECT_EQ(shown(), "SafeModeController Settings Close ");
    Click("buttonClose");
    Save().Option().shopOpened = true;
    HudKeys::Instance()->RefreshDailyRwdBtn();
    EXPECT_EQ(shown(), "Posts Show ");
}
}
}
