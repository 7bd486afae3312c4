// Where a jumping sphere comes down: a warning for as long as it flies, then one blow at all who stand there.
#pragma once
#include "battle/entity.h"
#include "warning_mark.h"

namespace Orvane {

struct SphereThrow {
    int type = 0;  // its look
    Vec2 startPos, endPos;
    float size = 1;      // radius of the blow
    float duration = 1;  // seconds of flight
};

class JumpSphereBoom : public Component {
public:
    void Init(Entity& entity, HitInfo hitInfo, const SphereThrow& lob);

private:
    Routine Explode(HitInfo hitInfo, SphereThrow lob);

    Ref<Entity> _entity;
    Ref<WarningMark> _goRangeRoot;  // for a blow of radius 1
    std::vector<Ref<Node>> _goFx;   // by type
    FIELDS(_goRangeRoot, _goFx)
};
}
