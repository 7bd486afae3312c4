// A copy of the hero for abilities. The registry never lists it, so nobody steps it or aims at it.
#pragma once
#include "role_entity.h"

namespace Orvane {

class CloneEntity : public RoleEntity {
    FIELDS_OF(RoleEntity)
};
}
