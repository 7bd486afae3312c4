// The element of the void: a hole that strikes whoever comes into it, the harder the worse the hero is hurt.
#pragma once
#include "mate_element_base.h"

namespace Orvane {

class MateElementVoidness : public MateElementBase {
    void UseAbility(Vec2 pos, float size) override;
};
}
