// A hail of arrows that the archer holds: after a second's drawing it strikes like the hornets, and its end frees him.
#pragma once
#include "abilities/archer/fx_poison_boom_archer.h"

namespace Orvane {

class FXArcherAbility : public FXPoisonBoom_Archer {
public:
    void Init(Entity& entity, HitInfo hitInfo, float rotate);

private:
    Routine Loose(Ref<Entity> entity);

    Ref<Node> _tsFire;  // is turned to the aim
    FIELDS_OF(FXPoisonBoom_Archer, _tsFire)
};
}
