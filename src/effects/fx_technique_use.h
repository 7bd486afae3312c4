// The flash of a pick-up that is collected.
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane {

class FXTechniqueUse : public Component {
public:
    void Init(int type);

private:
    std::vector<Ref<Node>> _goFx;  // by type
    FIELDS(_goFx)
};
}
