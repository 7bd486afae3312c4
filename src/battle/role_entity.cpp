#include "role_entity.h"

#include "stats/role_stat_system.h"

namespace Orvane {
COMPONENT(RoleEntity)

const Stat& RoleEntity::GetStat() const { return HeroStat(); }
}
