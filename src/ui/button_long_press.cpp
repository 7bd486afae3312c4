#include "button_long_press.h"

#include "engine/time/game_clock.h"
#include "engine/ui/scroll_area.h"

namespace Orvane {
COMPONENT(ButtonLongPress)

namespace {
struct Gear {
    int upTo, added;
};

constexpr Gear gears[] = {{30, 6}, {60, 5}, {120, 4}, {150, 3}, {180, 2}, {240, 1}, {500, 0}};
constexpr int countPerFiring = 60;
constexpr float shortestPause = .01f, shrinking = .85f;
}

void ButtonLongPress::OnCreated() {
    Hear(onPress, [this] {
        pressCount = 0;
        delay = 0;
        _pause = interval;
        auto* list = GetNode().FindAbove<ScrollArea>();
        _mayBeSwipe = list && list->Drags();
        if (!_mayBeSwipe) onLongPress.Raise();
    });
    OnClick([this] {
        if (_mayBeSwipe) onLongPress.Raise();
    });
}

void ButtonLongPress::OnFrame() {
    if (!IsHeld() || HeldSeconds() < LongPressDuration) return;

    delay -= GameClock::Get().RealDelta();
    if (delay > 0) return;

    Accelerate();
    delay = _pause;

    // The action may end the press: it greys the button, or closes its dialog.
    Ref<ButtonLongPress> alive = this;
    for (int left = 1 + pressCount / countPerFiring; left > 0 && alive && IsHeld(); --left)
        Repeat([this] { onLongPress.Raise(); });
}

void ButtonLongPress::Accelerate() {
    auto gear = std::ranges::lower_bound(gears, pressCount, {}, &Gear::upTo);
    if (gear == std::end(gears)) {
        _pause = std::max(shortestPause, _pause * shrinking);
        return;
    }
    pressCount += gear->added;
    pressCount += pressCount / 10;
}
}
