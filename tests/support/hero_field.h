// The fixture for enemies: the hero stands in the middle of the field and takes whatever comes.
#pragma once
#include "battle/fight.h"
#include "battlefield.h"
#include "enemies/monsters.h"
#include "stats/role_stat_system.h"

namespace Orvane {

class HeroField : public Battlefield {
protected:
    static constexpr int64_t HeroHp = 1'000'000, EnemyHp = 1000, EnemyAttack = 100;

    HeroField() : Battlefield("HeroField") {
        main->GetRoleStatSystem().SetCachedValue({.hp = HeroHp});
        hero.ResetEntity();
        hero._updateLock = true;
        hero._ccProtected = true;
        loop.Advance(.1);
    }

    static Entity& Summon(const std::string& prefab, Vec2 place) {
        return Utils::CreateMonster(prefab, EnemyHp, EnemyAttack, place);
    }
    static bool Kill(Entity& enemy) { return enemy.BeHit(Hit(EnemyHp)); }
    int64_t Lost() const { return HeroHp - hero.GetHp(); }

    Fight& game = *Fight::Instance();
    RoleEntity& hero = *Fight::Hero();
};
}
