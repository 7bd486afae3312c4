/*
 * Sets down a striking area that pushes two slows on each unit entering it alive, with an effect
 * scaled to match.
 */
#include "mate_element_lightness.h"

#include "effects/orv_sound.h"
#include "stats/cc_type.h"

namespace Orvane {

void MateElementLightness::UseAbility(Vec2 pos, float size) {
    constexpr int AttackSlow = 3000000, MoveSlow = 3000001;
    std::array slows{Slow(eCCType::MateAtkSpeedNesting, AttackSlow), Slow(eCCType::MateMoveSpeedNesting, MoveSlow)};
    auto& area = CreateCollider(pos, GetGhostHitInfo(_spec.value_1), {.collSize = size});
    // The slows are captured as values, so that they outlast the element.
    area._atkColl->OnTriggerEnter = [slows](Entity& unit) {
        if (unit.IsDeath()) return;
        for (const Buff& slow : slows) unit._ccEntity->PushBuff(slow);
    };

    ORVSound::PlaySingleSound("yinxiao_gui_sss_guang");
    CreateFx("FXSSS_Light_Parent", pos).SetScale(GroundScale(size));
}
}
