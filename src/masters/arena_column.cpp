#include "arena_column.h"

#include "battle/orv_pool.h"
#include "core/chance.h"
#include "effects/effect_controller.h"
#include "effects/orv_sound.h"
#include "master_arena.h"

namespace Orvane {
COMPONENT(ArenaColumn)

std::vector<Lease<ArenaColumn>> ArenaColumn::GetColumns() {
    std::vector<Lease<ArenaColumn>> standing = MasterArena::Instance()->spawnedColumns;
    std::erase_if(standing, [](auto& column) { return !column || !column->_stands; });
    return standing;
}

void ArenaColumn::RefreshOrder() {
    _stands = true;
    GetNode().sorting = SortingAt(GetNode().Position());

    _pillar = Utils::RandomPick(pillars);
    for (auto& pillar : pillars) pillar->GetNode().SetActive(pillar == _pillar);
    _pillar->Play("Drop", /*loop=*/false);

    for (eTeamType side : {eTeamType::My, eTeamType::EntityEnemy}) {
        AttackCollider& wall = *walls.at(size_t(side));
        wall.OnTriggerEnter = [](Entity& unit) { unit.ForceMoveEnd(); };
        wall.Init(side);
    }
    enabled.Start([this] { return Drop(); });
}

Routine ArenaColumn::Drop() {
    constexpr float fallSeconds = .2f;
    co_await Seconds(fallSeconds);
    ORVSound::PlaySingleSound("yinxiao_laoban_gongniu_taxian");
    EffectController::CreateFx("FXBossLanding").SetWorldPosition(GetNode().Position());
}

void ArenaColumn::BreakColumn() {
    _stands = false;
    for (auto& wall : walls) wall->GetNode().SetActive(false);
    enabled.Start([this] { return Crumble(); });
}

Routine ArenaColumn::Crumble() {
    constexpr float crumbleSeconds = .6f;
    _pillar->Play("Collapse", /*loop=*/false);
    EffectController::CreateFx("FXBossBull_Rubble").SetWorldPosition(GetNode().Position());
    co_await Seconds(crumbleSeconds);
    ORVPool::PushToPool(GetNode());
}
}
