// An attack's trigger circle: a unit's reach, or what a projectile or an area touches. It knows which units of the
// other side stand in it, and tells when one comes or goes.
#pragma once
#include <functional>

#include "engine/triggers/circle.h"
#include "unit_types.h"

namespace Orvane {

class Entity;

class AttackCollider : public Circle {
public:
    // Begins a use: from the next step on it finds the enemies of that unit or side.
    void Init(Entity& entity);
    void Init(eTeamType teamType);

    void SetCollSize(float size) { radius = size; }
    float GetCollSize() const { return radius; }

    // In the order in which they came. A copy, since hits change who is there.
    std::vector<Lease<Entity>> GetEntityList() const;
    bool IsEntityExist() const { return !Inside().empty(); }
    bool IsContainsEntity(const Entity& entity) const;
    Entity* GetNearTarget(const Entity& myEntity) const;  // the nearest that lives; of two the one that came first

    std::function<void(Entity&)> OnTriggerEnter, OnTriggerExit;
    FIELDS_OF(Circle)

protected:
    void OnCreated() override;
};
}
