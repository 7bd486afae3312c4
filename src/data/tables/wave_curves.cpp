#include "wave_curves.h"

#include <limits>

namespace Orvane::Utils {
namespace {
struct Piece {
    int64_t end;  // the first wave behind it
    int64_t factor, start;
};

constexpr int64_t noEnd = std::numeric_limits<int64_t>::max();

// Beyond this no curve has a number any more; every stage that can be reached lies far below.
constexpr uint64_t lastWave = 100'000'000'000;

int64_t Clamped(uint64_t wave) { return static_cast<int64_t>(wave < lastWave ? wave : lastWave); }
}

int64_t GetWaveMonsterHp(uint64_t wave) {
    static constexpr Piece pieces[] = {
        {4, 0, 280},
        {20, 20, 240},
        {41, 40, 240},
        {80, 300, 4950},
        {151, 350, 950},
        {271, 400, -6550},
        {471, 500, -33550},
        {791, 700, -127550},
        {1281, 1000, -364550},
        {2001, 1500, -1004550},
        {3021, 5000, -8004550},
        {4122, 15000, -38204550},
        {6000, 50000, -182474550},
        {9000, 150000, -782474550},
        {20000, 500000, -3932474550},
        {noEnd, 5000000, -38242665240},
    };
    auto d = Clamped(wave);
    auto piece = pieces;
    while (d >= piece->end) ++piece;
    return piece->factor * d + piece->start;
}

int64_t GetWaveMonsterDamage(uint64_t wave) {
    auto d = Clamped(wave);
    if (d < 41) return 5;
    if (d < 6000) return 15 * (d / 10) + 140;
    if (d < 8000) return 17 * (d / 10) + 132;
    return (d / 10 - 4) * (d < 10000 ? 18 : 20) + 200;
}

int64_t GetWaveBossDamage(uint64_t wave) { return wave < 41 ? 5 : GetWaveMonsterDamage(wave) * 6 / 5; }

int64_t GetScrollDungeonHp(uint64_t wave) { return GetWaveMonsterHp(wave) * (wave < 4 ? 1 : 7); }
}
