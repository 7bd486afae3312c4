// The ring of a relic, which stuns the enemies in it when the hero swaps his weapon.
#pragma once
#include "fx_ring.h"

namespace Orvane {

class FXAroundStun : public FXRing {
public:
    void Init(Entity& entity);

private:
    void OnClosing() override;

    HitInfo _hitInfo;
    FIELDS_OF(FXRing)
};
}
