/*
 * Binds a cell to the saved level and the table row of a node, and draws whether it is locked,
 * open or mastered. Follow sets up the links that IsLevelUpCheck later reads, so it must have run
 * for the locks to be right.
 */
#include "part_elite.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "data/save/growth/elite_data_set.h"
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

void PartElite::Follow(PartElite& before, Node& connectors) {
    constexpr float degreesPerRadian = 180 / std::numbers::pi_v<float>;
    Vec2 from = before.GetNode().Position(), way = GetNode().Position() - from;

    auto& connector = Prefabs::Get().Make<Image>("EliteConnector", &connectors);
    // For a way of (30, 40) the connector is 50 long, centred at (15, 20) from the start and
    // turned by about 53 degrees.
    connector.GetNode().EditPlacement([&](Placement& place) { place.size.x = std::hypot(way.x, way.y); });
    connector.GetNode().SetPosition(from + way * .5f);
    connector.GetNode().SetRotation(std::atan2(way.y, way.x) * degreesPerRadian);

    // The earlier cell gets the connector, since its mastery decides the picture; this cell gets
    // the condition.
    before._goLockList.emplace_back(connector);
    _needCell.emplace_back(before);
}

void PartElite::RefreshCell() {
    if (!_spec || _spec->icon_id == 0) return;

    bool isMastered = _data->lv >= MaxLevel;
    ShowWhatIsNew();
    _icon->SetPicture(GameResourceController::GetEliteIcon(_spec->icon_id));
    _icon->grey = !IsLevelUpCheck();
    _goLock->SetActive(!IsLevelUpCheck());
    _goMastered->SetActive(isMastered);
    for (auto& connector : _goLockList) connector->SetPicture(isMastered ? "mastery/link_bright" : "mastery/link");

    if (isMastered)
        _txtLevel->Set(fmt::format("<color=#FFE65D>{}/{}</color>", _data->lv, MaxLevel));
    else
        _txtLevel->Set(fmt::format("{}<size=21><color=#8e94a2>/{}</color></size>", _data->lv, MaxLevel));
}

void PartElite::ShowWhatIsNew() {
    Drawn now{.id = _idx, .level = _data->lv, .isLocked = !IsLevelUpCheck()};
    // Stored before any return, so that the next drawing is compared with this one.
    auto before = std::exchange(_before, now);
    // The first drawing and a cell bound to another node play nothing: going from a node at level
    // 3 to one at 5 is no rise.
    if (!before || before->id != now.id) return;

    if (now.level > before->level) _fxLevelUp->Play();
    if (before->isLocked && !now.isLocked) _fxUnlock->Play();
}

bool PartElite::IsLevelUpCheck() const {
    // With no nodes before it the answer is yes, so the roots of a tree are open. An unbound node
    // before it counts as not mastered.
    return std::ranges::all_of(_needCell, [](auto& cell) { return cell->_data && cell->_data->lv >= MaxLevel; });
}
}
