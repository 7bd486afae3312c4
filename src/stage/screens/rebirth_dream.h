// The dream at the end of a rebirth's flight: while all is dark, the hero sleeps on a cloud under the moon.
#pragma once
#include "engine/ui/group.h"
#include "engine/ui/puppet_view.h"

namespace Orvane {

class RebirthDream : public Component {
public:
    void ShowAfter(float seconds);  // it ends by itself

private:
    float fadeSeconds = .5f, staySeconds = 1.9f;
    Ref<Group> _group;
    Ref<PuppetView> _sleeper;
    FIELDS(fadeSeconds, staySeconds, _group, _sleeper)
};
}
