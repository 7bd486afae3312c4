// The stopwatch beside the boss bar. Its colour turns as the time runs out, and in the last quarter it shakes.
#pragma once
#include "core/mono_singleton.h"
#include "engine/time/tween.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"

namespace Orvane {

class BossClock : public MonoSingleton<BossClock> {
public:
    void Begin(float maxTime);                 // full, when the boss is summoned
    void Show(float timeLeft, float maxTime);  // time that was added may bring it above the most
    void Stop();                               // it stands still, and goes with the bar

private:
    Tween _turning, _shaking, _going;

    Color _startColor, _endColor;  // of the seconds
    Color _ringStartColor, _ringEndColor;
    Ref<Node> _goBossTimer, _tsTimer;
    Ref<Image> _sldBossTimer;
    Ref<Text> _txtBossTime;
    FIELDS(_startColor, _endColor, _ringStartColor, _ringEndColor, _goBossTimer, _tsTimer, _sldBossTimer, _txtBossTime)
};
}
