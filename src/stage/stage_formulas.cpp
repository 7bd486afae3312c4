#include "stage_formulas.h"

#include "data/save/equipment/equipped_weapon.h"
#include "data/save/game_play_data.h"
#include "data/save/growth/growth_costs.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/numbers.h"
#include "stats/bonuses.h"
#include "stats/role_stat_system.h"

namespace Orvane {
using enum RelicEffect;

int Utils::GetWaveMonsterCnt(uint64_t stage) { return stage < 200 ? int(stage / 10 + 10) : 30; }

float Utils::GetBossMaxTime() { return 30 + Relic(BossSeconds); }

Vec2 Utils::EndPosCheck(Vec2 endPos) {
    return {std::clamp(endPos.x, -MAP_SIZE.x, MAP_SIZE.x), std::clamp(endPos.y, -MAP_SIZE.y, MAP_SIZE.y)};
}

uint64_t Utils::GetWaveGold(uint64_t stage) { return GetWaveGoldWith(GrowUpEffect(), stage); }

uint64_t Utils::GetWaveGoldWith(const GrowUpEffect& package, uint64_t stage) {
    float factor = 1 + .01f * Relic(GoldPer);
    factor += .01f * Relic(GoldPerByRelicCount) * float(GetRelicCnt());
    factor += .01f * Relic(GoldPerByWeaponLevel) * float(GetEqWeaponLevel());
    factor += .01f * Mastery(MasteryNode::GoldPer);
    factor += .01f * (HeroStat().stage_gold_add_per + package.stageGoldPer);

    uint64_t plain = stage / 5 + 100;
    float figure = PlayerDataController::Instance()->GetPlayerData().GoldFigure * package.gold;
    return ToWhole<uint64_t>(factor * float(plain) * figure);
}

uint64_t Utils::GetRebirthStone(uint64_t stageCount) {
    uint64_t tens = stageCount / 10;
    uint64_t plain = stageCount < 540 ? 5 * tens + 25 : 3 * tens + 136;
    float factor = 1 + .01f * Relic(RebirthStonePer) + .01f * HeroStat().rebirth_add_stone_per;
    return ToWhole<uint64_t>(float(plain) * factor) + ToWhole<uint64_t>(Relic(RebirthStone));
}

float Utils::GetOfflineStageSec() {
    float saved = Mastery(MasteryNode::OfflineStageSeconds) + Relic(OfflineStageSeconds) + HeroStat().offline_add_speed;
    return std::max(1.f, float(SpecDataController::GetOptionValue("OFFLINE_STAGE_CLEAR_SEC")) - saved);
}

int Utils::GetElitePoint() {
    return int(PlayerDataController::Instance()->GetLevel() - 1 + HeroStat().elite_add_point);
}

int Utils::GetHeroExp(int exp) {
    const PlayerData& player = PlayerDataController::Instance()->GetPlayerData();
    return player.IsHighestLevel() ? 0 : player.ExpWorth(float(exp));
}

std::vector<RewardData> Utils::GetLevelUpReward(int64_t level) {
    std::vector<RewardData> reward = PaidLevelUpReward(level);
    PlayerDataController::Instance()->AddGem(reward.front().cnt, fmt::format("level_up_{}", level), "LevelUp");
    return reward;
}

std::vector<RewardData> Utils::PaidLevelUpReward(int64_t level) {
    int gems = int(std::min<int64_t>(level * 25, 100));
    return {{.itemType = eItemType::Jewel, .cnt = gems}, {.itemType = eItemType::ElitePoint, .cnt = -1}};
}
}
