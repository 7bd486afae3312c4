// A currency's icon that drifts from a place in the battle to an element of the HUD, once, when it starts.
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane {

class FXCurrency : public Component {
public:
    Optional<Node> from, to;  // of other prefabs, so whoever makes it gives them
    FIELDS(from, to)

protected:
    void OnStarted() override;
};
}
