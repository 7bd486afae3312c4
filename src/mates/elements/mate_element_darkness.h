// The element of darkness: it strikes its enemies where they stand.
#pragma once
#include "mate_element_base.h"

namespace Orvane {

class MateElementDarkness : public MateElementBase {
    void UseAbility(const ORVEntity::Team& enemyList) override;
};
}
