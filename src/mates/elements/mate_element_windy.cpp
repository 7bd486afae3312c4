/*
 * Shoots a blade at each enemy that strikes and then slows those who live on, growing from nothing
 * to full size as it flies.
 */
#include "mate_element_windy.h"

#include "effects/orv_sound.h"
#include "engine/ui/motions.h"
#include "stats/cc_type.h"

namespace Orvane {

void MateElementWindy::UseAbility(const ORVEntity::Team& enemyList) {
    constexpr float Speed = 30, FlightSeconds = 3, GrowSeconds = .4f;
    constexpr int AttackSlow = 3000002;
    // One buff serves all blades; each handler keeps its own copy.
    Buff slow = Slow(eCCType::MateAtkSpeedNesting, AttackSlow);
    for (const Lease<Entity>& enemy : enemyList) {
        ORVSound::PlaySingleSound("yinxiao_gui_sss_feng");
        RoleArrowEmissive& blade = CreateEmissive("FXSSS_Wind", FlightSeconds);
        blade.InitArrow(Hero(), GetGhostHitInfo(_spec.value_1), AngleTo(*enemy),
                        {.fxHitName = "FXFrozenOrb_Hit", .speed = Speed});
        blade._isSpear = true;
        AddContact(blade, [slow](Entity& struck) { struck._ccEntity->PushBuff(slow); });

        // Set to 0 first, or the growth would start from the scale the blade already has.
        blade.GetNode().SetScale(0);
        ScaleTo(blade.GetNode(), 1, GrowSeconds).Ease(Ease::OutBack);
    }
}
}
