/*
 * Compares two saves without changing either. Progress::Of draws the growing numbers out of a
 * save, and Holds sets them side by side with those of another. The two free functions look at
 * payments and at the first launch instead, to show what one copy lacks and whether both belong
 * together.
 */
#include "progress.h"

#include <algorithm>

namespace Orvane {
namespace {
// The order comes from FIELDS in the struct. A new member has to be listed there as well, or Holds
// would pass over it.
std::vector<uint64_t> Counts(const Progress& progress) {
    std::vector<uint64_t> counts;
    FieldAccess::Walk<Progress>(progress, [&](std::string_view, uint64_t count) { counts.push_back(count); });
    return counts;
}

std::string FirstLaunch(const PlayerData& save) {
    const auto& logs = save.gamePlayData.playLogs;
    auto first = std::ranges::find(logs, "FIRST_LAUNCH", &PlayLog::key);
    return first == logs.end() ? "" : first->time;
}
}

Progress Progress::Of(const PlayerData& save) {
    const GamePlayData& record = save.gamePlayData;
    return {.seconds = uint64_t(record.playtime),
            .bestStage = save._bestStageObscured,
            .level = uint64_t(save.obscuredlevel),
            .monsters = save.monsterKillCnt,
            .pieces = save.eqGetCnt,
            .rebirths = save.returnCnt,
            .gemsWon = record.accumulativeGem,
            .gemsSpent = record.accumulativeUsedGem,
            .payments = uint64_t(save.profile.payCount),
            .vipPoints = uint64_t(save.vipInfo._accumulatedPoint),
            .costumes = save.skinDataSet._skinDataList.size(),
            .hasRelics = !save.relicsDataSet.relicDatas.empty(),
            .hasMates = !save.mateDataSet.mateList.empty(),
            .hasCards = !save.monsterCardDataSet.monsterCardList.empty()};
}

bool Progress::Holds(const Progress& earlier) const {
    // Every count must be at least as high. With 500 seconds at level 9 against 400 at level 10,
    // neither save holds the other.
    return std::ranges::equal(Counts(*this), Counts(earlier), std::ranges::greater_equal());
}

std::vector<std::string> BoughtOnlyIn(const PlayerData& one, const PlayerData& other) {
    std::vector<std::string> pids;
    // Whole payments are compared, not products, so a product bought twice can appear twice. Swap
    // the arguments for the other side.
    for (const auto& payment : one.profile.payments)
        if (!std::ranges::count(other.profile.payments, payment)) pids.push_back(payment.pid);
    return pids;
}

bool AreOfOneGame(const PlayerData& one, const PlayerData& other) {
    std::string first = FirstLaunch(one), second = FirstLaunch(other);
    // An unknown launch matches any other; only two known and different times give false.
    return first == second || first.empty() || second.empty();
}
}
