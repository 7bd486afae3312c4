/*
 * Gives each listed enemy its own sound, effect and hit of value_1 percent.
 */
#include "mate_element_darkness.h"

#include "effects/orv_sound.h"

namespace Orvane {

void MateElementDarkness::UseAbility(const ORVEntity::Team& enemyList) {
    for (const Lease<Entity>& enemy : enemyList) {
        // An enemy may have gone since the list was made.
        if (!enemy) continue;

        ORVSound::PlaySingleSound("yinxiao_gui_sss_heian");
        CreateFx("FXSSS_Darkness_Parent", enemy->GetCenterPos());
        enemy->BeHit(GetGhostHitInfo(_spec.value_1));
    }
}
}
