#include "ghost_thrower.h"
#include "stats/cc_type.h"

namespace Orvane {

// The mate with the flask: a poison that strikes once a second.
class Ghost6 : public GhostThrower {
    std::string MarkName() const override { return "FXPoison_Emissive"; }

    void Land(Entity& target) override {
        constexpr int Strikes = 5;
        Mark(target, eCCType::PoisonDot, Strikes, MateHit(Percent(), Color::Hex(0xFF9EE0)));
    }

    FIELDS_OF(GhostEntity)
};
COMPONENT(Ghost6)
}
