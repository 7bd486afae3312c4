/*
 * Each time the popup is enabled, it fills its lines with odds, stepping down one grade a line
 * from the best that can be drawn.
 */
#include "dialog_eq_summon_info.h"

#include <fmt/core.h>

#include "core/texts.h"
#include "shop/equipment_draws.h"

namespace Orvane {
COMPONENT(DialogEqSummonInfo)

void DialogEqSummonInfo::OnCreated() {
    for (auto& key : _close) key->OnClick([this] { GetNode().SetActive(false); });
}

void DialogEqSummonInfo::OnEnabled() {
    int grade = Utils::BestDrawnGrade;
    for (auto& line : _chances) {
        // The chance comes in tenths of a percent: 25 shows as 2.5%, while {:g} turns 30 into a
        // plain 3%.
        line->Show(grade, "grade_n_eq",
                   Utils::LocalNumber(fmt::format("{:g}", Utils::GetDrawChance(grade) / 10.0)) + "%");
        --grade;
    }
}
}
