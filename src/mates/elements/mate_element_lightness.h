// The element of light: a flash that slows the attacks and the steps of all in it.
#pragma once
#include "mate_element_base.h"

namespace Orvane {

class MateElementLightness : public MateElementBase {
    void UseAbility(Vec2 pos, float size) override;
};
}
