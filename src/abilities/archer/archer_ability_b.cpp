#include "archer_ability_b.h"

#include "abilities/ability_bonuses.h"
#include "abilities/ability_entity.h"
#include "battle/orv_pool.h"
#include "effects/camera_shake.h"
#include "effects/orv_sound.h"
#include "engine/game_loop.h"

namespace Orvane {
COMPONENT(ArcherAbilityB)

namespace {
constexpr RuneBonus FreeArrows{31};
constexpr SkinBonus SkinFreeArrows{15}, SwarmSize{70};
}

void ArcherAbilityB::Init(Entity& entity, float size, HitInfo hitInfo, float attackDelay) {
    GetNode().SetActive(true);
    for (auto& mark : _goFx) mark->SetActive(GameLoop::Get().random.Range(0, 3) == 1);
    float scale = 1 + SwarmSize.Share();
    _tsGround->SetScale(scale);

    if (auto* abilities = entity.Find<AbilityEntity>())
        abilities->ArcherAbility1({.forceCnt = SkinFreeArrows.Count() + FreeArrows.Count()});
    ORVSound::PlaySingleSound("yinxiao_juese_nengli_012", /*volume=*/1, /*loopDuration=*/1.5f);

    AreaAttack attack{.collSize = size * scale, .update = true, .duration = attackDelay};
    enabled.Start([&] { return Sting(entity, hitInfo, attack); });
}

Routine ArcherAbilityB::Sting(Lease<Entity> entity, HitInfo hitInfo, AreaAttack attack) {
    constexpr float FlightSeconds = 1, StingSeconds = 1.25f, LingerSeconds = .5f;

    co_await Seconds(FlightSeconds);
    Utils::StartNewEarthQuake(StingSeconds, /*delay=*/0, /*factor=*/.2f);
    _area = ColliderAttackController::CreateCollider(*entity, hitInfo, attack);
    if (_area) _area->GetNode().SetWorldPosition(GetNode().WorldPosition());

    co_await Seconds(StingSeconds);
    RemoveArea();
    co_await Seconds(LingerSeconds);
    ORVPool::PushToPool(GetNode());
}

void ArcherAbilityB::RemoveArea() {
    if (_area) _area->RemoveCollider();
}
}
