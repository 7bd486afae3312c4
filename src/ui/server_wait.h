// A wait for a server behind the loading overlay. It always ends: by End or Fail, or when its time is up.
//
//   ServerWait wait(6, "local_367", [this] { reqLock = false; });
//   auto answer = co_await Ask();
//   if (!answer) co_return wait.Fail();
//   wait.End();
//
// The request is not called back when the time is up: what the server has done late is still the caller's to take.
#pragma once
#include <functional>
#include <memory>
#include <string>

namespace Orvane {

class ServerWait {
public:
    // `complaint` is the key of the toast for a failure. `release` runs once, however the wait ends.
    ServerWait(float seconds, std::string complaint, std::function<void()> release = {});

    bool IsOver() const { return _state->isOver; }
    bool End();  // false: it was over before

    // These say nothing when it was over before.
    void Fail() { Fail(_state->complaint); }
    void Fail(const std::string& complaint);

private:
    struct State {
        std::string complaint;
        std::function<void()> release;
        bool isOver = false;
    };
    std::shared_ptr<State> _state;
};
}
