/*
 * Init hides what the last use left visible and starts Rise, which leads from the warning through
 * the cracks to Strike. The owner is checked twice, after the warning and again after the cracks,
 * so a boss that dies in between deals no blow and triggers no callback. Either way the node ends
 * in the pool.
 */
#include "ability_thorn.h"

#include "battle/orv_pool.h"
#include "effects/camera_shake.h"
#include "effects/orv_sound.h"

namespace Orvane {
COMPONENT(AbilityThorn)

namespace {
constexpr float WarningEndsEarlier = .5f;
constexpr float CrackSeconds = .35f, ShownSeconds = 2;  // both from the end of the warning
}

// Must follow the timing of Rise: with a startDelay of 2 the warning ends at 1.5 and the blow
// falls at 1.85.
float AbilityThorn::SecondsToStrike(float startDelay) { return startDelay - WarningEndsEarlier + CrackSeconds; }

void AbilityThorn::Init(Entity& entity, HitInfo hitInfo, float startDelay, std::function<void()> callBack) {
    _entity = entity;
    _hitInfo = std::move(hitInfo);
    CallBackAbilityEnd = std::move(callBack);

    _goFx->SetActive(false);
    for (auto& spike : _goSpikes) spike->SetActive(false);
    GetNode().SetActive(true);
    _atkColl->Init(entity);
    enabled.Start([&] { return Rise(startDelay); });
}

Routine AbilityThorn::Rise(float startDelay) {
    co_await _goRange->Show(startDelay - WarningEndsEarlier);
    if (IsOwnerAlive()) {
        _goFx->SetActive(true);
        co_await Seconds(CrackSeconds);
        if (IsOwnerAlive()) Strike();
        // ShownSeconds counts from the end of the warning, and .35 of its 2 seconds have already
        // passed.
        co_await Seconds(ShownSeconds - CrackSeconds);
    }
    ORVPool::PushToPool(GetNode());
}

void AbilityThorn::Strike() {
    constexpr float shakeSeconds = .8f, shakeStrength = .1f;
    Utils::StartNewEarthQuake(shakeSeconds, /*delay=*/0, shakeStrength);
    ORVSound::PlaySingleSound("yinxiao_guaiwu_laoban_nengli_jijide");
    for (auto& spike : _goSpikes) {
        spike->sorting = SortingAt(spike->WorldPosition());
        spike->SetActive(true);
    }

    // The strip is centred on the collider: with its middle at x = 5 and a width of 2, units from
    // x = 4 to 6 are struck, edges included.
    float middle = _atkColl->GetNode().WorldPosition().x;
    for (const Lease<Entity>& unit : _atkColl->GetEntityList())
        if (unit && (_stripWidth == 0 || std::abs(unit->GetPosition().x - middle) <= _stripWidth / 2))
            unit->BeHit(_hitInfo);

    if (CallBackAbilityEnd) CallBackAbilityEnd();
}
}
