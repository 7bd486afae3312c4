#include "role_arrow_emissive.h"

#include "core/angles.h"
#include "engine/game_loop.h"
#include "engine/ui/motions.h"
#include "homing.h"
#include "orv_pool.h"

namespace Orvane {
COMPONENT(RoleArrowEmissive)

void RoleArrowEmissive::ResetData() {
    Emissive::ResetData();
    _release.Kill();
    _type = Flight::Straight;
    _hitFxName.clear();

    rootPosObject->SetPosition({});
    if (_goSprite) _goSprite->SetActive(true);
    if (_goGuid) _goGuid->SetActive(false);
    if (_goLaser) _goLaser->SetActive(false);
}

void RoleArrowEmissive::Start(Entity& entity, HitInfo hitInfo, float angle, float speed) {
    ResetData();
    _hitInfo = std::move(hitInfo);
    _speed = speed;
    Launch(entity, angle);
}

void RoleArrowEmissive::InitArrow(Entity& entity, HitInfo hitInfo, float rotateAngle, StraightShot shot) {
    GetNode().SetScale(1);
    Start(entity, std::move(hitInfo), rotateAngle, shot.speed);
    _hitFxName = std::move(shot.fxHitName);
}

void RoleArrowEmissive::InitCannon(Entity& entity, HitInfo hitInfo, float rotateAngle, StraightShot shot) {
    constexpr Vec2 Nocked{0, 1.4f}, Drawn{0, .5f};
    InitArrow(entity, std::move(hitInfo), rotateAngle, std::move(shot));
    _type = Flight::Drawn;
    if (drawSeconds == 0) return;

    rootPosObject->SetPosition(Nocked);
    _release = MoveTo(*rootPosObject, Drawn, drawSeconds);
}

void RoleArrowEmissive::InitChain(Entity& entity, HitInfo hitInfo, float rotateAngle) {
    constexpr float Speed = 20;
    Start(entity, std::move(hitInfo), rotateAngle, Speed);
    _isSpear = true;
    if (_goSprite) _goSprite->SetActive(false);
}

void RoleArrowEmissive::InitGuidShot(Entity& entity, HitInfo hitInfo, Vec2 endPos, GuidedShot shot) {
    constexpr float Speed = 30, Turning = 500;
    Random& random = GameLoop::Get().random;
    Start(entity, std::move(hitInfo), float(random.Range(0, 360)), Speed);
    _type = Flight::Homing;
    _homingAngle = Turning;
    _endTarget = endPos;

    auto dart = [this, turns = shot.endTarget] {
        if (turns) GetNode().SetRotation(Utils::GetZangleFromTwoPosition(GetNode().WorldPosition(), _endTarget));
        _type = Flight::Straight;
    };
    _release = After(shot.delay ? *shot.delay : random.Range(.2f, .4f), dart).Of(*this);
}

void RoleArrowEmissive::UpdateMove() {
    switch (_type) {
        case Flight::Straight:
            return Emissive::UpdateMove();
        case Flight::Homing:
            return UpdateHomingMove();
        case Flight::Drawn:
            return UpdateCannon();
    }
}

void RoleArrowEmissive::UpdateHomingMove() {
    constexpr float ShareOfSpeed = .4f, NearEnough = .55f;
    CurlTowards(GetNode(), _endTarget, _speed * ShareOfSpeed, _homingAngle);
    if (Distance(GetNode().WorldPosition(), _endTarget) < NearEnough) _type = Flight::Straight;
}

void RoleArrowEmissive::UpdateCannon() {
    if (!_release.IsRunning()) AnimationCallback();
}

void RoleArrowEmissive::AnimationCallback() {
    GetNode().SetParent(&ORVObjectPool::Instance()->GetNode(), /*keepWorldPlace=*/true);
    GetNode().SetScale(1);
    rootPosObject->SetPosition({});
    _type = Flight::Straight;
    Emissive::UpdateMove();
}
}
