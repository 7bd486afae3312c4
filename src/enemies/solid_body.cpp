#include "solid_body.h"

#include "battle/fight.h"
#include "battle/role_entity.h"
#include "battle/wall.h"
#include "engine/time/game_clock.h"

namespace Orvane {
TRAIT(SolidBody)

namespace {
constexpr float Closest = 1, Blade = 1.15f;  // world units from its edge: where he begins to back out, and ends
constexpr float OverHead = .8f;              // above its bar; who stands higher is behind it

float SideOf(Vec2 way, const Entity& hero) {
    return way.x == 0 ? -float(hero.GetDirection()) : std::copysign(1.f, way.x);
}
}

void SolidBody::OnEnabled() {
    _unit = GetNode().FindAbove<Entity>();
    RoleEntity* hero = Fight::Hero();
    if (_unit && hero) hero->_solidBody = *this;
}

void SolidBody::OnStep() {
    RoleEntity* hero = Fight::Hero();
    if (!hero || Fight::IsHeroAway() || hero->_updateLock || hero->IsJoystickMove()) return;
    if (!_unit || _unit->IsDeath()) return;

    Vec2 way = WayTo(*hero);
    float radius = _unit->_hitColl->radius;
    _backsOut = way.Length() < radius + (_backsOut ? Blade : Closest);
    if (!_backsOut) return;

    // Above its head he goes round it, so that he stays as near as he is.
    Vec2 fromMiddle = hero->GetCenterPos() - _unit->GetCenterPos();
    Vec2 aside = fromMiddle.Length() < radius + Blade ? Vec2{1, 0} : Vec2{fromMiddle.y, -fromMiddle.x}.Normalized();
    Vec2 from = hero->GetPosition();
    Vec2 step = aside * (SideOf(way, *hero) * hero->GetMoveSpeed() * GameClock::Get().Delta());
    hero->GetNode().SetPosition(Wall::Stop(from, from + step));
}

// From the nearest point of the line between its middle and its head.
Vec2 SolidBody::WayTo(const Entity& hero, Vec2 shift) const {
    Vec2 way = hero.GetCenterPos() + shift - _unit->GetCenterPos();
    float chest = hero.GetCenterPos().y - hero.GetPosition().y;
    float highest = _unit->GetHpPosition().y + OverHead + chest - _unit->GetCenterPos().y;
    float head = std::max(highest - _unit->_hitColl->radius - Closest, 0.f);
    way.y -= std::clamp(way.y, 0.f, head);
    return way;
}

Vec2 SolidBody::KeepOut(const Entity& hero, Vec2 shift) const {
    if (!_unit || _unit->IsDeath()) return shift;

    Vec2 way = WayTo(hero, shift);
    float reach = _unit->_hitColl->radius + Closest;
    float width = std::sqrt(std::max(reach * reach - way.y * way.y, 0.f));
    if (std::abs(way.x) < width) shift.x += SideOf(way, hero) * width - way.x;
    return shift;
}
}
