// The element of earth: rocks break from the ground and stun.
#pragma once
#include "mate_element_base.h"

namespace Orvane {

class MateElementEarth : public MateElementBase {
    void UseAbility(Vec2 pos, float size) override;
};
}
