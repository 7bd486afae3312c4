#include <benchmark/benchmark.h>

int main(int argc, char** argv) {
    struct Reporter : benchmark::ConsoleReporter {
        void ReportRuns(const std::vector<Run>& runs) override {
            for (auto& run : runs) hasFailed |= run.error_occurred;
            ConsoleReporter::ReportRuns(runs);
        }

        bool hasFailed = false;
    } reporter;

    benchmark::Initialize(&argc, argv);
    benchmark::RunSpecifiedBenchmarks(&reporter);
    return reporter.hasFailed;
}
