#include "marker_world_map.h"

#include "data/save/player_data_controller.h"

namespace Orvane {
COMPONENT(MarkerWorldMap)

void MarkerWorldMap::UpdatePosition(std::span<const WorldData> areas) {
    if (_markerType == MarkerType::Boss) return;

    auto player = PlayerDataController::Instance();
    uint64_t stage = _markerType == MarkerType::Player ? player->GetStage() : player->GetBestStage();
    stage = std::max<uint64_t>(stage, 1);  // before the first clear there is no best one
    const WorldData* area = WorldData::OfStage(areas, stage);
    if (!area) return;

    float way = (float(stage) - float(area->from)) / float(std::max(1, area->wave - area->from));
    float x = AreaWidth * (float(area->id) + std::clamp(way, 0.f, 1.f));
    GetNode().EditPlacement([&](Placement& place) { place.at = {x, 0}; });
}
}
