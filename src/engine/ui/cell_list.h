// A list or grid of any length, made of as many cells as its window shows and one line more.
//
//   _bag->Show<SlotEquipment>(items.size(), [&](SlotEquipment& cell, int index) { cell.Show(items[index]); });
//
// Cell k always shows the entries k, k + n, k + 2n …, so scrolling by a line fills one line anew, not all of them.
#pragma once
#include "scroll_area.h"

namespace Orvane::inline Engine {

class CellList : public ScrollArea {
public:
    std::string cell;  // address of the cells' prefab
    Vec2 cellSize{100, 100}, gap;
    int columns = 1;  // or rows, where it scrolls sideways
    FIELDS_OF(ScrollArea, cell, cellSize, gap, columns)

    template <class Cell> void Show(int count, std::function<void(Cell&, int)> fill) {
        _count = count;
        _fill = [fill = std::move(fill)](Node& node, int index) { fill(*node.Find<Cell>(), index); };
        Reload();
    }
    void Reload();  // after the entries have changed
    int Count() const { return _count; }
    // The cell that shows an entry now, for a guide, a sound, a first press; none while it is scrolled away.
    Node* CellOf(int index) const;
    void Reveal(int index);
    int FirstVisible() const { return int(std::max(0.f, Offset()) / Step()) * columns; }

protected:
    float Length() const override;
    void Place(float offset) override;
    void OnStarted() override { Settle(); }

private:
    float Step() const { return cellSize[Along()] + gap[Along()]; }
    std::function<void(Node&, int)> _fill;
    std::vector<Ref<Node>> _cells;
    std::vector<int> _shown;
    int _count = 0;
};
}
