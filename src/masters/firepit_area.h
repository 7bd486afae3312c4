// A fire pit in the bee's arena. Once it has caught fire it burns the hero and her swarm alike, but never the master.
#pragma once
#include "enemies/warning_mark.h"

namespace Orvane {

class FirepitArea : public Component {
public:
    static constexpr float range = 2.5f;  // world units

    void OnSpawnFirepitArea();

private:
    Routine Burn();
    void Scorch() const;

    Ref<WarningMark> _warning;
    Ref<Node> _flames;
    FIELDS(_warning, _flames)
};
}
