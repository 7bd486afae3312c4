// The report of a run without a window: one line of JSON that a script can read.
//
//   PrintReport(RunReport::Measure(application));
//
// A report with more members derives from it and names them with FIELDS_OF(RunReport, …).
#pragma once
#include <cstdio>

#include "engine/application.h"
#include "engine/base/json.h"

namespace Orvane {

struct RunReport {
    static RunReport Measure(const Application& application);  // the frames so far, and the player as of now

    struct Frames {
        double mean = 0, p99 = 0, max = 0;
        FIELDS(mean, p99, max)
    };

    double minutes = 0;
    int frames = 0;
    double wall_ms = 0;
    Frames frame_us;
    int errors = 0;
    double peak_mb = 0;
    uint64_t stage = 0, best_stage = 0;
    int64_t level = 0;
    uint64_t gold = 0, gem = 0;
    int saves = 0;
    double save_us = 0;  // of one, on average
    FIELDS(minutes, frames, wall_ms, frame_us, errors, peak_mb, stage, best_stage, level, gold, gem, saves, save_us)
};

void PrintReport(const auto& report) { std::puts(ToJson(report).c_str()); }
}
