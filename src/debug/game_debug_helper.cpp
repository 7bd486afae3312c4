#include "game_debug_helper.h"

#include "battle/orv_entity.h"
#include "stage/dungeon_wave.h"
#include "stage/orv_game.h"

namespace Orvane {
namespace {
void SummonBossNamed(const std::string& name) {
    try {
        DungeonWave::Instance()->SummonBoss(name);
    } catch (...) {
        ReportFailure(std::current_exception(), "a boss's summoning");
    }
}
}

GameDebugHelper& GameDebugHelper::Instance() {
    static GameDebugHelper board;
    return board;
}

void GameDebugHelper::SetMonsterDebug(bool isOn) {
    constexpr float delay = 1.5f, fadeSpeed = 1.5f;
    monsterDebug = isOn;

    if (isOn) {
        DungeonWave::Instance()->Stop();
        ORVEntity::Instance()->EntityEnemyAllKill();
    } else {
        ORVGame::Instance()->ResetStage(delay, fadeSpeed);
    }
}

void GameDebugHelper::SummonMonster(int id, int count) {
    DungeonWave::Instance()->SummonMonster(fmt::format("EntityEnemy{}", id), count);
}

void GameDebugHelper::SummonNormalBoss(int id) { SummonBossNamed(fmt::format("Boss{}", id)); }

void GameDebugHelper::SummonBoss(int id) { SummonBossNamed(fmt::format("BossEq{}", id)); }
}
