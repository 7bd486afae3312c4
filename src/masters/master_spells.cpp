// What a master casts: the barrier, the closing field, the storm and the traps.
#include "battle/fight.h"
#include "battle/timer_bar.h"
#include "dungeon_master_boss.h"
#include "effects/fx_world_camera.h"
#include "effects/orv_sound.h"
#include "master_arena.h"
#include "stats/cc_type.h"

namespace Orvane {
namespace {
const std::string FieldCastSlow = "WindStorm";
constexpr float FieldCastSeconds = 2.3f;
}

// --- The barrier

void DungeonMasterBoss::RaiseBarrier() {
    constexpr float secondsToBreakIt = 10;
    auto* timeBar = GetNode().FindBelow<TimerBar>();
    if (!timeBar) throw std::runtime_error("add time bar component under target entity");

    timeBar->SetTimer(secondsToBreakIt, [this] { OnBarrierTimeExpired(); });
    HitInfo barrier{._shield = _entity->GetMaxHp(), ._shieldCnt = 1};
    _entity->_ccEntity->PushHitInfo(eCCType::Shield, std::make_shared<HitInfo>(barrier));
    ORVSound::PlaySingleSound("yinxiao_gui_dun");
}

void DungeonMasterBoss::OnBarrierTimeExpired() {
    if (_entity->_ccEntity->_curShieldHp > 0) _entity->Heal(_entity->GetMaxHp(), "FXHeal");
}

// --- Field and storm

// False: another cast has not come to its end.
bool DungeonMasterBoss::BeginFieldCast() {
    if (!Halt(FieldCastSlow)) return false;

    Hold(eState::Spell_1);
    ORVSound::PlaySingleSound("yinxiao_laoban_tuying_longjuanfeng");
    return true;
}

void DungeonMasterBoss::EndFieldCast() {
    _entity->_slowDic.erase(FieldCastSlow);
    Release();
}

Routine DungeonMasterBoss::RaiseFieldMagnetic(float duration) {
    if (!BeginFieldCast()) co_return;
    co_await Seconds(FieldCastSeconds);
    EndFieldCast();

    ORVSound::PlaySingleSound("yinxiao_laoban_tuying_cichang");
    MasterArena::SpawnFieldMagnetic(*_entity, duration);
}

Routine DungeonMasterBoss::RaiseWindStorm(float duration) {
    if (!BeginFieldCast()) co_return;
    co_await Seconds(FieldCastSeconds);
    EndFieldCast();

    bool left = _entity->GetPosition().x > Fight::Hero()->GetPosition().x;
    FXWorldCamera::Instance()->EnableFX(FXWorldCamera::WindStorm, left);
    ORVSound::PlaySingleSound("yinxiao_laoban_tuying_biao");
    co_await Seconds(duration);

    FXWorldCamera::Instance()->DisableFX(FXWorldCamera::WindStorm);
}

// --- Traps

Routine DungeonMasterBoss::SpawnTrapBear(int count) {
    constexpr float secondsBetweenTraps = .15f;
    for (int i = 0; i < count; ++i) {
        MasterArena::SpawnTrapBear(*_entity);
        co_await Seconds(secondsBetweenTraps);
    }
}
}
