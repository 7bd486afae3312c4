// The ball that an enemy lobs. It hurts nobody itself: its JumpSphereBoom does.
#pragma once
#include "jump_sphere_boom.h"

namespace Orvane {

class JumpSphere : public Component {
public:
    void Init(Entity& entity, HitInfo hitInfo, const SphereThrow& lob);

private:
    std::vector<Ref<Node>> _goBall;  // by type
    FIELDS(_goBall)
};
}
