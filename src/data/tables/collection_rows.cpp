#include "collection_rows.h"

#include "spec_data_controller.h"

namespace Orvane {

std::span<const SkinSpecData* const> SkinSpecData::GetSetSpecList() const {
    return SpecDataController::Instance()->GetSkinSetSpecDatas(stat_3_set_id);
}
}
