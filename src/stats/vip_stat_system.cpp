#include "vip_stat_system.h"

#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane {

void VipStatSystem::UpdateValue() {
    auto player = PlayerDataController::Instance();
    int rows = player->IsSeasonPassOpen() ? player->GetVipLevel() + 1 : 0;  // level 0 has the first

    value = {};
    for (int number = 1; number <= rows; ++number) {
        const VipSpecData& row = *SpecDataController::Instance()->GetVipSpecData(number);
        value.AddValueByKey(row.stat_1, row.stat_value_1);
        value.AddValueByKey(row.stat_2, row.stat_value_2);
        value.AddValueByKey(row.stat_3, row.stat_value_3);
    }
    StatSystem::UpdateValue();
}
}
