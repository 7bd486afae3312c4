#include "cell_list.h"
#include <cmath>

namespace Orvane::inline Engine {

COMPONENT(CellList)

float CellList::Length() const {
    int lines = (_count + columns - 1) / columns;
    return std::max(0.f, float(lines) * Step() - gap[ScrollAxis()]);
}

void CellList::Reload() {
    std::ranges::fill(_shown, -1);
    Settle();
}

void CellList::Place(float offset) {
    if (!_fill) return;
    int cells = (int(std::ceil(Window() / Step())) + 1) * columns;
    while (int(_cells.size()) < std::min(cells, _count)) {
        Node& made = Prefabs::Get().Make(cell, &GetNode());
        made.EditPlacement([&](Placement& place) {
            place.anchorMin = place.anchorMax = place.pivot = {0, 1};
            place.size = cellSize;
        });
        _cells.push_back(made);
        _shown.push_back(-1);
    }
    int count = int(_cells.size()), first = FirstVisible();
    Axis across = sideways ? Axis::Y : Axis::X;
    for (int index = first; index < first + count; ++index) {
        Node& node = *_cells[size_t(index % count)];
        int& shown = _shown[size_t(index % count)];
        node.SetActive(index < _count);
        if (index >= _count) {
            shown = -1;
            continue;
        }
        float along = float(index / columns) * Step() - offset;
        float beside = float(index % columns) * (cellSize[across] + gap[across]);
        Vec2 at = sideways ? Vec2{along, -beside} : Vec2{beside, -along};
        node.EditPlacement([&](Placement& place) { place.at = at; });
        if (std::exchange(shown, index) != index) _fill(node, index);
    }
}

Node* CellList::CellOf(int index) const {
    if (_cells.empty() || index < 0) return nullptr;
    size_t place = size_t(index) % _cells.size();
    return _shown[place] == index ? _cells[place].Get() : nullptr;
}

void CellList::Reveal(int index) {
    float from = float(index / columns) * Step();
    if (from < Offset())
        ScrollTo(from);
    else if (from + cellSize[ScrollAxis()] > Offset() + Window())
        ScrollTo(from + cellSize[ScrollAxis()] - Window());
}
}
