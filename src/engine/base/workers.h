// A thread pool. With a single thread, work is done in the order in which it was given.
#pragma once
#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace Orvane::inline Engine {

class Workers {
public:
    explicit Workers(int threads) : _count(threads) {}
    ~Workers();  // when all of it is done
    Workers(const Workers&) = delete;
    void Do(std::function<void()> work);  // must not throw

private:
    void KeepWorking();

    const int _count;
    std::mutex _mutex;
    std::condition_variable _wake;
    std::deque<std::function<void()>> _work;
    std::vector<std::thread> _threads;  // begin with the first work
    bool _closing = false;
};
}
