#include "fx_common_damage.h"

namespace Orvane {
COMPONENT(FXCommonDamage)

void FXCommonDamage::Init(Entity& entity, HitInfo hitInfo) {
    _collAtk->Attack(entity, std::move(hitInfo), {.update = true, .notRemove = true});
}
}
