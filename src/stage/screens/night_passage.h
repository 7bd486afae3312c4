// What is seen in the dark between two stages: stars and far islands behind clouds that hurry by. It is a child of the
// fade, and comes and goes with it.
#pragma once
#include "engine/ui/group.h"

namespace Orvane {

class NightPassage : public Component {
    void OnDisabled() override;
    void OnLateFrame() override;

    float speed = 0;  // canvas units a second, of what has the scale 1; smaller things are farther and slower
    float width = 0;  // after which they come round again
    Ref<Group> _group;
    std::vector<Ref<Node>> _drifting;
    FIELDS(speed, width, _group, _drifting)
};
}
