/*
 * Sums up a run from three sources: the application's frame measurements, the process's resource
 * usage and the player's current data.
 */
#include "run_report.h"

#include <sys/resource.h>

#include "data/save/player_data_controller.h"
#include "engine/base/log.h"

namespace Orvane {

RunReport RunReport::Measure(const Application& application) {
    auto measured = application.MeasuredFrames();
    rusage usage;
    getrusage(RUSAGE_SELF, &usage);
    // Game time, not time on the wall: if a frame lasts 1/60 s, 3600 frames make one minute
    // however fast they ran.
    RunReport report{.minutes = measured.count * GameLoop::FrameLength / 60,
                     .frames = measured.count,
                     .wall_ms = measured.total / 1000,
                     .frame_us = {measured.mean, measured.p99, measured.max},
                     .errors = CountLoggedErrors(),
                     .peak_mb = double(usage.ru_maxrss) / 1024};
    // Without player data these members stay 0.
    if (auto player = PlayerDataController::Instance(); player && player->HasPlayerData()) {
        report.stage = player->GetStage();
        report.best_stage = player->GetBestStage();
        report.level = player->GetLevel();
        report.gold = player->GetCurrency(CurrencyType::GOLD);
        report.gem = player->GetCurrency(CurrencyType::GEM);
        report.saves = player->saves;
        // Guards against dividing by zero before the first save.
        report.save_us = player->saves ? player->saveMicroseconds / player->saves : 0;
    }
    return report;
}
}
