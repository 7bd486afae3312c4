// The summary of the mastery page: what every node gives, those of the highest level first.
#pragma once
#include "engine/ui/cell_list.h"
#include "part_elite.h"

namespace Orvane {

class EliteMiniDialog : public Component {
public:
    void Open(std::vector<Ref<PartElite>> cells);
    void Close() { GetNode().SetActive(false); }

private:
    Ref<CellList> eliteUIElements;
    FIELDS(eliteUIElements)
};
}
