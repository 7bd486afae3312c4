/*
 * Turns one of a card's three stats into a row of text, or hides the row when there is nothing to
 * show.
 */
#include "freak_card_stat_rect.h"

#include "core/texts.h"
#include "data/save/cards/monster_card.h"
#include "data/tables/collection_rows.h"
#include "stats/stat.h"

namespace Orvane {
COMPONENT(FreakCardStatRect)

CardStat CardStat::Of(const MonsterCard& card, int index) {
    // The card must have its Spec, and index must be 0 to 2.
    const MonsterCardSpecData& row = *card.Spec();
    const CardStat stats[] = {
        {row.stat_key_1, row.stat_value_1}, {row.stat_key_2, row.stat_value_2}, {row.stat_key_3, row.stat_value_3}};
    return stats[index];
}

void FreakCardStatRect::Show(const CardStat& stat) {
    SetText(stat.key, stat.Exists() ? Utils::GetUIStat(stat.key, stat.value, /*percent=*/true) : "");
}

void FreakCardStatRect::SetText(const std::string& key, const std::string& value) {
    // A key or value of "0" counts as empty, like the blank that Show passes for a missing stat.
    bool isShown = key != "0" && value != "0" && !value.empty();
    GetNode().SetActive(isShown);
    if (isShown) desc->SetSource([key, value] { return ToLocalizedString("stat_" + key, value); });
}
}
