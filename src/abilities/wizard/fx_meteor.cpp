#include "fx_meteor.h"

#include "battle/orv_pool.h"
#include "effects/camera_shake.h"
#include "falling_star.h"

namespace Orvane {
COMPONENT(FXMeteor)

namespace {
constexpr RuneBonus HotterGround{124};
constexpr float GlowSeconds = 2, BurnSeconds = 3.5f, EmberSeconds = 4.5f;
constexpr float CoolingSeconds = .6f;  // in which the last of its particles fade
}

void FXMeteor::Init(Entity& entity, HitInfo hitInfo, bool notRaninMeteor) {
    bool burns = !notRaninMeteor && IsTwinActive(eAbilityType::Card_Meteor);
    Utils::StartNewEarthQuake(/*duration=*/.35f, /*delay=*/0, /*factor=*/.3f);
    _impact->Attack(entity, std::move(hitInfo), {.collSize = Radius, .update = true});
    _crater->length = (burns ? BurnSeconds + EmberSeconds : GlowSeconds) - CoolingSeconds;
    _crater->Play();

    _hotGround->GetNode().SetActive(false);
    if (burns) Ignite(entity);
    enabled.Start([&] { return ProcessMove(burns); });
}

void FXMeteor::Ignite(Entity& entity) {
    HitInfo hit = entity.GetHitInfo();
    hit._damage = TwinsExtraHit(entity, eAbilityType::Card_Meteor)._damage;
    hit.Scale(1 + HotterGround.Share());
    ChillMeteor(hit);

    _hotGround->Attack(entity, std::move(hit), {.collSize = Radius, .update = true, .duration = .5f});
    _flames->length = BurnSeconds;
    _flames->Play();
}

Routine FXMeteor::ProcessMove(bool burns) {
    if (burns) {
        co_await Seconds(BurnSeconds);
        _hotGround->GetNode().SetActive(false);
    }
    co_await Seconds(burns ? EmberSeconds : GlowSeconds);
    ORVPool::PushToPool(GetNode());
}
}
