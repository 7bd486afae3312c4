// Where a boss's nova ball comes down: a warning, then a field that hurts again and again for a while.
#pragma once
#include "battle/entity.h"
#include "warning_mark.h"

namespace Orvane {

class AbilityNovaBoom : public Component {
public:
    void Init(Entity& entity, HitInfo hitInfo, float time);  // where it lies; seconds of warning

private:
    Routine Explode(HitInfo hitInfo, float time);

    Ref<Entity> _entity;
    Ref<WarningMark> _goRangeRoot;
    Ref<Node> _goFx;
    FIELDS(_goRangeRoot, _goFx)
};
}
