/*
 * Works out how strong a monster is and takes it from the pool. The two getters both go through
 * StrengthOf, which picks a source by stage type: wave data, formulas for relic floors, or the
 * fixed tables for the dungeons. Zero hp and attack mean that there is no entry for that stage and
 * level. The Create functions do not look anything up themselves: the caller passes the numbers
 * in.
 */
#include "monsters.h"

#include "battle/entity.h"
#include "core/user_configuration.h"
#include "data/tables/spec_data_controller.h"
#include "data/tables/wave_curves.h"
#include "engine/base/numbers.h"

namespace Orvane {
namespace {
using enum eStageType;

struct Strength {
    int64_t hp = 0, attack = 0;
};

// The equipment dungeon shares its first levels with the master dungeon.
struct DungeonLevel {
    Strength master, stone;
    int64_t goldHp;
};

// Row 0 is level 1.
constexpr DungeonLevel dungeonLevels[] = {
    {{205'000, 950}, {30'000, 20}, 20'000},
    {{800'000, 1'500}, {72'500, 40}, 80'000},
    {{4'000'000, 3'000}, {350'000, 100}, 180'000},
    {{10'500'000, 6'000}, {900'000, 120}, 540'000},
    {{24'000'000, 9'000}, {2'125'000, 140}, 1'620'000},
    {{66'750'000, 12'000}, {4'250'000, 150}, 6'480'000},
    {{133'500'000, 15'000}, {8'500'000, 160}, 32'400'000},
    {{267'000'000, 20'000}, {17'000'000, 170}, 107'000'000},
    {{665'000'000, 50'000}, {42'000'000, 180}, 266'000'000},
    {{950'000'000, 71'000}, {60'000'000, 190}, 380'000'000},
    {{1'266'000'000, 95'000}, {80'000'000, 200}, 506'000'000},
    {{1'688'000'000, 127'000}, {106'000'000, 210}, 675'000'000},
    {{2'250'000'000, 169'000}, {141'000'000, 220}, 900'000'000},
    {{3'000'000'000, 225'000}, {188'000'000, 230}, 1'200'000'000},
    {{4'000'000'000, 300'000}, {250'000'000, 240}, 1'600'000'000},
};
// Hp for levels 16 to 30 of the equipment dungeon, which continue where the table above ends.
constexpr int64_t laterEquipmentBillions[] = {12, 17, 29, 42, 54, 120, 180, 240, 310, 370, 430, 810, 1200, 1600, 1900};

Strength OfWave(uint64_t stage, bool isBoss) {
    // The test values replace wave strength only, for bosses and others alike; the dungeons keep
    // theirs.
    if (const auto& test = UserConfiguration::Instance(); test.monsterTestMode)
        return {test.monsterHp, test.monsterDamage};

    WaveSpecData row = SpecDataController::Instance()->GetWaveSpecData(int64_t(stage));
    if (!isBoss) return {row.hp, row.atk};

    // The attack weight is in tenths while the hp weight is a whole factor: a weight of 15 turns
    // an attack of 200 into 300.
    auto attackTenths = float(SpecDataController::GetOptionValue("middle_boss_atk_weight"));
    return {row.hp * SpecDataController::GetOptionValue("middle_boss_hp_weight"),
            ToWhole<int64_t>(attackTenths * .1f * float(row.atk))};
}

Strength OfRelicFloor(uint64_t floor, bool isBoss) {
    // The factor applies to the whole floor number, not just to the floors within its band, so
    // strength jumps at each border: floor 9 is stage 360, floor 10 is stage 600.
    uint64_t stagesPerFloor = floor < 10 ? 40 : floor < 20 ? 60 : floor < 30 ? 90 : floor < 70 ? 120 : 200;
    uint64_t stage = floor * stagesPerFloor;
    if (!isBoss) return {Utils::GetWaveMonsterHp(stage), Utils::GetWaveMonsterDamage(stage)};
    return {7 * Utils::GetScrollDungeonHp(stage), ToWhole<int64_t>(float(Utils::GetWaveBossDamage(stage)) * 1.5f)};
}

Strength StrengthOf(eStageType stageType, uint64_t level, bool isBoss) {
    if (stageType == Wave) return OfWave(level, isBoss);
    if (stageType == Relics) return OfRelicFloor(level, isBoss);
    // Level 0 has to leave here, as level - 1 below would wrap around to a huge index.
    if (stageType == Tutorial || level < 1) return {};

    if (level <= std::size(dungeonLevels)) {
        const DungeonLevel& row = dungeonLevels[level - 1];
        // Gold monsters have no attack, and every type other than Gold and Stone reads the master
        // column. Being a boss makes no difference in the dungeons.
        return stageType == Gold ? Strength{.hp = row.goldHp} : stageType == Stone ? row.stone : row.master;
    }

    // Cannot wrap, as levels up to 15 have returned above. Level 16 gives index 0, so 12 billion
    // hp and 303,000 attack; level 30 gives index 14, so 1,900 billion and 345,000; level 31 gives
    // nothing.
    uint64_t later = level - std::size(dungeonLevels) - 1;
    if (stageType != Eq || later >= std::size(laterEquipmentBillions)) return {};
    return {laterEquipmentBillions[later] * 1'000'000'000, 303'000 + 3'000 * int64_t(later)};
}
}

int64_t Utils::GetMonsterHp(eStageType stageType, uint64_t diffValue, bool isBoss) {
    return StrengthOf(stageType, diffValue, isBoss).hp;
}

int64_t Utils::GetMonsterAtkDamage(eStageType stageType, uint64_t diffValue, bool isBoss) {
    return StrengthOf(stageType, diffValue, isBoss).attack;
}

std::span<const MonsterColorData> Utils::GetMonsterColorData(int idx) {
    // Static, because the returned span only points into these lists and must outlive the call.
    static const std::vector<MonsterColorData> lands[] = {
        {{1, 1}, {1, 2}, {1, 3}, {2, 1}, {2, 3}, {3, 1}, {3, 2}, {3, 3}, {4, 1}},
        {{2, 2}, {4, 2}, {4, 3}, {7, 1}, {7, 2}, {7, 3}, {3, 1}},
        {{7, 2}, {7, 3}, {1, 1}, {1, 2}, {2, 3}, {2, 1}, {3, 1}, {3, 3}},
        {{4, 1}, {4, 3}, {7, 2}, {7, 3}, {3, 2}, {2, 1}, {3, 3}, {3, 3}},
        {{1, 2}, {2, 3}, {3, 2}, {10, 2}},
        {{4, 3}, {5, 2}, {6, 3}, {9, 2}},
        {{2, 3}, {7, 2}, {8, 1}, {10, 3}},
    };
    // Lands count from 1; a number outside the list yields an empty span, which callers have to
    // expect before they draw from it.
    if (idx < 1 || idx > std::ssize(lands)) return {};
    return lands[idx - 1];
}

// Leaves switching the node on to the caller, who can still change the monster before that. An
// unknown or unsuitable name throws instead of returning null, so the reference is valid.
Entity& Utils::CreateHiddenMonster(const std::string& monName, int64_t hp, int64_t damage, Vec2 pos) {
    auto* monster = ORVMonsterPool::Instance()->PopComponentFromPool<Entity>(monName);
    if (!monster) throw std::runtime_error("cannot summon " + monName + ": it is no unit");

    monster->_stats.hp = hp;
    monster->_stats.attack_damage = damage;
    // Comes after the new stats, so that a pooled monster starts with full hp for this use and not
    // with what it had left.
    monster->_hp = monster->GetMaxHp();
    monster->GetNode().SetPosition(pos);
    return *monster;
}

Entity& Utils::CreateMonster(const std::string& monName, int64_t hp, int64_t damage, Vec2 pos) {
    Entity& monster = CreateHiddenMonster(monName, hp, damage, pos);
    // Switched on last, so that whatever runs on enabling finds stats, hp and place already set.
    monster.GetNode().SetActive(true);
    return monster;
}

void Utils::SetMonsterSkin(Entity& monster, int colorIdx) { monster._skeleton->Wear(fmt::format("Skin{}", colorIdx)); }
}
