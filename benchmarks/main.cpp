#include <benchmark/benchmark.h>

#include "engine/base/log.h"
#include "limit.h"

int main(int argc, char** argv) {
    struct Reporter : benchmark::ConsoleReporter {
        Reporter() : ConsoleReporter(OO_None) {}  // each figure with its name

        void ReportRuns(const std::vector<Run>& runs) override {
            for (auto& run : runs) hasFailed |= run.error_occurred;
            ConsoleReporter::ReportRuns(runs);
        }

        bool hasFailed = false;
    } reporter;

    Orvane::SetLeastLogLevel(Orvane::LogLevel::Warning);
    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks(&reporter);
    return reporter.hasFailed || Orvane::isAnyLimitBroken;
}
