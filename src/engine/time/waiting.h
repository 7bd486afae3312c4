// Queues of coroutines that wait. A place in a queue lies in the coroutine's own frame: waiting costs no memory,
// and a frame that is thrown away at its wait has left the queue by itself.
#pragma once
#include <algorithm>
#include <coroutine>
#include <cstdint>

namespace Orvane::inline Engine {

struct Waiting {
    Waiting() = default;
    Waiting(const Waiting&) = delete;
    ~Waiting() { Leave(); }
    void Leave() {
        if (!before) return;
        before->after = after;
        after->before = before;
        before = after = nullptr;
    }
    void JoinBefore(Waiting& next) {
        before = next.before;
        after = &next;
        before->after = next.before = this;
    }
    std::coroutine_handle<> handle;
    double due = 0;
    uint64_t number = 0;  // in the order in which all waits began
    Waiting *before = nullptr, *after = nullptr;
};

class WaitingLine {
public:
    WaitingLine() { Clear(); }
    ~WaitingLine() {
        while (!IsEmpty()) First()->Leave();
    }
    bool IsEmpty() const { return _end.after == &_end; }
    Waiting* First() { return _end.after; }
    bool IsEnd(const Waiting* at) const { return at == &_end; }
    void Join(Waiting& one) { one.JoinBefore(_end); }
    void JoinByDue(Waiting& one) {  // behind those that are due at the same time
        Waiting* next = &_end;
        while (next->before != &_end && next->before->due > one.due) next = next->before;
        one.JoinBefore(*next);
    }
    void TakeOver(WaitingLine& other) {
        if (other.IsEmpty()) return;
        other._end.after->before = _end.before;
        _end.before->after = other._end.after;
        other._end.before->after = &_end;
        _end.before = other._end.before;
        other.Clear();
    }

private:
    void Clear() { _end.before = _end.after = &_end; }
    Waiting _end;
};

// Waits for a moment. Each lies in the line of its sixtieth of a second, so that the longest queue is a short one.
class WaitingLines {
public:
    void Join(Waiting& one) { LineAt(one.due).JoinByDue(one); }
    // All that is due by then, in the order of their moments.
    template <class Take> void TakeUntil(double moment, Take take) {
        for (int64_t last = std::max(_place, Place(moment));; ++_place) {
            auto& line = _lines[_place % Count];
            while (!line.IsEmpty() && line.First()->due <= moment) take(*line.First());
            if (_place == last) return;
        }
    }

private:
    static constexpr int Count = 512;  // what is due later than these lies behind the others
    static int64_t Place(double moment) { return int64_t(moment * 60); }
    WaitingLine& LineAt(double moment) { return _lines[std::max(_place, Place(moment)) % Count]; }
    WaitingLine _lines[Count];
    int64_t _place = 0;
};
}
