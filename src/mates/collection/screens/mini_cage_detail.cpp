/*
 * Writes the number of mates and their odds for the offer given to Init, and again at each
 * enabling.
 */
#include "mini_cage_detail.h"

#include "cage_chances.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane {
COMPONENT(MiniCageDetail)

void MiniCageDetail::Init(const CageSpecData& spec, int cnt) {
    _cageId = spec.id;
    Cnt = cnt;
    UpdateView();
}

void MiniCageDetail::UpdateView() {
    // If it is enabled before Init, there is no box to look up yet.
    if (!_cageId) return;

    const CageSpecData& cage = *SpecDataController::Instance()->GetCageSpec(_cageId);
    // Three boxes of ten mates show x30.
    for (const auto& text : txtCnt) text->Set(fmt::format("x{}", Cnt * cage.GetRerwardCnt(/*realData=*/true)));
    _chances->UpdateChances(cage);
}
}
