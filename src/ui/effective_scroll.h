// A recycling scroll list whose cells draw themselves: the engine's CellList, with one line of room behind the last
// entry. The cells of a list are as wide as it is, or as high where it scrolls sideways.
//
//   <EffectiveScroll name="_effectiveScroll" cell="TitleDataPart" cellSize="0 180" gap="12" size="fill 900"/>
//
//   _effectiveScroll->SetCellDatas<TitleDataPart>(titles);
#pragma once
#include "engine/ui/cell_list.h"

namespace Orvane {

// The base of a cell that shows one entry at a time.
template <class Data> class EffectiveScrollItem : public Component {
public:
    virtual void UpdateView(const Data& data) = 0;
};

class EffectiveScroll : public CellList {
public:
    enum class eScrollType { Horizontal, Vertical, HorizontalGrid, VerticalGrid };  // a grid has `columns`

    template <class Cell, class Data> void SetCellDatas(std::vector<Data> datas) {
        FitCells();
        Show<Cell>(std::move(datas), [](EffectiveScrollItem<Data>& item, const Data& data) { item.UpdateView(data); });
    }
    void OnDataChanged() { Reload(); }

protected:
    void OnMade() override;
    float Length() const override;

private:
    void FitCells();

    eScrollType scrollType = eScrollType::Vertical;
    FIELDS_OF(CellList, scrollType)
};
}
