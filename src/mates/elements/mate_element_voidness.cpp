/*
 * Sets down an area whose hit grows with the hero's loss of health, and takes it away after
 * value_3 seconds, while the effect stays .8 seconds longer.
 */
#include "mate_element_voidness.h"

#include "effects/orv_sound.h"
#include "fx_duration_controll.h"

namespace Orvane {

void MateElementVoidness::UseAbility(Vec2 pos, float size) {
    constexpr float StrikesAgainAfter = 20, WispSeconds = 1.5f, FadeSeconds = .8f;
    // With 250 of 1000 health need is 4, and a value_2 of 300 caps the factor at 3; at 0 health
    // need is 1, which avoids a division by zero.
    float need = Hero().GetHp() == 0 ? 1 : float(Hero().GetMaxHp()) / float(Hero().GetHp());
    HitInfo hit = GetGhostHitInfo(_spec.value_1);
    hit.Scale(need < 1 ? 1 : std::min(need, float(_spec.value_2) / 100));

    float seconds = float(_spec.value_3);
    auto& area = CreateCollider(pos, std::move(hit), {.collSize = size, .update = true, .duration = StrikesAgainAfter});
    area._atkColl->OnTriggerEnter = [](Entity& unit) {
        if (!unit.IsDeath()) CreateFx("CFXM2_Ghost White", unit.GetCenterPos(), WispSeconds);
    };
    // The timer holds a lease on the area and not the element, which may be replaced by then.
    After(seconds, [use = Lease<ColliderAttackController>(area)] { use->RemoveCollider(); }).Of(area);

    // It is seen for as long as it strikes.
    ORVSound::PlaySingleSound("yinxiao_gui_sss_kongbai");
    if (auto* looks = CreateFx("FXSSS_Void_Parent", pos, seconds + FadeSeconds).Find<FXDurationControll>()) {
        looks->SetScale(GroundScale(size));
        looks->SetDuration(seconds, /*isEditStartLifetile=*/false, /*isEditDuration=*/true);
    }
}
}
