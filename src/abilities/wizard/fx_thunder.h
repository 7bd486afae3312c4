// One bolt of a thundercloud: flash, shake and sound. The cloud deals its hit.
#pragma once
#include "engine/scene/prefab.h"

namespace Orvane {

class FXThunder : public Component {
public:
    static constexpr char Plain[] = "Orvane_Staff_Ability_2_1", Storm[] = "wizard_ability_2_hit",
                          Last[] = "wizard_ability_2_last_hit";

    void Init();

private:
    Optional<Node> _fx;  // its glow and sparks, which a crowd of bolts does without
    FIELDS(_fx)
};
}
