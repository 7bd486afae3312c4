/*
 * Fills the panel by binding its own cell to the chosen node, then shows exactly one of four
 * things in the button's place.
 */
#include "elite_detail.h"

#include "core/text_colors.h"
#include "core/texts.h"
#include "data/save/growth/elite_data_set.h"

namespace Orvane {
COMPONENT(EliteDetail)

namespace {
void Describe(Text& label, EliteData node, const char* color) {
    // Captures copies, because the label keeps this function after the arguments are gone.
    label.SetSource([=] {
        auto worth =
            fmt::format("<color={}>{}</color>", color, Utils::LocalNumber(fmt::format("{:.6g}", node.GetValue())));
        return ToLocalizedString(fmt::format("elite_desc_{}", node.idx), worth);
    });
}
}

void EliteDetail::Init(const PartElite& cell, int64_t freePoints) {
    _cell->RefreshData(cell._idx);

    bool isMax = _cell->_data->lv >= PartElite::MaxLevel;
    bool canPay = !isMax && freePoints >= 1;
    _goMaxLv->SetActive(isMax);
    _goNo->SetActive(!isMax && !canPay);
    // Asks the cell of the tree, not the panel's copy: the copy has no nodes linked before it and
    // would always answer yes.
    _goLevelUpBtn->GetNode().SetActive(canPay && cell.IsLevelUpCheck());
    _goNeedLevel->SetActive(canPay && !cell.IsLevelUpCheck());

    _cell->RefreshCell();
    RefreshText();
}

void EliteDetail::RefreshText() {
    auto [idx, level] = *_cell->_data;

    _txtName->SetKey(fmt::format("elite_name_{}", idx));
    Describe(*_txtDesc, {idx, level}, "#292727");
    Describe(*_txtNextDesc, {idx, level + 1}, ValueGreen);
    _txtDesc->GetNode().SetActive(level > 0);
    // At the highest level there is no next value to show.
    _next->SetActive(level < PartElite::MaxLevel);
}
}
