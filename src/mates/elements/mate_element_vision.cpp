/*
 * Sets one standing beam toward each enemy, with damage from the hero's GetHpSpd in place of the
 * ghost's usual hit.
 */
#include "mate_element_vision.h"

#include "effects/orv_sound.h"
#include "engine/ui/motions.h"

namespace Orvane {

void MateElementVision::UseAbility(const ORVEntity::Team& enemyList) {
    constexpr float BeamSeconds = .7f, GrowSeconds = .2f;
    constexpr Vec2 BeamEnd{0, 14};
    for (const Lease<Entity>& enemy : enemyList) {
        HitInfo hit = GetGhostHitInfo(100);
        // Replaced before it is scaled: a GetHpSpd of 40 and a value_1 of 250 give 100.
        hit._damage = ToWhole<int64_t>(Hero().GetHpSpd());
        hit.Scale(float(_spec.value_1) / 100);

        ORVSound::PlaySingleSound("yinxiao_gui_sss_aoshu");
        RoleArrowEmissive& beam = CreateEmissive("FXSSS_Arcane", BeamSeconds);
        Node& reach = beam._atkColl->GetNode();
        // The run along the beam has to start from its near end.
        reach.SetPosition({});
        beam.InitArrow(Hero(), std::move(hit), AngleTo(*enemy), {.fxHitName = "FXFrozenOrb_Hit", .speed = 0});
        beam._isSpear = true;

        // Triggers are circles, so one runs up and down the beam.
        MoveTo(reach, BeamEnd, GrowSeconds).Ease(Ease::Linear).Loops(-1, /*thereAndBack=*/true);
    }
}
}
