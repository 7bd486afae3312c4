#include "fx_wheel_wave.h"

#include <algorithm>

#include "battle/fight.h"
#include "battle/orv_entity.h"
#include "battle/orv_pool.h"
#include "battle/wall.h"
#include "camera_shake.h"
#include "engine/time/game_clock.h"
#include "engine/ui/motions.h"

namespace Orvane {
COMPONENT(FXWheelWave)

namespace {
constexpr float WheelStartDelay = .34f, WheelTickSeconds = .5f, WheelJoltSeconds = .2f;

Vec2 StepTowards(Vec2 from, Vec2 to, float way) {
    float distance = Distance(from, to);
    return distance <= way ? to : from + (to - from) * (way / distance);
}
}

void FXWheelWave::Init(Entity& entity, HitInfo hitInfo, bool cc, float endTime, std::function<void()> endAction) {
    constexpr float UsualSpeed = 4, Lingers = .7f;
    speed = UsualSpeed;
    _entity = entity;
    _hitInfo = std::move(hitInfo);
    _cc = cc;
    _endTime = endTime;
    _endCallBack = std::move(endAction);

    _playTime = 0;
    _end = false;
    _target = nullptr;
    _hitList.clear();
    _enemyList.clear();
    _atkColl->Init(entity);

    Utils::StartNewEarthQuake(WheelJoltSeconds, /*delay=*/0, /*factor=*/.05f);
    After(endTime + Lingers, [this] { ORVPool::PushToPool(GetNode()); }).Of(*this);
}

void FXWheelWave::OnFrame() {
    Lease<Node> use = GetNode();  // a kill may end the stage, and this wave with it
    if (Fight::Instance() && !Fight::IsPlaying()) return ORVPool::PushToPool(use);

    float seconds = GameClock::Get().Delta();
    _playTime += seconds;
    if (_playTime < WheelStartDelay || _end) return;

    Catch(seconds);
    if (_playTime >= _endTime) End();
    StrikeCaught(seconds);
    if (use && _entity) Drift(seconds);
}

void FXWheelWave::Catch(float seconds) {
    for (const Lease<Entity>& unit : _atkColl->GetEntityList()) {
        if (!unit || unit->IsDeath()) continue;

        if (_cc && !unit->_ccProtected) {
            Vec2 from = unit->GetPosition();
            Vec2 to = StepTowards(from, GetNode().WorldPosition(), _moveSpeed * seconds);
            unit->_moveLock = true;
            unit->GetNode().SetPosition(Wall::Stop(from, to));
        }
        if (!std::ranges::count(_enemyList, unit, &Caught::unit)) _enemyList.push_back({unit, seconds});
    }
}

void FXWheelWave::End() {
    constexpr float ShrinkSeconds = .3f;
    _end = true;
    Utils::StartNewEarthQuake(WheelJoltSeconds, /*delay=*/0, /*factor=*/.3f);
    ScaleTo(GetNode(), 0, ShrinkSeconds);
    if (auto tell = std::exchange(_endCallBack, {})) tell();
}

// All that are due are let go before the first is struck: a hit may send this wave back.
void FXWheelWave::StrikeCaught(float seconds) {
    std::vector<Lease<Entity>> due;
    for (Caught& caught : _enemyList) {
        caught.tickTime = _end ? WheelTickSeconds : caught.tickTime + seconds;
        if (caught.tickTime < WheelTickSeconds || !caught.unit) continue;

        if (_cc) caught.unit->_moveLock = false;
        due.push_back(caught.unit);
    }
    std::erase_if(_enemyList, [](const Caught& caught) { return caught.tickTime >= WheelTickSeconds; });

    for (const Lease<Entity>& unit : due)
        if (unit) unit->BeHit(HitInfo(_hitInfo));
}

void FXWheelWave::Drift(float seconds) {
    constexpr float TooFar = 7, Reached = 1;
    Vec2 place = GetNode().WorldPosition();
    if (!_target) {
        _target = ORVEntity::Instance()->GetTarget(*_entity, {.myPos = place, .exceptEntity = _hitList});
        if (!_target) return _hitList.clear();
        _hitList.push_back(_target);
    }

    place = StepTowards(place, _target->GetPosition(), speed * seconds);
    GetNode().SetWorldPosition(place);

    float distance = Distance(place, _target->GetPosition());
    if (distance > TooFar || distance < Reached || _target->IsDeath() || !_target->IsActive()) _target = nullptr;
}

void FXWheelWave::OnDisabled() {
    _end = true;
    for (const Caught& caught : std::exchange(_enemyList, {}))
        if (_cc && caught.unit) caught.unit->_moveLock = false;
}
}
