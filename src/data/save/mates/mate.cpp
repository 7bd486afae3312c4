/*
 * Makes mates, raises their grade and turns the table rows behind them into text for the player. A
 * mate stores little more than its id, grade and element; names, region and abilities are looked
 * up again on each call, so they follow the tables. Where it is worn is not stored in the mate
 * either: that is found by searching a preset for its uid.
 */
#include "mate.h"

#include <algorithm>

#include "core/text_colors.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/game_loop.h"
#include "mate_data_set.h"

namespace Orvane {
namespace {
constexpr int notEquipped = 99;

// Starts at 1 because 0 stands for having no element.
int RandomElement() { return GameLoop::Get().random.Range(1, static_cast<int>(eMateElemType::EARTH) + 1); }

// What one ability does. The table says it in one row or, for six mates, in this one and the next.
std::string GetDesc(const MateAbilitySpecData& row) {
    auto text = [&](auto... values) {
        return ToLocalizedString(fmt::format("mate_stats_desc_{}", row.id), Green(values)...);
    };
    // Stands in when the table has no following row, so the cases below can read the next row
    // without a check.
    const MateAbilitySpecData none;
    auto* found = SpecDataController::Instance()->GetMateAbilitySpecDataID(row.id + 1);
    const auto& next = found ? *found : none;
    switch (row.id) {
        case 21:
            return text(row.condition_value, row.n_value_1, next.condition, next.condition_value);
        case 31:
        case 41:
            return text(row.condition_value, row.n_value_1, next.condition);
        case 56:
        case 71:
            return text(row.condition_value, row.n_value_1, next.condition_value);
        // This text takes its two values in the opposite order to the others.
        case 46:
            return text(row.n_value_1, row.condition_value);
    }
    if (row.grade == 1 && row.condition != static_cast<int>(eMateElemCondition::WEAPON_CHANGE))
        return text(row.condition_value, row.n_value_1);
    return text(row.n_value_1);
}
}

std::shared_ptr<Mate> Mate::Create(int id, int grade, int element) {
    // Below the highest grade an element of 0 stays 0; at grade 6 a given element is kept and 0 is
    // replaced by a drawn one.
    if (grade >= MAX_GRADE && !element) element = RandomElement();
    return std::make_shared<Mate>(Mate{.id = id, .grade = grade, .element = element});
}

void Mate::Upgrade() {
    // Going from 4 to 5 ends here; going from 5 to 6 goes on to draw an element, unless the mate
    // already has one.
    if (++grade < MAX_GRADE || element) return;
    element = RandomElement();
    // The player already owns this mate, so AddMate will not enter the new element in the history.
    PlayerDataController::Instance()->AddMateElementAccHistory(element);
}

const MateSpecData* Mate::Spec() const { return SpecDataController::Instance()->GetMateSpecData(id); }

int Mate::Area() const {
    auto* row = Spec();
    return row ? row->region : -1;
}

std::string Mate::AreaName() const {
    // Regions count from 0 but their titles from 1: region 0 reads bg_title_1.
    return Spec() ? ToLocalizedString(fmt::format("bg_title_{}", Area() + 1)) : "none";
}

std::string Mate::Name() const { return ToLocalizedString(fmt::format("mate_name_{}", id)); }

std::vector<std::string> Mate::Desc() const {
    std::vector<std::string> texts;
    for (auto* row : SpecDataController::Instance()->GetMateAbilitySpecData(id))
        if (row->grade <= grade) texts.push_back(GetDesc(*row));
    return texts;
}

std::string Mate::ElemDesc() const {
    auto* row = SpecDataController::Instance()->GetMateElementSpecDataByType(element);
    if (!row) return "";
    auto white = [](auto value) { return fmt::format("<color=#fff3eb>{}</color>", value); };
    return ToLocalizedString(fmt::format("mate_element_desc_{}", element),
                             white(Utils::GetThousandCommaText(row->value_1)), white(row->value_2), white(row->value_3),
                             white(row->value_4), white(row->condition_value));
}

std::string Mate::GetSpriteId(int id, int grade) {
    if (!id) return "banlü_0_0";
    // Two grades share a picture: 1 and 2 give 1, 3 and 4 give 2, 5 and 6 give 3. Id 12 at grade 4
    // is banlü_12_2.
    return fmt::format("banlü_{}_{}", id, grade < 3 ? 1 : grade < 5 ? 2 : 3);
}

bool Mate::IsEquipped(int presetId) const { return EqIndex(presetId) != notEquipped; }

int Mate::EqIndex(int presetId) const {
    auto preset = PlayerDataController::Instance()->GetMatePreset(presetId);
    if (!preset || !uid) return notEquipped;  // a mate that is only shown has the uid of an empty place
    auto place = std::ranges::find(preset->equippedMateUIDs, uid);
    return place == preset->equippedMateUIDs.end() ? notEquipped
                                                   : static_cast<int>(place - preset->equippedMateUIDs.begin());
}
}
