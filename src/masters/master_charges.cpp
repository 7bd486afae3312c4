// What a master does with its own weight: the rush, the leap and the stomp. Each begins with the same wind-up.
#include "arena_column.h"
#include "battle/fight.h"
#include "battle/orv_pool.h"
#include "battle/wall.h"
#include "data/tables/spec_data_controller.h"
#include "dungeon_master_boss.h"
#include "effects/camera_shake.h"
#include "effects/effect_controller.h"
#include "effects/orv_sound.h"
#include "engine/time/game_clock.h"
#include "engine/ui/motions.h"
#include "master_arena.h"
#include "master_band.h"
#include "stats/cc_type.h"

namespace Orvane {
namespace {
const std::string WindUpSlow = "SummonStone";
const std::string SlamSound = "yinxiao_laoban_gongniu_jiangluo";
constexpr float RushReach = 4.5f, LeapReach = 5;  // world units

void ShakeAtImpact() { Utils::StartNewEarthQuakeRepeat(.5f, /*delay=*/0, .8f, .05f); }
}

// False: another wind-up has not come to its end.
bool DungeonMasterBoss::WindUp() {
    if (!Halt(WindUpSlow)) return false;

    Hold(eState::Ready);
    ORVSound::PlaySingleSound("yinxiao_laoban_gongniu_zhunbeihao");
    return true;
}

HitInfo DungeonMasterBoss::HeavyHit() const {
    HitInfo hit = _entity->GetHitInfo();
    hit._knockBackValue = 6;
    hit._criticalPer = 70;
    hit._fontSize = 70;
    return hit;
}

// --- The rush

Routine DungeonMasterBoss::ProcessRush(float delay) {
    if (!WindUp()) co_return;
    if (_rushLane) {
        auto aim = [this] {
            _rushLane->GetNode().SetRotation((Fight::Hero()->GetPosition() - _entity->GetPosition()).Angle());
        };
        aim();
        _rushLane->Show(delay).OnUpdate(aim);
    }
    co_await Seconds(delay);

    if (_entity->fxMove) _entity->fxMove->SetActive(true);
    Hold(eState::Spell_1, Pose::Looped);
    ORVSound::PlaySingleSound("yinxiao_laoban_gongniu_congmang");

    if (_entity->_atkColl->IsEntityExist())
        OnRushSuccess();
    else
        enabled.Start([this] { return MoveToDirection(); });
}

// Straight on: it stays halted, or its walk would bend the line towards the hero.
Routine DungeonMasterBoss::MoveToDirection() {
    constexpr int stepsBetweenShakes = 61;
    _entity->_slowDic.erase(WindUpSlow);
    float speed =
        _entity->GetMoveSpeed() * float(SpecDataController::GetOptionValue("MASTER_COW_RUSH_SPEED_PER")) / 100;
    Halt(WindUpSlow);
    Vec2 direction = (Fight::Hero()->GetPosition() - _entity->GetPosition()).Normalized();
    _entity->updateDirectionLock = true;

    for (int steps = 1; _entity->_state == eState::Spell_1; ++steps) {
        co_await NextStep{};
        if (ArenaColumn* pillar = ColumnInTheWay()) {
            enabled.Start([=, this] { return OnRushFailed(pillar); });
            co_return;
        }
        if (Distance(_entity->GetPosition(), Fight::Hero()->GetPosition()) < RushReach) co_return OnRushSuccess();
        if (steps % stepsBetweenShakes == 0) Utils::StartNewEarthQuakeRepeat(.3f, /*delay=*/0, .4f, .05f);

        // Beyond the edge of the arena there is only sky.
        Vec2 next = _entity->GetPosition() + direction * (speed * GameClock::Get().Delta());
        if (speed == 0 || Wall::Stop(_entity->GetPosition(), next) != next)
            Release();
        else
            GetNode().SetPosition(next);
    }
    EndCharge();
}

// On the first floors it runs through them.
ArenaColumn* DungeonMasterBoss::ColumnInTheWay() const {
    if (Utils::GetMasterBand() == 1) return nullptr;

    ArenaColumn* nearest = nullptr;
    float least = RushReach;
    for (const auto& column : ArenaColumn::GetColumns()) {
        float distance = Distance(_entity->GetPosition(), column->GetNode().Position());
        if (distance >= least) continue;
        nearest = column.Get();
        least = distance;
    }
    return nearest;
}

void DungeonMasterBoss::EndCharge() {
    _entity->_slowDic.erase(WindUpSlow);
    _entity->updateDirectionLock = false;
    if (_entity->fxMove) _entity->fxMove->SetActive(false);
}

void DungeonMasterBoss::OnRushSuccess() {
    constexpr float damageFactor = 2.5f;
    constexpr int stunStacks = 2;
    constexpr Vec2 chest{0, 1};
    EndCharge();
    ShakeAtImpact();
    Hold(eState::Spell_1_Success);

    Entity& hero = *Fight::Hero();
    EffectController::CreateFx("FXBossBull_Headbutt").SetWorldPosition(hero.GetPosition() + chest);
    HitInfo hit = HeavyHit();
    hit.Scale(damageFactor);
    hit._ccData.push_back({eCCType::Stun, stunStacks});
    hero.BeHit(hit);
}

Routine DungeonMasterBoss::OnRushFailed(Lease<ArenaColumn> pillar) {
    constexpr float starsScale = 2;
    EndCharge();
    ShakeAtImpact();
    pillar->BreakColumn();
    ORVSound::PlaySingleSound("yinxiao_laoban_gongniu_congmang_shibai");

    fxStun = EffectController::CreateFx("StunnedCirclingStarsSimple", &GetNode(), *this);
    fxStun->SetScale(starsScale);
    fxStun->SetWorldPosition(_entity->GetHpPosition());
    Hold(eState::Spell_1_Fail, Pose::Looped);
    _entity->_moveLock = true;
    co_await Seconds(GetInterval("MASTER_COW_STUN_DURATION"));

    // The next wind-up may have begun meanwhile.
    if (!_entity->_slowDic.contains(WindUpSlow)) Release();
    _entity->_moveLock = false;
    ORVPool::PushToPool(fxStun);
}

// --- The leap

Routine DungeonMasterBoss::SummonPilar(float delay) {
    constexpr float halfLeap = .5665f, secondsBetweenColumns = .15f;
    constexpr int columns = 3;
    if (!WindUp()) co_return;
    co_await Seconds(delay);

    // The mark follows the hero while it rises, and lies still while it comes down.
    Hold(eState::Spell_3);
    Lease<Node> mark = EffectController::CreateFx("FXBossBull_JumpMark", /*parent=*/nullptr, 2 * halfLeap);
    auto follow = [mark](float) { mark->SetPosition(Fight::Hero()->GetPosition()); };
    follow(0);
    mark->FindBelow<WarningMark>()->Show(2 * halfLeap);
    co_await MakeTween(halfLeap, follow).Of(*mark);

    _flight = MoveTo(GetNode(), Fight::Hero()->GetPosition(), halfLeap).Ease(Ease::Linear);
    co_await _flight;
    Land();

    for (int i = 0; i < columns; ++i) {
        MasterArena::SpawnColumn();
        co_await Seconds(secondsBetweenColumns);
    }
}

void DungeonMasterBoss::Land() {
    EffectController::CreateFx("laoban_gongniu_JumpAttack").SetWorldPosition(_entity->GetPosition());
    Utils::StartNewEarthQuakeRepeat(1, /*delay=*/0, 1, .06f);
    ORVSound::PlaySingleSound(SlamSound);
    Release();
    _entity->_slowDic.erase(WindUpSlow);

    Entity& hero = *Fight::Hero();
    if (Distance(_entity->GetPosition(), hero.GetPosition()) >= LeapReach) return;

    HitInfo hit = HeavyHit();
    hit._damage = Utils::PercentOf(hit._damage, Utils::GetMasterOption("MASTER_COW_JUMP_DAMAGE"));
    hero.BeHit(hit);
}

// --- The stomp

Routine DungeonMasterBoss::Stomp(float delay, int summonCount) {
    constexpr float secondsToSlam = .6f, secondsBetweenStones = .35f;
    if (!WindUp()) co_return;
    co_await Seconds(delay);

    Hold(eState::Spell_2);
    co_await Seconds(secondsToSlam);

    EffectController::CreateFx("FXBossLanding").SetWorldPosition(_entity->GetPosition());
    Utils::StartNewEarthQuakeRepeat(.8f, /*delay=*/0, .7f, .06f);
    ORVSound::PlaySingleSound(SlamSound);
    Release();
    _entity->_slowDic.erase(WindUpSlow);

    for (int i = 0; i < summonCount; ++i) {
        MasterArena::SpawnCollapse(*_entity);
        co_await Seconds(secondsBetweenStones);
    }
}
}
