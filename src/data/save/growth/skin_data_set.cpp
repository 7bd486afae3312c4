#include "skin_data_set.h"

#include <algorithm>

namespace Orvane {

void SkinDataSet::AddSkin(int id) {
    if (!IsHaveSkin(id)) _skinDataList.push_back(id);
}

bool SkinDataSet::IsHaveSkin(int id) const { return std::ranges::count(_skinDataList, id); }
}
