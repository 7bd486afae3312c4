// The scheduler: only it resumes coroutines, one at a time. Tweens, assets and events only say that a wait is over.
// What is thrown away meanwhile, frames and objects, is freed when no coroutine is on the stack.
#pragma once
#include <concepts>
#include <exception>
#include <memory>
#include <utility>
#include <vector>

#include "waiting.h"

namespace Orvane::inline Engine {

class Scheduler {
public:
    Scheduler();
    ~Scheduler();
    Scheduler(const Scheduler&) = delete;
    static Scheduler& Get() { return *_current; }

    // Once a frame, after the clocks have moved on; `now` and `realNow` in seconds.
    void RunFrame(double now, double realNow);
    void RunStep();
    void ResumeDue();  // only whom a signal has woken: no time passes
    void FreeDiscarded();
    // The game is over: whatever still waits is thrown away, with all that it holds.
    void EndAll();
    bool IsEnding() const { return _isEnding; }
    void LeaveAlone(Waiting& one) { _onTheirOwn.Join(one); }  // nobody holds this work any more

    // A wait begins. Each ends in the first frame (or step) in which it is over.
    void WaitForFrame(Waiting& one) {
        Begin(one);
        _frame.Join(one);
    }
    void WaitForStep(Waiting& one) {
        Begin(one);
        _step.Join(one);
    }
    void WaitSeconds(Waiting& one, double seconds, bool real) {
        Begin(one);
        one.due = (real ? _realNow : _now) + seconds;
        (real ? _real : _scaled).Join(one);
    }
    struct Condition : Waiting {
        virtual bool IsMet() = 0;
    };
    void WaitUntil(Condition& one) {
        Begin(one);
        _conditions.Join(one);
    }
    void Wake(Waiting& one) {  // still in this frame
        one.Leave();
        _due.Join(one);
    }

    void Discard(std::shared_ptr<void> what) { _discarded.push_back(std::move(what)); }

private:
    void Begin(Waiting& one) { one.number = ++_lastNumber; }
    void TakeDue(WaitingLines& lines, double now);

    WaitingLine _frame, _step, _conditions, _due, _onTheirOwn;
    WaitingLines _scaled, _real;
    double _now = 0, _realNow = 0;
    uint64_t _lastNumber = 0;
    std::vector<std::shared_ptr<void>> _discarded;
    int _depth = 0;
    bool _isEnding = false;
    Scheduler* _outer;
    static inline Scheduler* _current = nullptr;
};

// co_await NextFrame{}, NextStep{}, Seconds{0.3}, RealSeconds{0.3}: the clock of the game, or the player's own.
struct NextFrame : Waiting {
    bool await_ready() const noexcept { return false; }
    void await_suspend(std::coroutine_handle<> awaiting) {
        handle = awaiting;
        Scheduler::Get().WaitForFrame(*this);
    }
    void await_resume() const noexcept {}
};
struct NextStep : Waiting {
    bool await_ready() const noexcept { return false; }
    void await_suspend(std::coroutine_handle<> awaiting) {
        handle = awaiting;
        Scheduler::Get().WaitForStep(*this);
    }
    void await_resume() const noexcept {}
};
struct Seconds : Waiting {
    explicit Seconds(double length, bool real = false) : length(length), real(real) {}
    bool await_ready() const noexcept { return false; }
    void await_suspend(std::coroutine_handle<> awaiting) {
        handle = awaiting;
        Scheduler::Get().WaitSeconds(*this, length, real);
    }
    void await_resume() const noexcept {}
    double length;
    bool real;
};
struct RealSeconds : Seconds {
    explicit RealSeconds(double length) : Seconds(length, true) {}
};

// co_await Until([this] { return _ready; }): looked at once now and then once a frame.
template <std::predicate Met> struct Until : Scheduler::Condition {
    explicit Until(Met met) : met(std::move(met)) {}
    bool IsMet() override {
        try {
            return met();
        } catch (...) {
            error = std::current_exception();
            return true;
        }
    }
    bool await_ready() { return met(); }
    void await_suspend(std::coroutine_handle<> awaiting) {
        handle = awaiting;
        Scheduler::Get().WaitUntil(*this);
    }
    void await_resume() const {
        if (error) std::rethrow_exception(error);
    }
    Met met;
    std::exception_ptr error;
};

// Something that happens once; any number of coroutines wait for it.
class Signal {
public:
    void Raise() {
        _raised = true;
        while (!_waiting.IsEmpty()) Scheduler::Get().Wake(*_waiting.First());
    }
    bool IsRaised() const { return _raised; }
    struct Wait : Waiting {
        explicit Wait(Signal& signal) : signal(signal) {}
        bool await_ready() const noexcept { return signal._raised; }
        void await_suspend(std::coroutine_handle<> awaiting) {
            handle = awaiting;
            signal._waiting.Join(*this);
        }
        void await_resume() const noexcept {}
        Signal& signal;
    };
    Wait operator co_await() { return Wait(*this); }

private:
    bool _raised = false;
    WaitingLine _waiting;
};
}
