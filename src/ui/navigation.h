// The markers at which the guide pointer can point, and the list of all of them by key.
//
//   <Button name="_levelUp"><Navigation key="ability_level_up"/></Button>
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane {

class Navigation : public Component {
public:
    std::string key;
    FIELDS(key)
};

namespace HelperNavigation {
void Init(Node& screen);  // makes the markers of a screen known, also those that are switched off
}
}
