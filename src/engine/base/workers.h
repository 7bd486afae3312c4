// Work for other threads, whose results come back to the main one.
//
//   workers.Start([picture] { picture->Draw(); }, [picture] { Show(*picture); });   // the second runs in TakeResults
//
// Results are taken in the order of the calls, whichever thread was faster.
#pragma once
#include <condition_variable>
#include <functional>
#include <list>
#include <mutex>
#include <thread>
#include <vector>

namespace Orvane::inline Engine {

class Workers {
public:
    explicit Workers(int threads);
    ~Workers();  // what has not begun never will; nothing more comes back
    Workers(const Workers&) = delete;

    void Start(std::function<void()> work, std::function<void()> done);
    void TakeResults();  // of all work that has ended
    void Wait();         // until all work has ended

private:
    struct Job {
        std::function<void()> work, done;
        bool begun = false, ended = false;
    };
    void KeepWorking();

    std::mutex _mutex;
    std::condition_variable _wake, _ended;
    std::list<Job> _jobs;  // in the order of the calls
    bool _closing = false;
    std::vector<std::thread> _threads;
};
}
