// The record of one cleared stage, from its run controller to ORVGame::StageClear.
#pragma once

namespace Orvane {

struct WaveClearInfo {
    bool IsBonus = false;     // a side dungeon was won within its time
    bool FadeEffect = false;  // the hero stands still until the fade, and does not walk on
    bool IsBossWave = false;
    float RemainedBossTime = 0, ElapsedBossTime = 0;  // seconds, on a boss wave
};
}
