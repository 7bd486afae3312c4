// Coroutines: work over many frames, on one thread. It runs at once up to its first real wait; what is ready finishes
// inside the call. Two kinds, told apart by their return type:
//   Task<T>   must finish. Nobody cuts it off: whoever lets go of it only stops listening.
//   Routine   may be cut off at any wait. It belongs to one period of an object and ends with it.
// A routine that is cut off while it awaits a Task leaves that Task running: a blow whose area has gone still kills.
//
// Parameters of coroutines are values, never references; lambdas that capture are no coroutines.
#pragma once
#include <concepts>
#include <coroutine>
#include <exception>
#include <optional>
#include <source_location>
#include <type_traits>

#include "object.h"
#include "scheduler.h"

namespace Orvane::inline Engine {

// Logs a failure that nobody awaits, with the name of the work that failed.
void ReportFailure(std::exception_ptr error, std::string_view work);

// Thrown at the wait of a Task whose routine was cut off: the Task ends quietly, its destructors run.
struct Stopped {};

// What every coroutine's frame holds: its object, who waits for it, and how it failed.
struct WorkFrame {
    Pin self;
    std::shared_ptr<const void> record;
    WorkFrame* awaitingFrame = nullptr;
    std::coroutine_handle<> awaiting;
    std::exception_ptr error;
    const char* name = "";
    bool unheard = false;   // nobody awaits it: its failure is reported at its end
    bool onItsOwn = false;  // nobody holds it any more: it frees itself at its end
    Waiting alone;

    // Routines only.
    std::shared_ptr<const bool> periodHasEnded;
    WorkFrame *whole = nullptr, *part = nullptr;  // the work that awaits this routine, and the routine that it awaits
    bool isStopped = false, isRunning = true;
    bool IsCutOff() const { return isStopped || (periodHasEnded && *periodHasEnded) || (whole && whole->IsCutOff()); }
    bool IsOnStack() const { return isRunning || (part && part->IsOnStack()); }

    template <class Promise> void SetAwaiting(std::coroutine_handle<Promise> caller) {
        awaiting = caller;
        awaitingFrame = &caller.promise();
    }

    WorkFrame() = default;
    // A member coroutine hands its object in as the first argument.
    template <class Self, class... Args>
        requires std::derived_from<std::remove_cvref_t<Self>, Object>
    explicit WorkFrame(Self& object, Args&&...) : self(object) {}
    // So does a record of the save, which its list may drop while it waits.
    template <class Self, class... Args>
        requires requires(Self& record) { record.shared_from_this(); }
    explicit WorkFrame(Self& record, Args&&...) : record(record.shared_from_this()) {}

    struct Finish {
        bool await_ready() const noexcept { return false; }
        template <class Promise> std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> ended) noexcept {
            auto& frame = ended.promise();
            if (frame.unheard && frame.error) ReportFailure(frame.error, frame.name);
            frame.isRunning = false;

            bool resumes = frame.awaiting && !frame.awaitingFrame->IsCutOff();
            std::coroutine_handle<> next = resumes ? frame.awaiting : std::noop_coroutine();
            if (frame.onItsOwn) ended.destroy();
            return next;
        }
        void await_resume() const noexcept {}
    };
    std::suspend_never initial_suspend(std::source_location where = std::source_location::current()) noexcept {
        name = where.function_name();
        return {};
    }
    Finish final_suspend() noexcept { return {}; }
    void unhandled_exception() { error = std::current_exception(); }
};

template <class T> struct WorkResult : WorkFrame {
    using WorkFrame::WorkFrame;
    std::optional<T> value;
    template <class U> void return_value(U&& result) { value.emplace(std::forward<U>(result)); }
    T Take() { return std::move(*value); }
};
template <> struct WorkResult<void> : WorkFrame {
    using WorkFrame::WorkFrame;
    void return_void() {}
    void Take() {}
};

// Its destructor is the fire-and-forget: a failure that nobody awaited is reported there or at the end.
template <class T = void> class Task {
public:
    struct promise_type : WorkResult<T> {
        using WorkResult<T>::WorkResult;
        Task get_return_object() { return Task(std::coroutine_handle<promise_type>::from_promise(*this)); }
    };
    Task(Task&& other) noexcept : _frame(std::exchange(other._frame, {})), _awaited(other._awaited) {}
    Task& operator=(Task&& other) noexcept {
        std::swap(_frame, other._frame);
        std::swap(_awaited, other._awaited);
        return *this;
    }
    ~Task() {
        if (!_frame) return;
        auto& frame = _frame.promise();
        if (!_frame.done()) {
            if (Scheduler::Get().IsEnding()) {
                _frame.destroy();
                return;
            }
            frame.awaiting = {};
            frame.unheard = frame.onItsOwn = true;
            frame.alone.handle = _frame;
            Scheduler::Get().LeaveAlone(frame.alone);
            return;
        }
        if (frame.error && !_awaited) ReportFailure(frame.error, frame.name);
        _frame.destroy();
    }
    bool IsDone() const { return !_frame || _frame.done(); }
    T Result() { return await_resume(); }  // of a task that is done

    bool await_ready() const { return IsDone(); }
    template <class Promise> void await_suspend(std::coroutine_handle<Promise> caller) {
        _frame.promise().SetAwaiting(caller);
    }
    T await_resume() {
        _awaited = true;
        if (_frame.promise().error) std::rethrow_exception(_frame.promise().error);
        return _frame.promise().Take();
    }

private:
    explicit Task(std::coroutine_handle<promise_type> frame) : _frame(frame) {}
    std::coroutine_handle<promise_type> _frame;
    bool _awaited = false;
};

