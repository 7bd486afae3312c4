#include "token_counter.h"

#include "core/texts.h"
#include "core/timer.h"
#include "dungeons/dungeon_entry.h"

namespace Orvane {
COMPONENT(TokenCounter)

void TokenCounter::Show(SideDungeon dungeon) {
    _dungeon = dungeon;
    const PeriodicItem& token = DungeonEntry::Token(dungeon);
    bool needsAdvert = DungeonEntry::NeedsAdvert(dungeon);

    _goFreeEnter->SetActive(!needsAdvert);
    _goAdEnter->SetActive(needsAdvert);
    _enterCnt->Set(fmt::format("{}/{}", token.count, token.Max()));
    _adEnterCnt->Set(fmt::format("{}/1", token.adFreeCount));

    auto left = Timer::GetRemainedSpan(token.targetTime);
    timeBox->SetActive(!token.IsFull() && left.count() >= 0);
    if (timeBox->IsSwitchedOn()) remainedTimeForChargeToken->Set(Utils::GetClockText(left));
}
}
