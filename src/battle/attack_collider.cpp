/*
 * Reads the circles inside a trigger as units of the other side. Init puts the collider on the
 * attack layer of a team; from then on enter and leave events go to the two handlers, and the
 * queries walk Inside() on each call.
 */
#include "attack_collider.h"

#include <algorithm>

#include "entity.h"
#include "orv_entity.h"

namespace Orvane {
COMPONENT(AttackCollider)

namespace {
// Attacks meet nothing but bodies.
Entity& UnitOf(const Circle& body) { return *static_cast<const HitCollider&>(body)._entity; }

// By a copy: a handler may arm this collider anew.
void Tell(std::function<void(Entity&)> handler, const Circle& body) {
    if (handler) handler(UnitOf(body));
}
}

void AttackCollider::OnCreated() {
    Hear(onEnter, [this](Circle& body) { Tell(OnTriggerEnter, body); });
    Hear(onLeave, [this](Circle& body) { Tell(OnTriggerExit, body); });
}

void AttackCollider::Init(Entity& entity) { Init(entity._teamType); }

void AttackCollider::Init(eTeamType teamType) {
    // The node is off while the layer changes, so it wakes with the new side already set.
    GetNode().SetActive(false);
    SetLayer(AttackLayer(teamType));
    GetNode().SetActive(true);
}

std::vector<Lease<Entity>> AttackCollider::GetEntityList() const {
    std::vector<Lease<Entity>> units;
    units.reserve(Inside().size());
    for (const Circle* body : Inside()) units.emplace_back(UnitOf(*body));
    return units;
}

bool AttackCollider::IsContainsEntity(const Entity& entity) const {
    return std::ranges::find(Inside(), entity._hitColl.Get()) != Inside().end();
}

Entity* AttackCollider::GetNearTarget(const Entity& myEntity) const {
    // Measured from myEntity, which need not stand at this circle's centre.
    NearestUnit nearest{.from = myEntity.GetPosition()};
    for (const Circle* body : Inside()) nearest.Consider(UnitOf(*body));
    return nearest.unit;
}
}
