// Results of other threads, handed to the main one as calls that run at the beginning of a frame.
//
//   int ticket = answers.Expect();                                  // main thread
//   answers.Give(ticket, [=] { take(text); });                      // any thread
//   std::string text = co_await answers.Compute([=] { return Pack(save); });   // on a worker of its own
//
// Stepped by hand, a frame first waits for all that is expected and takes it in the order of the requests, so that the
// same seed plays the same game however fast the machine is.
#pragma once
#include <condition_variable>
#include <functional>
#include <map>
#include <mutex>

#include "engine/base/workers.h"
#include "task.h"

namespace Orvane::inline Engine {

class Answers {
public:
    explicit Answers(bool waitsForAll);
    ~Answers();
    Answers(const Answers&) = delete;
    static Answers& Get() { return *_current; }

    int Expect();
    void Give(int ticket, std::function<void()> take);
    void AwaitExpected();  // only when stepped by hand
    void Take();           // once a frame

    template <class Work> auto Compute(Work work) -> Task<decltype(work())> {
        using Result = decltype(work());
        auto done = std::make_shared<Done<Result>>();
        int ticket = Expect();
        _workers.Do([this, ticket, done, work = std::move(work)] {
            try {
                done->result.emplace(work());
            } catch (...) {
                done->error = std::current_exception();
            }
            Give(ticket, [done] { done->signal.Raise(); });
        });
        co_await done->signal;
        if (done->error) std::rethrow_exception(done->error);
        co_return std::move(*done->result);
    }

private:
    template <class Result> struct Done {
        Signal signal;
        std::optional<Result> result;
        std::exception_ptr error;
    };

    const bool _waitsForAll;
    std::mutex _mutex;
    std::condition_variable _given;
    int _lastTicket = 0, _open = 0;
    std::map<int, std::function<void()>> _answers;
    Answers* _outer;
    static inline Answers* _current = nullptr;
    Workers _workers{2};  // the last: they end before what they write to
};
}
