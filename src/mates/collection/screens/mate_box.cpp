/*
 * Draws a box from its cage's table row and takes only the total time from the item, which it does
 * not keep, so a change needs another SetData.
 */
#include "mate_box.h"

#include "data/save/mates/mate_box_item.h"
#include "data/tables/mate_rows.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(MateBox)

void MateBox::SetData(std::shared_ptr<MateBoxItem> item) {
    const CageSpecData& cage = item->CageSpec();
    _frame->SetPicture(GameResourceController::GetGradedSlotBackgroundSprite(cage.grade));
    icon->SetPicture(GameResourceController::GetBoxIcon(cage.resource_key));
    areaIcon->SetPicture(GameResourceController::GetRegionIcon(cage.region));
    _time->Set(item->TotalTime());
}
}
