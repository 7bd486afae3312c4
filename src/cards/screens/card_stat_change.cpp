/*
 * Shows a stat before and after a step.
 */
#include "card_stat_change.h"

namespace Orvane {
COMPONENT(CardStatChange)

void CardStatChange::Show(const CardStat& current, const CardStat& next) {
    bool changes = next.Exists() && next != current;
    GetNode().SetActive(current.Exists() || next.Exists());

    statCurrent->Show(current);
    statNext->Show(changes ? next : CardStat{});
    // From 10 to 12 shows the arrow, from nothing to 12 the tag, from 10 to 10 neither.
    _arrow->SetActive(changes && current.Exists());
    newStatTag->SetActive(changes && !current.Exists());
}
}
