// What an enemy's death pays, counts and shows.
#include "core/event_manager.h"
#include "core/main_controller.h"
#include "data/save/game_play_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "effects/camera_shake.h"
#include "effects/down_gold.h"
#include "effects/effect_controller.h"
#include "effects/orv_sound.h"
#include "engine/game_loop.h"
#include "entity_enemy.h"
#include "events/season_event_system.h"
#include "missions/task_system.h"
#include "orv_pool.h"
#include "stage/orv_game.h"
#include "stats/clover_stat_system.h"

namespace Orvane {
namespace {
constexpr int DeathSounds = 5, MostDeathEffects = 5;
constexpr int BossCoins = 6;
constexpr float SecondsBetweenCoins = .1f;
constexpr float BossShakeSeconds = .5f, BossShake = .15f;
constexpr float CreepSeconds = 5, SecondsAfterCreep = .35f;
constexpr float MusicSeconds = 8;  // the next piece finds it soft, but not yet silent: a strong hero hears no gaps

bool HaveBossesBegun() {
    auto first = uint64_t(SpecDataController::GetOptionValue("FIRST_BOSS_OPEN_STAGE"));
    return PlayerDataController::Instance()->GetBestStage() >= first;
}

void CountMiddleBoss() {
    if (!HaveBossesBegun()) return;

    int count = ++PlayerDataController::Instance()->GetGamePlayData().middleBossKillCount;
    OrvaneGameEventManager::SendEvent(TriggerEvent::MiddleBossKillCount, count);
}

void DropCoin(Vec2 place, uint64_t gold = 0) {
    if (auto* coin = EffectController::CreateFx("DownGold").Find<DownGold>()) coin->Init(place, gold);
}
}

void EntityEnemy::Death(bool force) {
    eStageType stageType = ORVGame::StageType();  // whoever waits for this death may leave the stage at once
    _fadeIn.Kill();
    if (!force) SetSkeletonColor(White);

    // Also a forced death is heard by those who wait for it.
    Entity::Death(/*force=*/false);
    if (force) return;

    _isStoneTarget = false;
    if (IsBoss())
        BossDeath(stageType);
    else
        NormalDeath(stageType);
    OrvaneGameEventManager::SendEvent(EntityEnemyEvent::Dead, 0);
}

void EntityEnemy::NormalDeath(eStageType stageType) {
    PlayerDataController::Instance()->AddMonsterKillCnt(1);
    if (auto game = ORVGame::Instance()) game->AddExp(SpecDataController::GetOptionValue("MONSTER_EXP"));
    Utils::CloverAddExp(1);

    Random& random = GameLoop::Get().random;
    ORVSound::PlaySingleSound("yinxiao_guaiwu_siwang_0" + std::to_string(random.Range(1, DeathSounds + 1)));
    if (ORVObjectPool::FxDeathCnt() < MostDeathEffects)
        ShowDeath(random.Coin() ? "FXEntityEnemyDeath" : "FXEntityEnemyDeath2");

    if (stageType == eStageType::Wave) PayWaveKill();
}

void EntityEnemy::BossDeath(eStageType stageType) {
    int exp = SpecDataController::GetOptionValue("BOSS_EXP");
    PlayerDataController::Instance()->AddMidBossKillCnt(1);
    if (auto game = ORVGame::Instance()) game->AddExp(exp);
    Utils::CloverAddExp(exp);

    ORVSound::PlaySingleSound("yinxiao_guaiwu_laoban_siwang");
    Utils::StartNewEarthQuake(BossShakeSeconds, /*delay=*/0, BossShake);
    ShowDeath("FXBossDeath");

    if (stageType == eStageType::Wave) PayWaveBoss();
    if (stageType == eStageType::Relics) return;

    // The boss is back in its pool long before time has crept back.
    if (GameClock::Get().scale.IsPaused())
        CountMiddleBoss();
    else
        life.Start([this] { return StopTime(); });
}

void EntityEnemy::ShowDeath(const std::string& effect) {
    EffectController::CreateFx(effect, &GetNode(), *this).SetWorldPosition(GetCenterPos());
}

void EntityEnemy::PayWaveKill() {
    auto game = ORVGame::Instance();
    uint64_t gold = game ? game->AddGold(*this) : 0;

    Vec2 place = GetCenterPos();
    DropCoin(place, gold);
    for (int i = 1; IsBoss() && i < BossCoins; ++i) After(float(i) * SecondsBetweenCoins, [place] { DropCoin(place); });

    MainController::Instance()->GetTaskSystem().OnNormalMonsterKillCountAdded.Raise(1);
    MainController::EventSystem().OnNormalMonsterKillCountAdded.Raise(1);
}

void EntityEnemy::PayWaveBoss() {
    if (auto game = ORVGame::Instance(); game && HaveBossesBegun()) game->AddAbilityPoint(*this);
    ORVSound::StopBgm(MusicSeconds);
    PayWaveKill();

    MainController::Instance()->GetTaskSystem().OnBeastKillCountAdded.Raise(1);
    MainController::EventSystem().OnBeastKillCountAdded.Raise(1);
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
