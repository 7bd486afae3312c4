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

void Answers::Post(std::function<void()> call) {
    std::lock_guard lock(_mutex);
    _posted.push_back(std::move(call));
}

void Answers::AwaitExpected() {
    if (!_waitsForAll) return;

    std::unique_lock lock(_mutex);
    _given.wait(lock, [&] { return _open == 0; });
}

void Answers::Take() {
    AwaitExpected();
    std::unique_lock lock(_mutex);
    if (_answers.empty() && _posted.empty()) return;
    auto answers = std::exchange(_answers, {});
    auto posted = std::exchange(_posted, {});
    lock.unlock();
    auto run = [](auto& call) {
        try {
            call();
        } catch (...) {
            ReportFailure(std::current_exception(), "an answer");
        }
    };
    for (auto& [ticket, take] : answers) run(take);
    for (auto& call : posted) run(call);
}
}
