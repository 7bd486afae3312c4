#include "process.h"

#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <thread>

#include "engine/base/log.h"
#include "playtest.h"

namespace Orvane {
using namespace std::chrono_literals;

Process::Process(const std::function<void()>& work) : _id(fork()) {
    if (_id < 0) throw std::runtime_error("No further process can be started.");
    if (_id > 0) return;

    prctl(PR_SET_PDEATHSIG, SIGKILL);
    try {
        work();
        _exit(EXIT_SUCCESS);
    } catch (const std::exception& error) {
        LogError("{}", error.what());
    } catch (const Playtest::Interrupted&) {
    }
    _exit(EXIT_FAILURE);
}

void Process::Await(const std::function<bool()>& holds) {
    constexpr auto longestSilence = 120s;
    for (auto end = std::chrono::steady_clock::now() + longestSilence; !holds() && !HasEnded(WNOHANG);) {
        if (std::chrono::steady_clock::now() > end) throw std::runtime_error("A game hangs.");
        std::this_thread::sleep_for(500us);
    }
}

bool Process::Succeeds() { return HasEnded(/*options=*/0) && *_status == EXIT_SUCCESS; }

bool Process::Kill() {
    if (!_status) kill(_id, SIGKILL);
    return HasEnded(/*options=*/0) && WIFSIGNALED(*_status) && WTERMSIG(*_status) == SIGKILL;
}

bool Process::HasEnded(int options) {
    if (int status = 0; !_status && waitpid(_id, &status, options) == _id) _status = status;
    return _status.has_value();
}
}
