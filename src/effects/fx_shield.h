// The shield that is seen around a unit, in one of several looks.
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane {

class FXShield : public Component {
public:
    void Init(int cnt);  // which look, from 1

private:
    std::vector<Ref<Node>> _goFx;
    FIELDS(_goFx)
};
}
