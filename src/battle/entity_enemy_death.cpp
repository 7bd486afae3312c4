// How an enemy's death is seen and counted.
#include "core/event_manager.h"
#include "data/save/game_play_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "effects/camera_shake.h"
#include "effects/effect_controller.h"
#include "effects/orv_sound.h"
#include "engine/game_loop.h"
#include "entity_enemy.h"
#include "fight.h"
#include "orv_pool.h"
#include "stats/clover_stat_system.h"

namespace Orvane {
namespace {
constexpr int DeathSounds = 5, MostDeathEffects = 5;
constexpr float BossShakeSeconds = .5f, BossShake = .15f;
constexpr float CreepSeconds = 5, SecondsAfterCreep = .35f;

void CountMiddleBoss() {
    if (!EntityEnemy::HaveBossesBegun()) return;

    int count = ++PlayerDataController::Instance()->GetGamePlayData().middleBossKillCount;
    OrvaneGameEventManager::SendEvent(TriggerEvent::MiddleBossKillCount, count);
}
}

bool EntityEnemy::HaveBossesBegun() {
    auto first = uint64_t(SpecDataController::GetOptionValue("FIRST_BOSS_OPEN_STAGE"));
    return PlayerDataController::Instance()->GetBestStage() >= first;
}

void EntityEnemy::Death(bool force) {
    eStageType stageType = Fight::StageType();  // whoever waits for this death may leave the stage at once
    _fadeIn.Kill();
    if (!force) SetSkeletonColor(White);

    // Also a forced death is heard by those who wait for it.
    Entity::Death(/*force=*/false);
    if (force) return;

    _isStoneTarget = false;
    ShowDeath();
    if (auto fight = Fight::Instance()) fight->OnEventKill.Raise(*this, stageType);
    if (IsBoss() && stageType != eStageType::Relics) {
        // The boss is back in its pool long before time has crept back.
        if (GameClock::Get().scale.IsPaused())
            CountMiddleBoss();
        else
            life.Start([this] { return StopTime(); });
    }
}

void EntityEnemy::ShowDeath() {
    if (IsBoss()) {
        ORVSound::PlaySingleSound("yinxiao_guaiwu_laoban_siwang");
        Utils::StartNewEarthQuake(BossShakeSeconds, /*delay=*/0, BossShake);
        return CreateDeathFx("FXBossDeath");
    }

    Random& random = GameLoop::Get().random;
    ORVSound::PlaySingleSound("yinxiao_guaiwu_siwang_0" + std::to_string(random.Range(1, DeathSounds + 1)));
    if (ORVObjectPool::FxDeathCnt() < MostDeathEffects)
        CreateDeathFx(random.Coin() ? "FXEntityEnemyDeath" : "FXEntityEnemyDeath2");
}

void EntityEnemy::CreateDeathFx(const std::string& effect) {
    EffectController::CreateFx(effect, &GetNode(), *this).SetWorldPosition(GetCenterPos());
}

Routine EntityEnemy::StopTime() {
    GameClock& clock = GameClock::Get();
    TimeScale::Hold stopped = clock.scale.Ask(TimePriority::Death, 0);
    for (float seconds = 0; seconds < CreepSeconds; seconds += clock.RealDelta()) {
        stopped.Set(Utils::GetTimeScaleGameSpeed() * seconds / CreepSeconds);
        co_await NextFrame{};
    }
    stopped.LetGo();

    co_await RealSeconds(SecondsAfterCreep);
    CountMiddleBoss();
}
}
