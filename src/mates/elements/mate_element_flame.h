// The element of fire: it stays with one enemy until that one falls.
#pragma once
#include "mate_element_base.h"

namespace Orvane {

class MateElementFlame : public MateElementBase {
    void UseAbility(const ORVEntity::Team& enemyList) override;

    Lease<Entity> curTargetEntity;
};
}
