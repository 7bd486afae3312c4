/*
 * Builds a region's shelf with one cell for each table row, then counts and redraws the cells on
 * demand. SetSlots appends, so a second call would add to the shelf, and the count is first
 * written by UpdateView.
 */
#include "mate_collection_group.h"

#include <fmt/core.h>

#include "mates/collection/region_name.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(MateCollectionGroup)

void MateCollectionGroup::SetSlots(int region, const std::vector<const MateSpecData*>& mateSpecs) {
    areaTitle->SetKey(RegionNameKey(region));
    areaIcon->SetPicture(GameResourceController::GetRegionIcon(region));

    for (const MateSpecData* row : mateSpecs) {
        slots.emplace_back(Prefabs::Get().Make<MateSlot>("CollectedMate", _shelf.Get()));
        // This mate is made for display and is not one of the player's.
        slots.back()->SetData(Mate::Create(row->id, /*grade=*/1));
    }
}

int MateCollectionGroup::Uncovered() const {
    return int(std::ranges::count_if(slots, [](const auto& slot) { return !slot->IsCovered(); }));
}

void MateCollectionGroup::UpdateView() {
    mateCount->Set(fmt::format("({}/{})", Uncovered(), Total()));
    for (const auto& slot : slots) slot->UpdateView();
}
}
