#include "fx_wave_slash.h"

#include "battle/orv_pool.h"
#include "engine/ui/motions.h"

namespace Orvane {
COMPONENT(FXWaveSlash)

void FXWaveSlash::Init(Entity& entity, HitInfo hitInfo) {
    constexpr float Radius = 1.3f, Reach = 7, FlightSeconds = .56f;
    AreaAttack attack{.collSize = Radius * GetNode().Scale().x, .update = true, .duration = .1f};
    _area = ColliderAttackController::CreateCollider(entity, std::move(hitInfo), attack);
    if (_area) _area->SetParentColl(*_tsWave);

    _tsWave->SetPosition({});
    MoveYTo(*_tsWave, Reach, FlightSeconds).OnComplete([this] { ORVPool::PushToPool(GetNode()); });
}

void FXWaveSlash::OnDisabled() {
    if (_area) _area->RemoveCollider();
}
}
