#include "tornado_condor.h"

#include "effects/fx_wheel_wave.h"

namespace Orvane {
TRAIT(TornadoCondor)

void TornadoCondor::OnSpawnTornado(Entity& bossEntity) {
    constexpr float longerThanAnyFight = 9999, driftSpeed = 1;
    if (bossEntity._target) GetNode().SetPosition(bossEntity._target->GetPosition());

    auto* wave = Find<FXWheelWave>();
    wave->Init(bossEntity, {._damage = bossEntity.GetDamage()}, /*cc=*/false, longerThanAnyFight);
    wave->SetSpeed(driftSpeed);
}
}
