#include "scheduler.h"

namespace Orvane::inline Engine {

Scheduler::Scheduler() : _outer(std::exchange(_current, this)) {}

Scheduler::~Scheduler() {
    FreeDiscarded();
    _current = _outer;
}

void Scheduler::RunFrame(double now, double realNow) {
    _now = now;
    _realNow = realNow;
    uint64_t last = _lastNumber;  // waits that begin in this pass end in the next one
    _due.TakeOver(_frame);
    TakeDue(_scaled, _now);
    TakeDue(_real, _realNow);
    ResumeDue();
    for (Waiting* at = _conditions.First(); !_conditions.IsEnd(at) && at->number <= last;) {
        auto& condition = static_cast<Condition&>(*at);
        at = at->after;
        if (condition.IsMet()) Wake(condition);
    }
    ResumeDue();
}

void Scheduler::RunStep() {
    _due.TakeOver(_step);
    ResumeDue();
}

void Scheduler::TakeDue(WaitingLines& lines, double now) {
    constexpr double slack = 1e-6;  // clocks are sums of frames
    lines.TakeUntil(now + slack, [this](Waiting& one) { Wake(one); });
}

void Scheduler::ResumeDue() {
    for (FreeDiscarded(); !_due.IsEmpty(); FreeDiscarded()) {  // first what was cut off, so that it is not resumed
        Waiting& one = *_due.First();
        one.Leave();
        ++_depth;
        one.handle.resume();
        --_depth;
    }
}

void Scheduler::EndAll() {
    _isEnding = true;
    while (!_onTheirOwn.IsEmpty()) {
        Waiting& one = *_onTheirOwn.First();
        one.Leave();
        one.handle.destroy();
    }
    FreeDiscarded();
}

void Scheduler::FreeDiscarded() {
    if (_depth || _discarded.empty()) return;
    ++_depth;  // destructors may discard more
    while (!_discarded.empty()) std::exchange(_discarded, {}).clear();
    --_depth;
}
}
