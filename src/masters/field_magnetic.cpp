#include "field_magnetic.h"

#include "battle/fight.h"
#include "battle/orv_pool.h"
#include "master_band.h"

namespace Orvane {
COMPONENT(FieldMagnetic)

void FieldMagnetic::Init(Entity& entity, float duration) {
    _entity = entity;
    enabled.Start([=, this] { return Shrink(duration); });
    enabled.Start([this] { return Hurt(); });
}

void FieldMagnetic::SetRadius(float radius) {
    constexpr float drawnRadius = 10;
    _radius = radius;
    GetNode().SetScale(radius / drawnRadius);
    fxFeathers->size = drawnRadius / radius;  // they keep their size on the screen
}

Routine FieldMagnetic::Shrink(float duration) {
    constexpr float widest = 50, narrowest = 5, closedSeconds = 3;
    SetRadius(duration > 0 ? widest : narrowest);
    Animate(_radius, narrowest, duration, [this](float radius) { SetRadius(radius); }).Ease(Ease::Linear).Of(*this);

    co_await Seconds(duration + closedSeconds);
    ORVPool::PushToPool(GetNode());
}

Routine FieldMagnetic::Hurt() {
    constexpr float tickSeconds = .25f;
    while (_entity && !_entity->IsDeath()) {
        if (Distance(Fight::Hero()->GetPosition(), GetNode().Position()) > _radius) {
            HitInfo hit = _entity->GetHitInfo();
            hit._damage = Utils::PercentOf(hit._damage, Utils::GetMasterOption("MASTER_CONDOR_MAGNETIC_FIELD_DAMAGE"));
            Fight::Hero()->BeHit(hit);
        }
        co_await Seconds(tickSeconds);
    }
}
}
