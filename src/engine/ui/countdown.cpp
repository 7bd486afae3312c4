#include "countdown.h"
#include <cmath>

namespace Orvane::inline Engine {

COMPONENT(Countdown)

void Countdown::Show(std::function<double()> left, std::function<std::string(int64_t)> write) {
    _left = std::move(left);
    _write = std::move(write);
    _shown = -1;
    OnFrame();
}

void Countdown::OnFrame() {
    if (!_left) return;
    auto seconds = int64_t(std::ceil(std::max(0., _left())));
    if (std::exchange(_shown, seconds) == seconds) return;
    Set(_write(seconds));
    if (!seconds) {
        _left = nullptr;
        onOver.Raise();
    }
}
}
