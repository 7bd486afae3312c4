// The ring of a relic, which stuns the enemies in it when the hero swaps his weapon.
#pragma once
#include "battle/entity.h"

namespace Orvane {

class FXAroundStun : public Component {
public:
    void Init(Entity& entity);

private:
    FIELDS()
};
}
