#include "ghost_shooter.h"

namespace Orvane {

// The mate with the feather: homing feathers.
class Ghost11 : public GhostShooter {
    int Shots() const override { return 1 + Bonus(3); }

    RoleArrowEmissive& Shoot(Vec2 aim) override {
        RoleArrowEmissive& feather = CreateArrow("FXFrozenOrb_Arrow4", SpritePosition());
        feather.InitGuidShot(*_entity, MateHit(Percent(), Color::Hex(0xC2FFF9)), aim);
        feather._speed = ArrowSpeed;
        return feather;
    }

    FIELDS_OF(GhostEntity)
};
COMPONENT(Ghost11)
}
