// The blast with which a marked unit dies.
#pragma once
#include "battle/entity.h"

namespace Orvane {

class FXDeathBoom : public Component {
public:
    void Init(Entity& target, const HitInfo& hit);

private:
    FIELDS()
};
}
