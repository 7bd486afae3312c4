// A flock of floating bows that gathers behind the hero, and follows him in fits and starts.
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane {

class ArrowSummonAbility : public Component {
protected:
    void OnCreated() override;
    void OnEnabled() override;

private:
    void OnFrame() override;
    Routine WaitAndActivate(float duration, size_t idx);

    struct Follower {
        Vec2 defaultPosition;  // in the flock
        Vec2 lastTargetPos;    // in the world
        float delay = 0;       // seconds until it looks for its place again
    };
    std::vector<Follower> _followers;  // by root

    std::vector<Ref<Node>> roots, shooters;
    FIELDS(roots, shooters)
};
}
