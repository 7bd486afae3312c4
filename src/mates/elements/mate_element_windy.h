// The element of wind: blades that fly through the enemies and slow their attacks.
#pragma once
#include "mate_element_base.h"

namespace Orvane {

class MateElementWindy : public MateElementBase {
    void UseAbility(const ORVEntity::Team& enemyList) override;
};
}
