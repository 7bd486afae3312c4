#include <benchmark/benchmark.h>

#include <csignal>
#include <thread>

#include "engine/base/log.h"
#include "limit.h"

namespace {
// Before any game hears the signals: it would take them for its player's leave, and stand still while it is measured.
void EndWhenTold() {
    static sigset_t heeded;  // not what nohup or a script has switched off
    sigset_t kept;
    sigemptyset(&heeded);
    sigemptyset(&kept);
    for (int signal : {SIGINT, SIGTERM, SIGHUP}) {
        sigaddset(&kept, signal);
        if (std::signal(signal, SIG_DFL) != SIG_IGN) sigaddset(&heeded, signal);
    }
    pthread_sigmask(SIG_BLOCK, &kept, nullptr);  // also in the threads that begin later

    std::thread([] {
        int signal = 0;
        sigwait(&heeded, &signal);
        std::_Exit(128 + signal);
    }).detach();
}
}

int main(int argc, char** argv) {
    EndWhenTold();

    struct Reporter : benchmark::ConsoleReporter {
        Reporter() : ConsoleReporter(OO_None) {}  // each figure with its name

        void ReportRuns(const std::vector<Run>& runs) override {
            // An error leaves no time. What tells of it has another name in each version of the library.
            for (auto& run : runs) hasFailed |= run.real_accumulated_time == 0;
            ConsoleReporter::ReportRuns(runs);
        }

        bool hasFailed = false;
    } reporter;

    Orvane::SetLeastLogLevel(Orvane::LogLevel::Warning);
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks(&reporter);
    return reporter.hasFailed || Orvane::isAnyLimitBroken;
}
