#include "mate_data_set.h"

namespace Orvane {

void MateDataSet::CheckUID() {
    slotCapacity = std::max(slotCapacity, 1);
    uidDic.Clear();
    for (auto& mate : mateList) uidDic.Enter(mate);
}
}
