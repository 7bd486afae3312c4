#include "workers.h"

namespace Orvane::inline Engine {

Workers::~Workers() {
    {
        std::lock_guard lock(_mutex);
        _closing = true;
    }
    _wake.notify_all();
    for (auto& thread : _threads) thread.join();
}

void Workers::Do(std::function<void()> work) {
    std::lock_guard lock(_mutex);
    while (int(_threads.size()) < _count) _threads.emplace_back([this] { KeepWorking(); });
    _work.push_back(std::move(work));
    _wake.notify_one();
}

void Workers::KeepWorking() {
    std::unique_lock lock(_mutex);
    while (true) {
        _wake.wait(lock, [&] { return _closing || !_work.empty(); });
        if (_work.empty()) return;
        auto work = std::move(_work.front());
        _work.pop_front();
        lock.unlock();
        work();
        work = nullptr;  // what it holds goes before the next one begins
        lock.lock();
    }
}
}
