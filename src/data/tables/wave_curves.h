// Curves of monster health and damage beyond the table of waves, and in the scroll dungeon.
#pragma once
#include <cstdint>

namespace Orvane::Utils {

int64_t GetWaveMonsterHp(uint64_t wave);
int64_t GetWaveMonsterDamage(uint64_t wave);
int64_t GetWaveBossDamage(uint64_t wave);
int64_t GetScrollDungeonHp(uint64_t wave);
}
