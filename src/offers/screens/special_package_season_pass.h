// The panel of the season pass at a lower price: all that its paid row holds, added up by kind.
#pragma once
#include "engine/ui/cell_list.h"
#include "special_package_element.h"

namespace Orvane {

class SpecialPackageSeasonPass : public SpecialPackageElement {
public:
    void UpdateView() override;

private:
    Ref<CellList> _cells;
    FIELDS_OF(SpecialPackageElement, _cells)
};
}
