// The base of the short rings around the hero. One with a `_moveSpeed` draws the enemies in it to its middle.
#pragma once
#include "battle/entity.h"

namespace Orvane {

class FXRing : public Component {
protected:
    void Open(Entity& entity);
    virtual void OnClosing() {}
    void OnFrame() override;

    Ref<AttackCollider> _atkColl;
    float _moveSpeed = 0;  // world units a second
    FIELDS(_atkColl, _moveSpeed)
};
}
