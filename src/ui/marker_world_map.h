// A pin on the world map: where the hero is, or the best stage so far. Its parent is the strip of all areas.
//
//   <PlayerMarker name="_markers"/>   <BestStageMarker name="_markers"/>
#pragma once
#include "engine/scene/prefab.h"
#include "world_data.h"

namespace Orvane {

class MarkerWorldMap : public Component {
public:
    enum class MarkerType { Player, BestStage, Boss };
    static constexpr float AreaWidth = 517;

    void UpdatePosition(std::span<const WorldData> areas);  // that of a boss stays where it is

private:
    MarkerType _markerType = MarkerType::Player;
    FIELDS(_markerType)
};
}
