// The pop with which a panel appears: from nothing to its size, each time it is shown.
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane {

class DialogBounce : public Component {
public:
    void Bounce();

protected:
    void OnEnabled() override { Bounce(); }

private:
    float seconds = .125f;
    FIELDS(seconds)
};
}
