#include "fx_nova_freeze.h"

#include "camera_shake.h"

namespace Orvane {
COMPONENT(FXNovaFreeze)

void FXNovaFreeze::Init(Entity& entity, HitInfo hitInfo) {
    Utils::StartNewEarthQuake(/*duration=*/.35f, /*delay=*/0, /*factor=*/.3f);
    _collAtk->Attack(entity, std::move(hitInfo), {.notRemove = true});
}
}
