// The registry of the units that fight: two teams in the order in which their units came. It steps them, the hero's
// side first, finds targets among them, and holds them all still while the tutorial speaks.
#pragma once
#include <span>

#include "core/mono_singleton.h"
#include "entity.h"

namespace Orvane {

enum class eTargetFindType { Near, Radnom };

struct TargetSearch {
    eTargetFindType type = eTargetFindType::Near;
    std::optional<Vec2> myPos;           // from there; none: from the unit that searches
    std::optional<float> distanceLimit;  // only for the nearest
    std::span<const Lease<Entity>> exceptEntity;
};

// Keeps the nearest of the living units that it is shown; of two the first.
struct NearestUnit {
    Vec2 from;
    float limit = 9999;
    Entity* unit = nullptr;
    float distance = 9999;

    void Consider(Entity& other);
};

class ORVEntity : public MonoSingleton<ORVEntity> {
public:
    using Team = std::vector<Lease<Entity>>;

    void PushEntity(Entity& entity);
    void PopEntity(Entity& entity);
    static bool LockEntities() { return Instance()->lockEntities; }
    static void HoldStill(Entity& unit);  // until somebody lets it go

    // Of the side that `entity` fights against; null when there is nobody.
    Entity* GetTarget(const Entity& entity, const TargetSearch& search = {}) const;
    Entity* GetRandomTarget(const Entity& entity) const { return GetTarget(entity, {eTargetFindType::Radnom}); }
    Team GetTargetsInRange(Vec2 from, float range) const;  // living enemies, whoever asks

    void EntityEnemyAllKill();

    Team _myTeamList, _enemyTeamList;

protected:
    void OnCreated() override;
    void OnStarted() override;

private:
    void OnStep() override;
    Team& TeamOf(const Entity& entity) { return entity.IsEnemy() ? _enemyTeamList : _myTeamList; }
    void Lock(bool locked);

    bool lockEntities = false;
    FIELDS()
};
}
