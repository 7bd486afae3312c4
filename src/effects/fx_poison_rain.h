// A shower of poison. It shakes the ground, and hurts nobody.
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane {

class FXPoisonRain : public Component {
public:
    void Init();

private:
    FIELDS()
};
}
