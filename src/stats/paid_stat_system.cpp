#include "paid_stat_system.h"

#include "data/save/game_play_data.h"
#include "data/save/player_data_controller.h"

namespace Orvane {

void PaidStatSystem::UpdateValue() {
    value = {};
    if (PlayerDataController::Instance()->GetGamePlayData().GrowUpPackageEnabled())
        value.stage_gold_add_per = GamePlayData::EffectOfGrowUpPackage().stageGoldPer;
    StatSystem::UpdateValue();
}
}
