/*
 * Turns the device's running milliseconds into server time by adding a start that is worked out
 * once, from the first server time given. Refilling and the handling of pauses both wait for that
 * start.
 */
#include "timer_manager.h"

#include "engine/scene/prefab.h"
#include "main_controller.h"
#include "timer.h"

namespace Orvane {
COMPONENT(TimerManager)

void TimerManager::SetClock(DateTime serverTime) {
    if (!_deviceStart) _deviceStart = serverTime - std::chrono::milliseconds(GameClock::Get().DeviceMilliseconds());
}

DateTime TimerManager::ServerTime() const {
    // SetClock must have come first, as the start is read without a check.
    return *_deviceStart + std::chrono::milliseconds(GameClock::Get().DeviceMilliseconds());
}

void TimerManager::OnEnabled() {
    enabled.Start([this] { return KeepRefilling(); });
}

Routine TimerManager::KeepRefilling() {
    co_await Until([this] { return IsClockSet(); });
    while (true) {
        co_await RealSeconds(1);
        RefillNext();
    }
}

void TimerManager::OnPause(bool isPaused) {
    if (!IsClockSet()) return;
    paused = isPaused;

    auto main = MainController::Instance();
    // By now paused is set, even with no MainController to tell.
    if (!main) return;
    if (isPaused)
        main->LeaveApplication();
    else
        main->ResumeApplication();
}
}
