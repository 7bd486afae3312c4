#include "stat_line.h"

namespace Orvane {
TRAIT(StatLine)

void StatLine::UpdateGird() {
    constexpr int last = -1;

    std::vector<Node*> rows, spareLines;
    for (Node* child : GetNode().Children()) (child->tag == "Line" ? spareLines : rows).push_back(child);
    for (Node* line : spareLines) line->SetActive(false);

    bool isFirst = true;
    for (Node* row : rows) {
        bool isShown = row->IsSwitchedOn() && !row->GetBox().Placed().loose;
        if (isShown && !std::exchange(isFirst, false)) {
            if (spareLines.empty()) spareLines.push_back(&Prefabs::Get().Make(separator, &GetNode()));
            spareLines.back()->SetActive(true);
            spareLines.back()->SetChildPlace(last);
            spareLines.pop_back();
        }
        row->SetChildPlace(last);
    }
}
}
