// A countdown bar in the world: shrinks over so many seconds of the battle, tells when they are up, and hides itself.
#pragma once
#include "engine/scene/prefab.h"
#include "engine/time/tween.h"

namespace Orvane {

class TimerBar : public Component {
public:
    // In place of a running countdown, whose end then never comes. So does switching the bar off.
    void SetTimer(float duration, std::function<void()> onEventExpire);
    void UpdateView(float share);

private:
    Routine CountDown(float duration, std::function<void()> onEventExpire);

    Tween _sliding;

    Ref<Node> _bar;
    FIELDS(_bar)
};
}
