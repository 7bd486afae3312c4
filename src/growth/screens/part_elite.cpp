#include "part_elite.h"

#include <algorithm>

#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(PartElite)

void PartElite::RefreshData(int idx) {
    _idx = idx;
    _data = PlayerDataController::Instance()->GetEliteDataSet().GetEliteData(idx);
    _spec = SpecDataController::Instance()->GetMarsterySpecData(idx);
}

void PartElite::RefreshCell() {
    if (!_spec || _spec->icon_id == 0) return;

    // TODO: the effect for a new level, and the lines to the nodes that follow.
    _icon->SetPicture(GameResourceController::GetEliteIcon(_spec->icon_id));
    _goLock->SetActive(!IsLevelUpCheck());
    if (_data->lv >= MaxLevel)
        _txtLevel->Set(fmt::format("<color=#FFE65D>{}/{}</color>", _data->lv, MaxLevel));
    else
        _txtLevel->Set(fmt::format("{}<size=21><color=#8e94a2>/{}</color></size>", _data->lv, MaxLevel));
}

bool PartElite::IsLevelUpCheck() const {
    return std::ranges::all_of(_needCell, [](auto& cell) { return cell->_data && cell->_data->lv >= MaxLevel; });
}
}
