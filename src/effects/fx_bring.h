// The ring of a relic, which draws the enemies in when the hero swaps his weapon.
#pragma once
#include "battle/entity.h"

namespace Orvane {

class FXBring : public Component {
public:
    void Init(Entity& entity);

private:
    FIELDS()
};
}
