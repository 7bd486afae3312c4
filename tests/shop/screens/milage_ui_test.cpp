#include "shop/screens/milage_ui.h"
#include "data/save/game_play_data.h"
#include "data/save/mates/mate.h"

#include "data/save/player_data_controller.h"
#include "engine/ui/canvas.h"
#include "rewards/screens/dialog_reward.h"
#include "support/played_game.h"

namespace Orvane {
namespace {
using MileageGauges = PlayedGame;

TEST_F(MileageGauges, ExplainThemselvesUntilTheyAreFullAndThenPayWithTheFirstPrizeTheBest) {
    UseScreen();
    StartWithoutMonsters();
    auto player = PlayerDataController::Instance();
    auto& rewards = *DialogManager::Instance()->GetDialog<DialogReward>(DialogType::DialogReward);
    Node& host = Open(DialogType::DialogExit).GetNode();

    const struct {
        std::string prefab;
        void (PlayerDataController::*add)(int);
        int target;
        int GamePlayData::* claims;
    } gauges[] = {
        {"MateSummonUI", &PlayerDataController::AddMateMilage, 100, &GamePlayData::mateMileageRewardedCountNew},
        {"UIEquipmentSummon", &PlayerDataController::AddEquipmentMilage, 300,
         &GamePlayData::equipmentMileageRewardedCountNew},
    };

    for (auto& [prefab, add, target, claims] : gauges) {
        Node& gauge = Prefabs::Get().Make(prefab, &host);
        gauge.EditPlacement([](Placement& place) { place.at.y = 500; });
        (*player.*add)(target - 1);
        Click("buttonReward");
        PlayFor(.3);
        Picture(MADE_FOLDER "/mileage-" + prefab + ".png");
        EXPECT_NEAR(PlaceOnScreen(Find(prefab + "/detailDialogRoot")).y, 0, 1);
        Click("buttonCloseDetail");
        EXPECT_EQ(player->GetGamePlayData().*claims, 0);

        (*player.*add)(target / 2 + 1);
        PlayFor(.3);
        Picture(MADE_FOLDER "/mileage-full-" + prefab + ".png");
        Click("buttonReward");
        EXPECT_EQ(player->GetGamePlayData().*claims, 1);
        EXPECT_EQ(Find<Gauge>(prefab + "/slider").Value(), .5f);

        ASSERT_TRUE(PlayUntil([&] { return rewards.IsFxEnd(); }));
        rewards.Close();
        gauge.Destroy();
    }
    EXPECT_EQ(player->GetAllMates().back()->grade, 5);
}
}
}
