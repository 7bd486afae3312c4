// The cell of a daily ticket pack. While the pack runs it tells the days that are left, and cannot be bought again.
#pragma once
#include "part_product.h"

namespace Orvane {

class PackageCardPointElement : public PartProduct {
public:
    void UpdateView();

    int packIndex = 0;  // 0 to 2

private:
    Ref<Text> dayDesc, remainDays, cntRewards;
    std::vector<Ref<Node>> activeInUse, inactiveInUse;
    FIELDS_OF(PartProduct, dayDesc, remainDays, cntRewards, activeInUse, inactiveInUse)
};
}
