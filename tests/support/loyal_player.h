// The fixture for the season pass, the VIP levels and the clovers: a game in which they are open and no monster comes.
#pragma once
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "played_game.h"

namespace Orvane {

class LoyalPlayer : public PlayedGame {
protected:
    void SetUp() override {
        constexpr int stageThatOpensAll = 60;
        StartWithoutMonsters();

        Save().GetPlayerData()._bestStageObscured = stageThatOpensAll;
    }

    static void CloseReward() {
        PlayFor(.1);
        ASSERT_TRUE(DialogManager::IsOpened(DialogType::DialogReward));
        DialogManager::Instance()->Close(DialogType::DialogReward);
        PlayFor(.5);
    }
};
}
