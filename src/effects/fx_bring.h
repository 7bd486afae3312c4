// The ring of a relic, which draws the enemies in when the hero swaps his weapon.
#pragma once
#include "fx_ring.h"

namespace Orvane {

class FXBring : public FXRing {
public:
    void Init(Entity& entity);

private:
    FIELDS_OF(FXRing)
};
}
