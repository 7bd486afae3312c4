#include "timer_bar.h"

#include "engine/time/game_clock.h"
#include "engine/ui/motions.h"

namespace Orvane {
COMPONENT(TimerBar)

void TimerBar::SetTimer(float duration, std::function<void()> onEventExpire) {
    GetNode().SetActive(true);
    _sliding.Kill();
    _bar->SetScale(1);

    enabled.StopAll();
    enabled.Start([=, this] { return CountDown(duration, onEventExpire); });
}

void TimerBar::UpdateView(float share) {
    _sliding.Kill();
    _sliding = ScaleXTo(*_bar, std::max(share, 0.f), .1f);
}

Routine TimerBar::CountDown(float duration, std::function<void()> onEventExpire) {
    for (float left = duration; left > 0;) {
        co_await NextStep{};
        left -= GameClock::Get().Delta();
        UpdateView(left / duration);
    }

    // First, since the end of one countdown may start the next.
    GetNode().SetActive(false);
    if (onEventExpire) onEventExpire();
}
}
