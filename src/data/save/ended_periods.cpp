#include "ended_periods.h"

#include <algorithm>

#include "core/timer.h"
#include "engine/stores/data_folder.h"
#include "player_data_controller.h"
#include "stored_values.h"

namespace Orvane::EndedPeriods {
namespace {
// A game with a wrong clock may end one as it starts, and the next while it is played. The present one stays, too.
constexpr int mostOfAKind = 3;

struct EndedPeriod {
    std::string kind;
    int number = 0;
    DateTime lastSeen;  // the player in it
    JsonText record;

    FIELDS(kind, number, lastSeen, record)
};

std::vector<EndedPeriod> All() {
    std::vector<EndedPeriod> all;
    JsonProblems problems;
    FromJson(FileStore().GetText(storeKey), all, problems);
    return all;
}

auto Is(std::string_view kind, int number) {
    return [=](const EndedPeriod& one) { return one.kind == kind && one.number == number; };
}
}

void Keep(std::string_view kind, int number, JsonText record) {
    std::vector<EndedPeriod> all = All();
    std::erase_if(all, Is(kind, number));
    if (std::ranges::count(all, kind, &EndedPeriod::kind) == mostOfAKind)
        all.erase(std::ranges::find(all, kind, &EndedPeriod::kind));

    DateTime lastSeen = MomentOf(PlayerDataController::Instance()->GetPlayerData().lastLoginTimeStr);
    all.push_back({std::string(kind), number, lastSeen, std::move(record)});
    FileStore().SetText(storeKey, ToJson(all));
}

// It stays there, in case that the game ends before the save is written.
JsonText Find(std::string_view kind, int number) {
    std::vector<EndedPeriod> all = All();
    auto found = std::ranges::find_if(all, Is(kind, number));
    return found == all.end() ? JsonText() : std::move(found->record);
}

bool IsStillOn(std::string_view kind, int present, int named) {
    std::vector<EndedPeriod> all = All();
    auto found = std::ranges::find_if(all, Is(kind, named));
    return found == all.end() ? named == present - 1 : found->lastSeen > Timer::Time();
}
}
