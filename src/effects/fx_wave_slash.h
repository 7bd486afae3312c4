// A slash that runs ahead, to where its upper side points, and cuts whoever it passes again and again.
#pragma once
#include "battle/collider_attack_controller.h"

namespace Orvane {

class FXWaveSlash : public Component {
public:
    void Init(Entity& entity, HitInfo hitInfo);

protected:
    void OnDisabled() override;

private:
    Lease<ColliderAttackController> _area;
    Ref<Node> _tsWave;  // its picture
    FIELDS(_tsWave)
};
}
