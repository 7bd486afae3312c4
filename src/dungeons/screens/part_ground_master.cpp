#include "part_ground_master.h"

#include "data/save/growth/title_data_set.h"
#include "data/tables/collection_rows.h"
#include "ui/game_resource_controller.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(PartGroundMaster)

void PartGroundMaster::Initialize(const TitleSpecData& title, int nextFloor) {
    bool isLocked = title.dungeon_level > nextFloor;

    _floorText->Set(std::to_string(title.dungeon_level));
    _titleText->SetKey(title.key);
    _buffText->Set(TitleData{._id = title.id}.StatDescription());
    _iconTitleBadge->SetPicture(GameResourceController::GetTitleIconSprite(title.id));
    _selectIcon->SetActive(!isLocked);
    _locker->SetActive(isLocked);

    _button->SetOnClick([isLocked] {
        if (isLocked) GameUIController::ShowAlert("dungeon_master_alert_need_clear");
    });
}
}
