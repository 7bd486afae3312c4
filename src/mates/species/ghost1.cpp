#include "core/angles.h"
#include "ghost_shooter.h"

namespace Orvane {

// The mate with the bow: a volley of straight arrows.
class Ghost1 : public GhostShooter {
    void OnRefresh() override {
        ShortenActionDelay();
        GhostShooter::OnRefresh();
    }

    int Shots() const override { return ToWhole<int>(Row(2).condition_value) + Bonus(5); }

    RoleArrowEmissive& Shoot(Vec2 aim) override {
        float angle = Utils::GetZangleFromTwoPosition(SpritePosition(), aim);
        RoleArrowEmissive& arrow = CreateArrow("FXFrozenOrb_Arrow2", Scattered(SpritePosition()));
        arrow.InitArrow(*_entity, MateHit(Row(1).n_value_1, Color::Hex(0xFFE69E)), angle, {.speed = ArrowSpeed});
        return arrow;
    }

    FIELDS_OF(GhostEntity)
};
COMPONENT(Ghost1)
}
