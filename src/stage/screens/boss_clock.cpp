#include "boss_clock.h"

#include "core/decimals.h"
#include "engine/ui/motions.h"

namespace Orvane {
COMPONENT(BossClock)

void BossClock::Begin(float maxTime) {
    constexpr float popDelay = .3f, popSeconds = .35f;

    for (Tween* tween : {&_turning, &_shaking, &_going}) tween->Kill();
    Show(maxTime, maxTime);
    _goBossTimer->SetActive(true);
    _goBossTimer->SetScale(0);
    _going = ScaleTo(*_goBossTimer, 1, popSeconds).Delay(popDelay).Ease(Ease::OutBack);

    _txtBossTime->SetColor(_startColor);
    _sldBossTimer->color = _ringStartColor;
    _turning = Sequence()
                   .Append(ColorTo(*_txtBossTime, _endColor, maxTime).Ease(Ease::InQuad))
                   .Join(ColorTo(*_sldBossTimer, _ringEndColor, maxTime).Ease(Ease::InQuad));

    constexpr float strength = 6, calmShare = .75f;
    _shaking = Shake(*_tsTimer, strength, maxTime * (1 - calmShare)).Delay(maxTime * calmShare);
}

void BossClock::Show(float timeLeft, float maxTime) {
    _sldBossTimer->SetFill(timeLeft / maxTime);
    _txtBossTime->Set(Utils::LocalDecimals(fmt::format("{:.1f}", std::max(timeLeft, 0.f))));
}

void BossClock::Stop() {
    constexpr float lingerSeconds = 1, shrinkSeconds = .25f;

    if (!_turning) return;
    std::exchange(_turning, {}).Kill();
    _shaking.Kill();
    _tsTimer->Shift({});

    _going.Kill();
    _going = ScaleTo(*_goBossTimer, 0, shrinkSeconds).Delay(lingerSeconds).Ease(Ease::InBack).Real().OnComplete([this] {
        _goBossTimer->SetActive(false);
    });
}
}
