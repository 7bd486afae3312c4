// The base of item grids: a recycling list of item slots.
#pragma once
#include "engine/ui/cell_list.h"

namespace Orvane {

class InventoryModel : public Component {
public:
    virtual void InitModel() {}

protected:
    Ref<CellList> scrollRect;
    FIELDS(scrollRect)
};
}
