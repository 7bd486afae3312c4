#include "ghost_shooter.h"

namespace Orvane {

// The mate with the target: fast homing darts.
class Ghost8 : public GhostShooter {
    int Shots() const override { return 1 + Bonus(3) + Bonus(5); }

    RoleArrowEmissive& Shoot(Vec2 aim) override {
        RoleArrowEmissive& dart = CreateArrow("FXFrozenOrb_Arrow3", SpritePosition());
        dart.InitGuidShot(*_entity, MateHit(Row(1).n_value_1, Color::Hex(0xFF9EE0)), aim);
        dart._speed = 45;
        dart._homingAngle = 800;
        return dart;
    }

    FIELDS_OF(GhostEntity)
};
COMPONENT(Ghost8)
}
