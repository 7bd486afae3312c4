/*
 * Lists the boxes that are not in a slot yet. UpdateModel fetches, filters and orders them; Select
 * only moves the selection and redraws the cells over the list already given. A press selects and
 * then raises OnMateBoxSelected, while a call of Select from outside raises nothing.
 */
#include "mate_box_inventory_model.h"

#include "core/texts.h"
#include "data/save/mates/mate_box_item.h"
#include "data/save/player_data_controller.h"
#include "data/tables/mate_rows.h"
#include "mate_box.h"
#include "missions/image_tutorial.h"

namespace Orvane {
COMPONENT(MateBoxInventoryModel)

void MateBoxInventoryModel::UpdateModel() {
    auto boxes = PlayerDataController::Instance()->GetAllMateBoxes();
    std::erase_if(boxes, [](auto& box) { return box->slotIndex != 0; });
    // Stable here and below: boxes of one grade keep their fetched order, and the rest stay sorted
    // when the guide's box moves up.
    std::ranges::stable_sort(boxes, std::greater(), [](auto& box) { return box->CageSpec().grade; });

    // The guide points at the first: that is the box which it has handed over.
    std::ranges::stable_partition(boxes, [](auto& box) { return box->id == MateBoxItem::TutorialId; });

    showOnEmpty->SetActive(boxes.empty());
    _count->Set(ToLocalizedString("mate_boxes_waiting", boxes.size()));
    mateBoxes->Show<MateBox>(std::move(boxes), [this](MateBox& cell, const auto& box, int index) {
        cell.SetData(box);
        cell.SetSelected(box == Selected);
        cell.boxOpenButton->SetOnClick([this, box] { OnClickBox(box); });
        // A cell may be filled again for another box, so the key is cleared as well as set.
        cell.boxOpenButton->Find<ImageTutorial>()->tutorialEventKey = index == 0 ? "mate_box_1" : "";
    });
}

void MateBoxInventoryModel::Select(std::shared_ptr<MateBoxItem> box) {
    Selected = std::move(box);
    mateBoxes->Reload();
}

void MateBoxInventoryModel::OnClickBox(std::shared_ptr<MateBoxItem> box) {
    Select(box);
    OnMateBoxSelected.Raise(box);
}
}
