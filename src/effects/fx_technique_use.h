// The flash of a pick-up that is collected.
#pragma once
#include "battle/pick_up_kinds.h"
#include "engine/scene/prefab.h"
#include "engine/ui/effect_view.h"

namespace Orvane {

class FXTechniqueUse : public Component {
public:
    void Init(TechniqueType type);

private:
    Ref<EffectView> _goFx;
    FIELDS(_goFx)
};
}
