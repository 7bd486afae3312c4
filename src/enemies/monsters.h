// The monsters of a stage: how strong they are, how they look in each land, and how one comes onto the field.
#pragma once
#include <span>

#include "battle/orv_pool.h"
#include "battle/stage_type.h"

namespace Orvane {

class Entity;

namespace Utils {
// `diffValue` is the stage of a wave, or the level of a side dungeon from 1. A level that does not exist gives 0.
int64_t GetMonsterHp(eStageType stageType, uint64_t diffValue, bool isBoss);
int64_t GetMonsterAtkDamage(eStageType stageType, uint64_t diffValue, bool isBoss);

std::span<const MonsterColorData> GetMonsterColorData(int idx);  // of the land 1 to 7; none of any other

// A missing prefab has a stand-in; one that is no unit throws. The caller adds skin and death handler, the handler once
// it is switched on.
Entity& CreateMonster(const std::string& monName, int64_t hp, int64_t damage, Vec2 pos);
Entity& CreateHiddenMonster(const std::string& monName, int64_t hp, int64_t damage, Vec2 pos);  // still switched off
void SetMonsterSkin(Entity& monster, int colorIdx);
}
}
