// A countdown: the time that is left, as a text that changes once a second.
#pragma once
#include "text.h"

namespace Orvane::inline Engine {

class Countdown : public Text {
public:
    FIELDS_OF(Text)

    // `left` gives seconds on whatever clock counts, `write` the text for whole ones, rounded up.
    void Show(std::function<double()> left, std::function<std::string(int64_t)> write);
    Event<> onOver;  // once, when nothing is left

protected:
    void OnFrame() override;

private:
    std::function<double()> _left;
    std::function<std::string(int64_t)> _write;
    int64_t _shown = -1;
};
}
