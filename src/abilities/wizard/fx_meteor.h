// The staff's falling star. Whoever is in its crater, or comes into it while it glows, is hit once; with the card twin
// the ground burns as well. It goes back by itself.
#pragma once
#include "battle/collider_attack_controller.h"
#include "engine/ui/effect_view.h"

namespace Orvane {

class FXMeteor : public Component {
public:
    static constexpr float Radius = 4.5f;  // at scale 1

    void Init(Entity& entity, HitInfo hitInfo, bool notRaninMeteor);  // true: the ground does not burn

private:
    Routine ProcessMove(bool burns);
    void Ignite(Entity& entity);

    Ref<ColliderAttackController> _impact, _hotGround;
    Ref<EffectView> _crater, _flames;
    FIELDS(_impact, _hotGround, _crater, _flames)
};
}
