// The element of vision: beams that strike all in their way, as hard as the hero recovers.
#pragma once
#include "mate_element_base.h"

namespace Orvane {

class MateElementVision : public MateElementBase {
    void UseAbility(const ORVEntity::Team& enemyList) override;
};
}
