/*
 * Lays a pool effect and strikes at even intervals, the first time at once; the running series
 * also answers IsBusy.
 */
#include "mate_element_acid.h"

#include "effects/orv_sound.h"
#include "fx_duration_controll.h"

namespace Orvane {

void MateElementAcid::UseAbility(Vec2 pos, float size) {
    constexpr float FadeSeconds = 1;
    // With value_3 of 7 and value_2 of 2 there are 3 strikes over 6 seconds; a value_2 of 0 gives
    // one strike and avoids a division by zero.
    int strikes = std::max(_spec.value_2 == 0 ? 0 : _spec.value_3 / _spec.value_2, 1);
    float pause = float(_spec.value_2);
    float seconds = float(strikes) * pause;

    ORVSound::PlaySingleSound("yinxiao_gui_sss_suan");
    Node& pool = CreateFx("FXSSS_Acid_Parent", pos, seconds + FadeSeconds);
    pool.SetScale(GroundScale(size));
    if (auto* looks = pool.Find<FXDurationControll>())
        looks->SetDuration(seconds, /*isEditStartLifetile=*/false, /*isEditDuration=*/true);

    // Worked out once here, the hit is the same for each strike.
    auto attack = [=, hit = GetGhostHitInfo(_spec.value_1)] { CreateCollider(pos, hit, {.collSize = size}); };
    Sequence series;
    for (int strike = 0; strike < strikes; ++strike) series.AppendCall(attack).AppendInterval(pause);
    _series = series.Of(pool);  // so that it never strikes unseen
}
}
