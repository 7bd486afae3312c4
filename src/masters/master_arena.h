// The arena of a master's fight, where his hazards are laid. The run opens it, and clears it away at its end.
#pragma once
#include "battle/entity.h"
#include "core/mono_singleton.h"

namespace Orvane {

class ArenaColumn;

class MasterArena : public MonoSingleton<MasterArena> {
public:
    void Open() { _isOpen = true; }
    void Close();

    // While it is closed they lay nothing.
    static void SpawnFires();   // one pit
    static void SpawnColumn();  // on the first of the six places that is free
    static void SpawnCollapse(Entity& entity);
    static void SpawnTrapBear(Entity& entity);
    static void SpawnTornado();
    static void SpawnFieldMagnetic(Entity& entity, float duration);

    Lease<Entity> master;  // once he stands there
    std::vector<Lease<ArenaColumn>> spawnedColumns;

private:
    template <class Hazard> static Hazard* Lay(const std::string& prefab, Vec2 place);

    std::vector<Lease<Node>> _hazards;
    bool _isOpen = false;
    FIELDS()
};
}
