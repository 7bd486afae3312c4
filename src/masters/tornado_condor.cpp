#include "tornado_condor.h"

#include "effects/fx_wheel_wave.h"
#include "engine/ui/motions.h"

namespace Orvane {
TRAIT(TornadoCondor)

void TornadoCondor::OnSpawnTornado(Entity& bossEntity) {
    constexpr float longerThanAnyFight = 9999, driftSpeed = 1, risingSeconds = 1.5f;
    if (bossEntity._target) GetNode().SetPosition(bossEntity._target->GetPosition());

    auto* wave = Find<FXWheelWave>();
    wave->Init(bossEntity, {._damage = bossEntity.GetDamage()}, /*cc=*/false, longerThanAnyFight);
    wave->SetSpeed(driftSpeed);

    // It rises under the hero's feet: he gets the time to step out.
    wave->HoldBack(risingSeconds);
    _warning->Show(risingSeconds);
    _funnel->SetScale(0);
    ScaleTo(*_funnel, 1, risingSeconds).Ease(Ease::InOutSine);
}
}
