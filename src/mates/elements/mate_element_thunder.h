// The element of thunder: a homing bolt, and a blast around the first who outlives it.
#pragma once
#include "mate_element_base.h"

namespace Orvane {

class MateElementThunder : public MateElementBase {
    void UseAbility(const ORVEntity::Team& enemyList) override;
};
}
