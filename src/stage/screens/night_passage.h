// What is seen in the dark between two stages: stars and far islands behind clouds that hurry by, and after a lost
// run a word on what went wrong. It is a child of the fade, and comes and goes with it.
#pragma once
#include "engine/ui/group.h"
#include "engine/ui/text.h"

namespace Orvane {

class NightPassage : public Component {
public:
    void TellDefeat(std::string_view reason, const std::string& advice);  // until the fade has gone

private:
    void OnDisabled() override;
    void OnLateFrame() override;

    float speed = 0;  // canvas units a second, of what has the scale 1; smaller things are farther and slower
    float width = 0;  // after which they come round again
    Ref<Group> _group;
    std::vector<Ref<Node>> _drifting;
    Ref<Node> _defeat;
    Ref<Text> _cause, _advice;
    FIELDS(speed, width, _group, _drifting, _defeat, _cause, _advice)
};
}
