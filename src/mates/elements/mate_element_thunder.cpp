/*
 * Shoots a homing bolt at each enemy with a hit from value_1. If the struck unit lives on,
 * AddContact calls createBoom, which lays an area with the hit from value_2 around it.
 */
#include "mate_element_thunder.h"

#include "effects/orv_sound.h"

namespace Orvane {

void MateElementThunder::UseAbility(const ORVEntity::Team& enemyList) {
    constexpr float Speed = 30, Turning = 800, FlightSeconds = 3, DrawnRadius = 5;
    auto createBoom = [blast = GetGhostHitInfo(_spec.value_2), radius = float(_spec.value_4)](Entity& struck) {
        ORVSound::PlaySingleSound("yinxiao_gui_sss_diande_02");
        CreateCollider(struck.GetCenterPos(), blast, {.collSize = radius});
        // A radius of 10 gives a scale of 2, as this effect is drawn for 5.
        CreateFx("FXSSS_Electricity_Area_Parent", struck.GetCenterPos()).SetScale(radius / DrawnRadius);
    };

    for (const Lease<Entity>& enemy : enemyList) {
        ORVSound::PlaySingleSound("yinxiao_gui_sss_diande_01");
        RoleArrowEmissive& bolt = CreateEmissive("FXSSS_Electricity_Emissive", FlightSeconds);
        bolt.InitGuidShot(Hero(), GetGhostHitInfo(_spec.value_1), enemy->GetCenterPos());
        bolt._speed = Speed;
        bolt._homingAngle = Turning;
        AddContact(bolt, createBoom);
    }
}
}
