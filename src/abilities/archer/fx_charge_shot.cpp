#include "fx_charge_shot.h"

#include "abilities/ability_bonuses.h"
#include "effects/camera_shake.h"
#include "effects/orv_sound.h"
#include "effects/strike_all.h"

namespace Orvane {
COMPONENT(FXChargeShot)

void FXChargeShot::Init(Entity& entity, HitInfo hitInfo) {
    _atkColl->Init(entity);
    hitInfo._fontSize = 60;
    hitInfo._damage = TwinsExtraHit(entity, eAbilityType::Card_ChainShooting)._damage;
    enabled.Start([&] { return Thunder(entity, hitInfo); });
}

Routine FXChargeShot::Thunder(Lease<Entity> entity, HitInfo hitInfo) {
    co_await Seconds(1);
    if (!entity || entity->IsDeath()) co_return;

    Utils::StartNewEarthQuake(/*duration=*/.3f, /*delay=*/0, /*factor=*/.2f);
    ORVSound::PlaySingleSound("yinxiao_juese_nengli_kapian_7", /*volume=*/.7f);
    _thunder->Play();
    StrikeAll(*_atkColl, hitInfo);
}
}
