// A recycling list or grid of any length, made of as many cells as its window shows and one line more.
//
//   _bag->Show<SlotEquipmentItem>(pieces, [](SlotEquipmentItem& cell, const Piece& piece) { cell.SetItem(piece); });
//
// The list keeps the entries and the function, and calls it at every scroll: it must not capture locals by reference.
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

    // `fill` takes a cell and its entry, and the entry's index as a third argument if it wants that.
    template <class Cell, class Item, class Fill> void Show(std::vector<Item> items, Fill fill) {
        _count = int(items.size());
        _fill = [items = std::move(items), fill = std::move(fill)](Node& node, int index) {
            if constexpr (std::is_invocable_v<const Fill&, Cell&, const Item&, int>)
                fill(*node.Find<Cell>(), items[size_t(index)], index);
            else
                fill(*node.Find<Cell>(), items[size_t(index)]);
        };
        Reload();
    }
    void Reload();  // fills all cells anew, after what they show of their entries has changed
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
    float Step() const { return cellSize[ScrollAxis()] + gap[ScrollAxis()]; }
    std::function<void(Node&, int)> _fill;
    std::vector<Ref<Node>> _cells;
    std::vector<int> _shown;
    int _count = 0;
};
}
