#include "workers.h"

#include <algorithm>

#include "log.h"

namespace Orvane::inline Engine {
namespace {
void Run(const std::function<void()>& part) {
    try {
        part();
    } catch (const std::exception& error) {
        LogError("work for another thread failed: {}", error.what());
    }
}
}

Workers::Workers(int threads) {
    while (threads--) _threads.emplace_back([this] { KeepWorking(); });
}
Workers::~Workers() {
    {
        std::lock_guard lock(_mutex);
        _closing = true;
    }
    _wake.notify_all();
    for (auto& thread : _threads) thread.join();
}

void Workers::Start(std::function<void()> work, std::function<void()> done) {
    {
        std::lock_guard lock(_mutex);
        _jobs.push_back({std::move(work), std::move(done)});
    }
    _wake.notify_one();
}

void Workers::TakeResults() {
    std::list<Job> ended;
    {
        std::lock_guard lock(_mutex);
        for (auto job = _jobs.begin(); job != _jobs.end();) {
            auto next = std::next(job);
            if (job->ended) ended.splice(ended.end(), _jobs, job);
            job = next;
        }
    }
    for (auto& job : ended) Run(job.done);
}

void Workers::Wait() {
    std::unique_lock lock(_mutex);
    _ended.wait(lock, [&] { return std::ranges::all_of(_jobs, &Job::ended); });
}

void Workers::KeepWorking() {
    std::unique_lock lock(_mutex);
    while (true) {
        auto job = std::ranges::find(_jobs, false, &Job::begun);
        if (_closing) return;
        if (job == _jobs.end()) {
            _wake.wait(lock);
            continue;
        }
        job->begun = true;
        lock.unlock();
        Run(job->work);
        lock.lock();
        job->ended = true;
        _ended.notify_all();
    }
}
}
