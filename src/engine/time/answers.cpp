#include "answers.h"

#include <algorithm>

namespace Orvane::inline Engine {

Answers::Answers(bool waitsForAll) : _waitsForAll(waitsForAll), _outer(std::exchange(_current, this)) {}

Answers::~Answers() { _current = _outer; }

int Answers::Expect() {
    std::lock_guard lock(_mutex);
    ++_open;
    return ++_lastTicket;
}

void Answers::Give(int ticket, std::function<void()> take) {
    {
        std::lock_guard lock(_mutex);
        _answers[ticket] = std::move(take);
        --_open;
    }
    _given.notify_all();
}

void Answers::AwaitExpected() {
    if (!_waitsForAll) return;

    std::unique_lock lock(_mutex);
    _given.wait(lock, [&] { return _open == 0; });
}

void Answers::Take() {
    AwaitExpected();
    std::unique_lock lock(_mutex);
    if (_answers.empty()) return;

    auto answers = std::exchange(_answers, {});
    lock.unlock();
    for (auto& [ticket, take] : answers) {
        try {
            take();
        } catch (...) {
            ReportFailure(std::current_exception(), "an answer");
        }
    }
}
}
