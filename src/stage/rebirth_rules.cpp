#include "rebirth_rules.h"

#include "core/timer.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/numbers.h"
#include "stats/bonuses.h"
#include "stats/role_stat_system.h"

namespace Orvane {

uint64_t Utils::RebirthMinStage() { return SpecDataController::GetOptionValue("MIN_STAGE_FOR_RETURINING"); }

bool Utils::IsFarEnoughForRebirth() { return PlayerDataController::Instance()->GetNowBestStage() >= RebirthMinStage(); }

double Utils::RebirthWaitSeconds() {
    return std::max(0., Timer::GetRemained(PlayerDataController::Instance()->GetPlayerData().GetReturnTime()));
}

bool Utils::MayBeReborn() { return IsFarEnoughForRebirth() && RebirthWaitSeconds() == 0; }

uint64_t Utils::RebirthStartStage() {
    auto player = PlayerDataController::Instance();
    uint64_t stage = 1 + ToWhole<uint64_t>(Mastery(MasteryNode::RebirthStartStage));
    stage += ToWhole<uint64_t>(Relic(RelicEffect::RebirthStartStage)) + HeroStat().rebirth_add_stage;

    float share = Mastery(MasteryNode::RebirthStartStagePer) * .01f;
    share += std::trunc(HeroStat().rebirth_start_stage_per) * .01f;
    share += Relic(RelicEffect::RebirthStartStagePer) * .01f;
    stage += ToWhole<uint64_t>(share * float(player->GetNowBestStage()));

    return std::max<uint64_t>(std::min(stage, player->GetBestStage()), 1);
}
}
