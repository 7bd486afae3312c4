#include "fx_around_poison.h"

#include <algorithm>

#include "battle/orv_pool.h"
#include "engine/game_loop.h"
#include "engine/time/game_clock.h"
#include "engine/ui/motions.h"
#include "mates/ghost_entity.h"
#include "orv_sound.h"
#include "stats/cc_type.h"

namespace Orvane {
COMPONENT(FXAroundPoison)

namespace {
constexpr float PoisonGrowSeconds = .45f, PoisonSproutSeconds = 1.3f, PoisonTickSeconds = .75f;
}

void FXAroundPoison::Init(Entity& entity, HitInfo hitInfo, const GhostEntity& ghost, float def) {
    _maxLifeTime = float(ghost.Row(2).condition);
    _def = def;
    _hitInfo = std::move(hitInfo);
    _atkColl->Init(entity);

    if (!_goFx.empty()) {
        ORVSound::PlaySingleSound("yinxiao_gui_zhouweiduyao");
        After(PoisonSproutSeconds, [this] { _lifeTime = 0; }).Of(*this);
        return;
    }

    Vec2 size = GetNode().Scale();
    GetNode().SetScale(0);
    ScaleTo(GetNode(), size, PoisonGrowSeconds).OnComplete([this] {
        _lifeTime = 0;
        ORVSound::PlaySingleSound("yinxiao_gui_duyu");
    });
}

void FXAroundPoison::OnFrame() {
    if (!_lifeTime) return;
    if (*_lifeTime >= _maxLifeTime) return End();

    float seconds = GameClock::Get().Delta();
    *_lifeTime += seconds;
    TrackNewcomers();
    Tick(seconds);
}

// Each begins somewhere on the way to its first hit, so that a crowd is not struck in one beat.
void FXAroundPoison::TrackNewcomers() {
    for (const Lease<Entity>& unit : _atkColl->GetEntityList()) {
        if (!unit || unit->IsDeath() || std::ranges::count(_enemyList, unit, &Tracked::unit)) continue;

        _enemyList.push_back({unit, GameLoop::Get().random.Range(.1f, .5f)});
        if (_def == 0) continue;
        unit->_ccEntity->_defDecrease = _def;
        unit->_ccEntity->PushCnt(eCCType::DefDecrease, 1);
    }
}

void FXAroundPoison::Tick(float seconds) {
    std::vector<Lease<Entity>> due;
    for (Tracked& tracked : _enemyList) {
        tracked.tickTime += seconds;
        if (!tracked.unit || tracked.unit->IsDeath()) continue;

        if (!_atkColl->IsContainsEntity(*tracked.unit)) {
            Release(*tracked.unit);
            tracked.unit = nullptr;
        } else if (tracked.tickTime >= PoisonTickSeconds) {
            tracked.tickTime = 0;
            due.push_back(tracked.unit);
        }
    }
    std::erase_if(_enemyList, [](const Tracked& tracked) { return !tracked.unit; });

    for (const Lease<Entity>& unit : due)
        if (unit) unit->BeHit(HitInfo(_hitInfo));
}

void FXAroundPoison::Release(Entity& unit) const {
    if (_def != 0) unit._ccEntity->PopCnt(eCCType::DefDecrease, FXEntity::AllStacks);
}

void FXAroundPoison::End() {
    _lifeTime.reset();
    if (_goFx.empty())
        ScaleTo(GetNode(), 0, PoisonGrowSeconds).OnComplete([this] { ORVPool::PushToPool(GetNode()); });
    else
        ORVPool::PushToPool(GetNode());
}

void FXAroundPoison::OnDisabled() {
    _lifeTime.reset();
    for (const Tracked& tracked : std::exchange(_enemyList, {}))
        if (tracked.unit && tracked.unit->_ccEntity) Release(*tracked.unit);
}
}