// Wraps every wait of a routine: one that is cut off stays there, even if what it awaits is ready.
template <class Awaiter> struct RoutineWait {
    Awaiter awaiter;
    WorkFrame& frame;

    bool await_ready() { return !frame.IsCutOff() && awaiter.await_ready(); }
    template <class Promise> void await_suspend(std::coroutine_handle<Promise> routine) {
        static_assert(std::is_void_v<decltype(awaiter.await_suspend(routine))>, "Only the scheduler resumes.");
        if (!frame.IsCutOff()) awaiter.await_suspend(routine);
        frame.isRunning = false;
    }
    decltype(auto) await_resume() {
        frame.isRunning = true;
        frame.part = nullptr;
        return awaiter.await_resume();
    }
};

// Whoever holds a routine owns its frame: letting go of it ends the work at its current wait, and the destructors run.
class [[nodiscard]] Routine {
public:
    struct promise_type : WorkResult<void> {
        using WorkResult<void>::WorkResult;
        Routine get_return_object() {
            periodHasEnded = std::exchange(Period::_starting, nullptr);
            return Routine(std::coroutine_handle<promise_type>::from_promise(*this));
        }
        template <class Awaited> auto await_transform(Awaited&& awaited) {
            if constexpr (requires { awaited.operator co_await(); })
                return RoutineWait<decltype(awaited.operator co_await())>{awaited.operator co_await(), *this};
            else
                return RoutineWait<Awaited&>{awaited, *this};
        }
    };
    Routine(Routine&& other) noexcept : _frame(std::exchange(other._frame, {})) {}
    ~Routine() {
        if (_frame) _frame.destroy();
    }
    bool IsDone() const { return !_frame || _frame.done(); }
    std::exception_ptr Error() const { return _frame.promise().error; }
    const char* Name() const { return _frame.promise().name; }
    void ReportItself() { _frame.promise().unheard = true; }
    void CutOff() { _frame.promise().isStopped = true; }
    void FreeUnlessOnStack() {
        if (_frame && !_frame.promise().IsOnStack()) std::exchange(_frame, {}).destroy();
    }

    bool await_ready() const { return IsDone(); }  // a part of the awaiting routine: ends with it
    template <class Promise> void await_suspend(std::coroutine_handle<Promise> caller) {
        _frame.promise().SetAwaiting(caller);
        _frame.promise().whole = &caller.promise();
        caller.promise().part = &_frame.promise();
    }
    void await_resume() {
        if (Error()) std::rethrow_exception(Error());
    }

private:
    explicit Routine(std::coroutine_handle<promise_type> frame) : _frame(frame) {}
    std::coroutine_handle<promise_type> _frame;
};

// A routine that was started in a period. `co_await EndOf(started)` waits for its end.
struct Period::Running {
    explicit Running(Routine started) : routine(std::move(started)) {}
    bool IsOver() const { return cutOff || routine.IsDone(); }
    void Stop();

    Routine routine;
    std::weak_ptr<Routine> discarded;  // once it is cut off, until the scheduler has freed it
    bool cutOff = false;
};
using Started = std::shared_ptr<Period::Running>;  // empty when the period was closed

// Ends quietly, with everybody who waits for it, when the routine was cut off.
inline Task<> EndOf(Started started) {
    co_await Until([&] { return !started || started->IsOver(); });
    if (!started || started->cutOff) throw Stopped{};
}

template <class Make> std::shared_ptr<Period::Running> Period::Start(Make make) {
    FreeCutOff();
    if (!_open) return nullptr;

    if (!_hasEnded) _hasEnded = std::make_shared<bool>(false);
    auto hasEnded = _hasEnded;
    struct Handover {
        std::shared_ptr<bool> outer;
        ~Handover() { _starting = std::move(outer); }
    } handover{std::exchange(_starting, hasEnded)};
    auto running = std::make_shared<Running>(make());

    if (running->routine.IsDone()) {
        if (auto error = running->routine.Error()) ReportFailure(error, running->routine.Name());
        running->routine.FreeUnlessOnStack();  // whoever keeps it may be the object that it pins
    } else if (!*hasEnded) {
        running->routine.ReportItself();
        _running.push_back(running);
    } else {
        running->Stop();  // it ended its own period before its first wait
    }
    return running;
}
}
