// Keeps the server's time, refills the counters that run by it, and follows the application when it is put away and
// comes back. What it does with a counter stands beside the counter, in periodic_item.cpp.
#pragma once
#include "engine/time/game_clock.h"
#include "mono_singleton.h"

namespace Orvane {

struct PeriodicItem;

class TimerManager : public MonoSingleton<TimerManager> {
public:
    void SetClock(DateTime serverTime);  // the first answer counts; later ones change nothing
    bool IsClockSet() const { return _deviceStart.has_value(); }
    DateTime ServerTime() const;

    // Refills it, one unit a second at most, until it is full.
    static void AddPeriodicEvents(std::shared_ptr<PeriodicItem> item);

    bool paused = false;  // put away, and not yet back: play time stands still

protected:
    void OnEnabled() override;
    void OnPause(bool paused) override;

private:
    Routine KeepRefilling();
    void RefillNext();

    std::optional<DateTime> _deviceStart;  // the server's time when this machine's clock was at 0
    std::vector<std::shared_ptr<PeriodicItem>> _periodicItems;
    FIELDS()
};
}
