// The base of what a cast leaves in the world for a while, and a reset of all abilities takes away.
#pragma once
#include "core/task_behaviour.h"

namespace Orvane {

class AbilityModel : public TaskBehaviour {
public:
    virtual void RemoveObject();  // off the hero's list; a subclass also goes back to its pool
};
}
