// The kinds of pick-ups: how each looks, and what it does for the hero.
#pragma once
#include <span>

#include "stats/stat.h"

namespace Orvane {

class RoleEntity;
enum class eCCType;

enum class TechniqueType { Cool, Atk, CriPer, AbilityDmg, AtkSpd, BossTime, Heal };

struct PickUpKind {
    TechniqueType type;
    const char *picture, *flash;  // the effect when it is collected

    void (*help)(RoleEntity& hero) = nullptr;  // at once; none: it is a status for a while, which adds to a stat
    bool (*isNeeded)(const RoleEntity&) = [](const RoleEntity&) { return true; };  // else it waits, if it comes flying
    eCCType status{};
    float Stat::* stat = nullptr;
    float amount = 0;
};

std::span<const PickUpKind> PickUpKinds();
const PickUpKind& FindPickUpKind(TechniqueType type);
bool IsPickUp(eCCType status);
}
