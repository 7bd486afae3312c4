// A floating bow: it warms up, claims an enemy that no other bow has, and sends a stream of arrows at it.
#pragma once
#include "battle/entity.h"

namespace Orvane {

class ArrowShooter : public Component {
protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnFrame() override;
    Routine WarmUp();
    void Claim(const Entity& hero);
    void Release();
    void Aim();
    void CreateArrow(Entity& hero);

    static inline std::vector<Lease<Entity>> targetList;  // those that some bow has claimed

    Lease<Entity> target;
    bool shoot = false;
    float frame = 0;   // seconds since its last arrow
    float degree = 0;  // of its bobbing

    Ref<Node> root;
    std::vector<Ref<Node>> circles;  // four, which light up in turn
    FIELDS(root, circles)
};
}
