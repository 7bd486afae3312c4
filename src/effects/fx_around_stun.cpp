#include "fx_around_stun.h"

#include "abilities/ability_bonuses.h"
#include "stats/cc_type.h"
#include "strike_all.h"

namespace Orvane {
COMPONENT(FXAroundStun)

// It stuns as long as the warrior's rune does, whether the player has that or not.
void FXAroundStun::Init(Entity& entity) {
    _hitInfo = entity.GetHitInfo();
    _hitInfo._damage = 0;
    _hitInfo._ccData.push_back({eCCType::Stun, ToWhole<int>(SlamStuns.TableValue())});
    Open(entity);
}

void FXAroundStun::OnClosing() { StrikeAll(*_atkColl, _hitInfo); }
}
