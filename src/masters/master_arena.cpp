#include "master_arena.h"

#include "arena_column.h"
#include "battle/fight.h"
#include "battle/orv_pool.h"
#include "battle/wall.h"
#include "collapse.h"
#include "data/tables/spec_data_controller.h"
#include "engine/game_loop.h"
#include "field_magnetic.h"
#include "firepit_area.h"
#include "master_band.h"
#include "tornado_condor.h"
#include "trap_bear.h"

namespace Orvane {
COMPONENT(MasterArena)

void MasterArena::Close() {
    _isOpen = false;
    master = nullptr;
    spawnedColumns.clear();
    for (const auto& hazard : std::exchange(_hazards, {})) ORVPool::PushToPool(hazard);
}

// Null outside a run: the blow before may have ended it.
template <class Hazard> Hazard* MasterArena::Lay(const std::string& prefab, Vec2 place) {
    auto* hazard = Instance()->_isOpen ? ORVObjectPool::Instance()->PopComponentFromPool<Hazard>(prefab) : nullptr;
    if (!hazard) return nullptr;

    Node& node = hazard->GetNode();
    node.SetPosition(Wall::Stop({}, place));
    node.SetScale(1);
    node.SetActive(true);
    Instance()->_hazards.push_back(node);
    return hazard;
}

void MasterArena::SpawnFires() {
    constexpr int kinds = 3, spread = 10;
    Random& random = GameLoop::Get().random;
    std::string prefab = fmt::format("FirepitArea_{}", random.Range(1, kinds + 1));
    Vec2 place{float(random.Range(-spread, spread)), float(random.Range(-spread, spread))};

    if (auto* pit = Lay<FirepitArea>(prefab, place)) pit->OnSpawnFirepitArea();
}

void MasterArena::SpawnColumn() {
    static constexpr Vec2 places[] = {{0, 6.45f}, {15, 6.45f}, {-15, 6.45f}, {0, -8.55f}, {15, -8.55f}, {-15, -8.55f}};
    auto standing = ArenaColumn::GetColumns();
    auto isFree = [&](Vec2 place) {
        return std::ranges::none_of(standing, [=](auto& column) { return column->GetNode().Position() == place; });
    };
    auto place = std::ranges::find_if(places, isFree);
    if (place == std::end(places)) return;

    if (auto* column = Lay<ArenaColumn>("laoban_gongniu_Columns", *place)) {
        Instance()->spawnedColumns.push_back(column);
        column->RefreshOrder();
    }
}

void MasterArena::SpawnCollapse(Entity& entity) {
    constexpr float spread = 4;
    Random& random = GameLoop::Get().random;
    Vec2 offset{random.Range(-spread, spread), random.Range(-spread, spread)};

    if (auto* stone = Lay<Collapse>("laoban_gongniu_Collapse", Fight::Hero()->GetPosition() + offset))
        stone->Init(entity);
}

void MasterArena::SpawnTrapBear(Entity& entity) {
    Random& random = GameLoop::Get().random;
    float radius = random.Range(7.f, 9.f);
    Vec2 place = Fight::Hero()->GetPosition() + random.InCircle(radius);

    int percent = SpecDataController::GetOptionValue("MASTER_SHEEP_TRAP_DAMAGE");
    if (auto* trap = Lay<TrapBear>("Boss_Goat_Beartrap", place))
        trap->OnSpawn(Utils::PercentOf(entity.GetDamage(), percent));
}

void MasterArena::SpawnTornado() {
    if (auto* tornado = Lay<TornadoCondor>("laoban_tuying_Tornado", {})) tornado->OnSpawnTornado(*Instance()->master);
}

void MasterArena::SpawnFieldMagnetic(Entity& entity, float duration) {
    if (auto* field = Lay<FieldMagnetic>("laoban_tuying_Border", entity.GetPosition())) field->Init(entity, duration);
}
}
