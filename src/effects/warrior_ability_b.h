// A warrior's flying slash, which strikes again and again whoever is in it.
#pragma once
#include "battle/entity.h"

namespace Orvane {

class WarriorAbilityB : public Component {
public:
    void Init(Entity& entity, const HitInfo& hitInfo);

private:
    FIELDS()
};
}
