// Lists the particles of an effect, for whoever changes them all alike.
#pragma once
#include "engine/ui/effect_view.h"

namespace Orvane {

class FXDurationControll : public Component {
public:
    void SetDuration(float duration, bool isEditStartLifetile, bool isEditDuration);  // and they begin anew
    void SetScale(float scale);

    std::vector<Ref<EffectView>> listParticle;
    FIELDS(listParticle)
};
}
