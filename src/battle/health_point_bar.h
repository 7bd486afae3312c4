// The small health bar above a unit. While the unit has a shield, the shield's fill is shown over it.
#pragma once
#include "engine/time/tween.h"
#include "engine/ui/sprite.h"

namespace Orvane {

class Entity;

class HealthPointBar : public Component {
public:
    void Init(Entity& entity);
    void RefreshHealthPointBar();

    Ref<Node> _tsRoot;  // back and fills; a mate's blessing makes it larger

private:
    // A fill and the share that it is on its way to.
    struct Fill {
        float share = 1;
        Tween sliding;
        void SlideTo(Node& node, int64_t amount, int64_t full);
    };
    bool RefreshShield();

    Ref<Entity> _entity;
    Fill _health, _shield;

    std::string _sprMyHP, _sprEntityEnemyHP;  // the fill's picture on each side
    Ref<Sprite> _tsHealthPointBar;
    Ref<Node> _tsShieldBar;
    FIELDS(_sprMyHP, _sprEntityEnemyHP, _tsRoot, _tsHealthPointBar, _tsShieldBar)
};
}
