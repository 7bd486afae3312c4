#include "fx_frozen_orb.h"

#include "abilities/cast_effects.h"
#include "abilities/wizard/falling_star.h"
#include "battle/orv_pool.h"
#include "battle/role_arrow_emissive.h"
#include "fly_ahead.h"
#include "orv_sound.h"

namespace Orvane {
COMPONENT(FXFrozenOrb)

void FXFrozenOrb::Init(Entity& entity, HitInfo hitInfo) {
    struct Spray {
        float start;  // seconds
        int shots;
        float apart;  // seconds
    };

    constexpr Spray sprays[] = {
        {0, 8, .075f}, {.35f, 8, .075f}, {1.05f, 15, .02f}, {1.65f, 15, .02f}, {1.95f, 15, .02f}};
    constexpr float LifeSeconds = 2.25f;

    ORVSound::PlaySound("yinxiao_juese_zhongjixing_004");
    _entity = entity;
    _hitInfo = std::move(hitInfo);

    for (const Spray& spray : sprays) {
        for (int shot = 0; shot < spray.shots; ++shot) {
            float rotate = 360.f * float(shot + 1) / float(spray.shots);
            After(spray.start + float(shot) * spray.apart, [=, this] { AttackArrow(rotate); }).Of(*this);
        }
    }
    After(LifeSeconds, [this] { Burst(); }).Of(*this);
}

void FXFrozenOrb::OnFrame() { FlyAhead(GetNode(), _speed); }

void FXFrozenOrb::AttackArrow(float rotate) {
    Node& effect = ShowAt(GetNode().WorldPosition(), "Orvane_Staff_Base");
    if (auto* shot = effect.Find<RoleArrowEmissive>())
        shot->InitArrow(*_entity, _hitInfo, rotate, {.fxHitName = "FXFrozenOrb_Hit", .speed = 20});
    effect.SetScale(2);
}

void FXFrozenOrb::Burst() {
    constexpr Vec2 ToGround{0, -.8f};
    ShowAt(GetNode().WorldPosition() + ToGround, "FXSleepHit").SetScale(2);
    RollFreeMeteor(*_entity, MeteorAfterFrost);
    ORVPool::PushToPool(GetNode());
}
}
