#include "fx_ability.h"

#include "abilities/ability_bonuses.h"
#include "stats/cc_type.h"

namespace Orvane {
COMPONENT(FXAbility)

void FXAbility::Init(Entity& entity, Vec2 size, HitInfo hitInfo) {
    _hitEntityList.clear();
    _hitInfo = std::move(hitInfo);
    if (SlamStuns.Has()) _hitInfo._ccData.push_back({eCCType::Stun, SlamStuns.Count()});

    GetNode().SetScale(size);
    Open(entity);
}

void FXAbility::OnFrame() {
    for (const Lease<Entity>& unit : _atkColl->GetEntityList()) {
        if (!unit || unit->IsDeath() || std::ranges::count(_hitEntityList, unit)) continue;
        _hitEntityList.push_back(unit);
        unit->BeHit(_hitInfo);
    }
    FXRing::OnFrame();
}
}
