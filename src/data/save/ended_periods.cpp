/*
 * Keeps the records of ended periods in a list within the player's data, where the entries of a
 * kind stand in the order in which they were kept. Find reads a record back, and IsStillOn
 * compares the time noted with it to the clock.
 */
#include "ended_periods.h"

#include <algorithm>

#include "core/timer.h"
#include "player_data.h"
#include "player_data_controller.h"
#include "stored_values.h"

namespace Orvane::EndedPeriods {
namespace {
// A game with a wrong clock may end one as it starts, and the next while it is played. The present one stays, too.
constexpr int mostOfAKind = 3;

std::vector<EndedPeriod>& All() { return PlayerDataController::Instance()->GetPlayerData().endedPeriods; }

auto Is(std::string_view kind, int number) {
    return [=](const EndedPeriod& one) { return one.kind == kind && one.number == number; };
}
}

void Keep(std::string_view kind, int number, JsonText record) {
    std::vector<EndedPeriod>& all = All();
    // The same number goes first, so that keeping it again does not push out another period.
    std::erase_if(all, Is(kind, number));
    if (std::ranges::count(all, kind, &EndedPeriod::kind) == mostOfAKind)
        all.erase(std::ranges::find(all, kind, &EndedPeriod::kind));

    DateTime lastSeen = MomentOf(PlayerDataController::Instance()->GetPlayerData().lastLoginTimeStr);
    all.push_back({std::string(kind), number, lastSeen, std::move(record)});
}

JsonText Find(std::string_view kind, int number) {
    auto found = std::ranges::find_if(All(), Is(kind, number));
    return found == All().end() ? JsonText() : found->record;
}

bool IsStillOn(std::string_view kind, int present, int named) {
    auto found = std::ranges::find_if(All(), Is(kind, named));
    // Without a record only the period just before counts: for present 8 that is 7. Otherwise the
    // clock must be behind the moment noted in the record.
    return found == All().end() ? named == present - 1 : found->lastSeen > Timer::Time();
}
}
