// A mass fight on the field of a started game, in place of its stage: real monsters on both sides around the hero,
// with projectiles in the air, areas on the ground and every status there is. The fallen are replaced.
#pragma once
#include <set>

#include "battle/collider_attack_controller.h"

namespace Orvane {

class Melee {
public:
    explicit Melee(int units);  // with two projectiles and one area for every three
    void Frame();
    void End();  // all that it has taken goes back, or is on its way there

    int deaths = 0;
    std::set<eCCType> statusesSeen;

private:
    void Raise(size_t place);
    void Shoot();
    void Afflict();
    Entity& Any(size_t turn) const { return *_units[turn % _units.size()]; }

    std::vector<Lease<Entity>> _units;  // the hero's side at the even places
    std::vector<Lease<ColliderAttackController>> _areas;
    float _radius;
    size_t _frames = 0, _shots = 0;
};
}
