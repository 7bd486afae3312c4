/*
 * Spreads a mate's description lines over a fixed set of rows and shows the element block only
 * when there is a description for it. ShowPreview builds on Show: it draws the same, then marks
 * the row of the new grade and writes an unknown element over the real one.
 */
#include "mate_abilities.h"

#include "core/text_colors.h"
#include "core/texts.h"
#include "data/tables/mate_rows.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(MateAbilities)

void MateAbilities::Show(const Mate& mate) {
    std::vector<std::string> lines = mate.Desc();
    for (size_t row = 0; row < descRoots.size(); ++row) {
        descRoots[row]->SetActive(row < lines.size());
        // Cleared at each draw, or a mark from an earlier preview would stay.
        newTags[row]->SetActive(false);
        if (row < lines.size()) descs[row]->Set(lines[row]);
    }

    std::string description = mate.element ? mate.ElemDesc() : "";
    elemDescRoot->SetActive(!description.empty());
    if (description.empty()) return;

    std::string name = ToLocalizedString(fmt::format("mate_element_name_{}", mate.element));
    ShowElement(mate.element, fmt::format(" [{}] ", name), description);
}

void MateAbilities::ShowPreview(const Mate& next) {
    Show(next);

    // Grades count from 1 and rows from 0, so grade 3 marks newTags[2]; a grade beyond the rows
    // marks none.
    if (next.grade <= std::ssize(newTags)) newTags[next.grade - 1]->SetActive(true);
    if (next.element) ShowElement(int(eMateElemType::None), " ", ToLocalizedString("mate_element_desc_random"));
}

// The title's green is for cream and the description's numbers are white, so each has a ground of its own.
void MateAbilities::ShowElement(int element, const std::string& name, const std::string& description) {
    elementIcon->SetPicture(GameResourceController::GetMateElementIcon(element));
    _elementTitle->Set(Green(ToLocalizedString("mate_element_desc_title", name)));
    textElemDesc->Set(description);
}
}
