// The fixture for abilities: a hero who stands in the middle of an empty field and does nothing but cast.
// His attack is 1000, every ability deals 100 % and every twin 200 %, and what a twin adds 300 %.
#pragma once
#include "abilities/ability_entity.h"
#include "battlefield.h"

namespace Orvane {

class CastingHero : public Battlefield {
protected:
    CastingHero();

    Entity& Enemy(Vec2 place, const std::string& prefab = "Monster");  // it outlives every hit, and is his target
    static int64_t Lost(const Entity& unit) { return unit.GetMaxHp() - unit.GetHp(); }
    void Cast(eAbilityType type, Vec2 stick = {});  // with a reach of 8, and a range of 4

    void UseRune(int id, float value, float secondValue = 0);
    void OwnSkinAbility(int number, float value);
    void UseCards(const std::string& weapon);  // "bow": all four of its abilities are their twins
    void UseSwordCards() { UseCards("sword"); }

    Entity* hero;
    AbilityEntity* abilities;
};
}
