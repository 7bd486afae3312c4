// The griffin's tornado: a slow wheel wave that follows the hero for the whole fight.
#pragma once
#include "battle/entity.h"
#include "enemies/warning_mark.h"

namespace Orvane {

class TornadoCondor : public Component {
public:
    void OnSpawnTornado(Entity& bossEntity);

private:
    Ref<WarningMark> _warning;
    Ref<Node> _funnel;
    FIELDS(_warning, _funnel)
};
}
