/*
 * Shows the bonuses of a costume's set, one line for each part, beside a count of the parts owned.
 * Init hides the whole panel when there is no set. Describe writes a stat and its value as text,
 * both for these lines and for ShowEffect, which serves single lines elsewhere.
 */
#include "view_costume_set.h"

#include "core/decimals.h"
#include "core/text_colors.h"
#include "core/texts.h"
#include "data/tables/collection_rows.h"
#include "growth/wardrobe.h"
#include "stats/stat.h"

namespace Orvane {
COMPONENT(ViewCostumeSet)

std::string ViewCostumeSet::Describe(const std::string& statKey, float value) {
    std::string worth = Stat::IsStatValue(statKey) ? Utils::GetUIStat(statKey, value) : Utils::LocalDecimals(value);
    return ToLocalizedString("skin_" + statKey, Green(worth));
}

void ViewCostumeSet::ShowEffect(Text& line, const std::string& statKey, float value) {
    line.GetNode().SetActive(!statKey.empty());
    if (!statKey.empty()) line.Set(Describe(statKey, value));
}

void ViewCostumeSet::Init(const SkinSpecData& costume) {
    // Both an empty third stat key and "0" mean that the costume has no set.
    bool hasSet = !costume.stat_key_3.empty() && costume.stat_key_3 != "0";
    GetNode().SetActive(hasSet);
    if (!hasSet) return;

    auto parts = costume.GetSetSpecList();
    size_t owned = std::ranges::count_if(parts, [](auto* part) { return Wardrobe::IsOwned(*part); });
    textSetTitle->Set(ToLocalizedString("costume_set_cnt_title",
                                        ToLocalizedString(fmt::format("costume_set_name_{}", costume.stat_3_set_id)),
                                        fmt::format("({}/{})", owned, parts.size())));

    // The description list sets the number of lines, so the title and tick lists must be at least
    // as long. Lines beyond the last part are blanked.
    for (size_t line = 0; line < textSetDescList.size(); ++line) {
        bool exists = line < parts.size();
        textSetTitleList[line]->Set(exists ? ToLocalizedString("costume_set_title", line + 1) : "");
        textSetDescList[line]->Set(exists ? Describe(parts[line]->stat_key_3, parts[line]->stat_value_3) : "");
        // Ticks count parts from the top and do not tell which are owned: with the first and third
        // of three owned, the first two lines are ticked.
        _reached[line]->SetActive(line < owned);
    }
}
}
