// The griffin's tornado: a slow wheel wave that follows the hero for the whole fight.
#pragma once
#include "battle/entity.h"

namespace Orvane {

class TornadoCondor : public Component {
public:
    void OnSpawnTornado(Entity& bossEntity);

    FIELDS()
};
}
