#include "stat_system.h"

namespace Orvane {

void StatSystem::UpdateValue() {
    if (LastValue != Value()) OnUpdateValue.Raise();
    DirtyFlag = LastValue != Value();
    LastValue = Value();
}
}
