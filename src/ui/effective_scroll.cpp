#include "effective_scroll.h"

namespace Orvane {
COMPONENT(EffectiveScroll)

void EffectiveScroll::OnMade() {
    CellList::OnMade();
    sideways = scrollType == eScrollType::Horizontal || scrollType == eScrollType::HorizontalGrid;
    columns = std::max(1, columns);
}

void EffectiveScroll::FitCells() {
    if (scrollType == eScrollType::Vertical) cellSize.x = GetNode().Area().w;
    if (scrollType == eScrollType::Horizontal) cellSize.y = GetNode().Area().h;
}

float EffectiveScroll::Length() const {
    int lines = (Count() + columns - 1) / columns;
    return float(lines + 1) * (cellSize + gap)[ScrollAxis()];
}
}
