/*
 * Lays one collider with a stun in its hit, and scales the ground effect to the same size.
 */
#include "mate_element_earth.h"

#include "effects/orv_sound.h"
#include "fx_duration_controll.h"
#include "stats/cc_type.h"

namespace Orvane {

void MateElementEarth::UseAbility(Vec2 pos, float size) {
    constexpr float RockHitSeconds = 1.5f;
    HitInfo hit = GetGhostHitInfo(_spec.value_1);
    hit._ccData.push_back({eCCType::Stun, _spec.value_2});
    // Nothing is captured and CreateFx is static, so the handler may outlast the element.
    CreateCollider(pos, std::move(hit), {.collSize = size})._atkColl->OnTriggerEnter = [](Entity& unit) {
        if (!unit.IsDeath()) CreateFx("CFX2_GroundRockHit", unit.GetCenterPos(), RockHitSeconds);
    };

    ORVSound::PlaySingleSound("yinxiao_gui_sss_diqiu");
    if (auto* looks = CreateFx("FXSSS_Earth_Parent", pos).Find<FXDurationControll>())
        looks->SetScale(GroundScale(size));
}
}
