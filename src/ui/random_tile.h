// Lifts one in three of the tiles in which it stands a little, so that a row of them looks laid by hand.
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane {

class RandomTile : public Component {
    void OnStarted() override;

    FIELDS()
};
}
