// A unit that is too large to stand in. Whoever dashes into it, or has it land on him, backs out while he strikes on:
// sideways, and only so far that his blade still reaches it. The player may steer him wherever he likes.
//
//   <UnitParts><SolidBody/></UnitParts>
#include "battle/role_entity.h"
#include "battle/wall.h"
#include "engine/time/game_clock.h"
#include "stage/orv_game.h"

namespace Orvane {
namespace {
constexpr float Closest = 1, Blade = 1.15f;  // world units from its edge: where he begins to back out, and ends

class SolidBody : public Component {
    void OnStep() override {
        RoleEntity* hero = ORVGame::Hero();
        if (!hero || ORVGame::IsHeroAway() || hero->_updateLock || hero->IsJoystickMove()) return;

        const Entity* unit = GetNode().FindAbove<Entity>();
        if (!unit || unit->IsDeath()) return;

        Vec2 way = hero->GetCenterPos() - unit->GetCenterPos();
        float radius = unit->_hitColl->radius;
        _backsOut = way.Length() < radius + (_backsOut ? Blade : Closest);
        if (!_backsOut) return;

        float side = way.x == 0 ? -float(hero->GetDirection()) : std::copysign(1.f, way.x);
        Vec2 from = hero->GetPosition();
        Vec2 step{side * hero->GetMoveSpeed() * GameClock::Get().Delta(), 0};
        hero->GetNode().SetPosition(Wall::Stop(from, from + step));
    }

    bool _backsOut = false;
    FIELDS()
};

TRAIT(SolidBody)
}
}
