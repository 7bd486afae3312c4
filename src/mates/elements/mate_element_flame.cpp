/*
 * Strikes one remembered enemy per call and takes a new one from the list only when that one is
 * dead or gone.
 */
#include "mate_element_flame.h"

#include "effects/orv_sound.h"

namespace Orvane {

void MateElementFlame::UseAbility(const ORVEntity::Team& enemyList) {
    // ActElement passes no empty list, so there is a front to take.
    if (!IsLive(curTargetEntity)) curTargetEntity = enemyList.front();

    ORVSound::PlaySingleSound("yinxiao_gui_sss_huoyan");
    CreateFx("FXSSS_Fire_Parent", GhostEntity::Scattered(curTargetEntity->GetCenterPos()));
    curTargetEntity->BeHit(GetGhostHitInfo(_spec.value_1));
}
}
