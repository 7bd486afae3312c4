// The element of energy: for each enemy an orb that hops through the crowd and stuns.
#pragma once
#include "mate_element_base.h"

namespace Orvane {

class MateElementEnergy : public MateElementBase {
    void UseAbility(const ORVEntity::Team& enemyList) override;
};
}
