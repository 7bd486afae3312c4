// The hero as a screen shows him: the puppet of a weapon class, in the costumes that he wears with it.
#pragma once
#include <optional>

#include "core/weapon_class.h"
#include "engine/ui/puppet_view.h"

namespace Orvane::HeroFigure {

eWeaponClass MainClass();  // of the first hand that holds a weapon; the greatsword while none does

// A figure that has this puppet already goes on with its animation. No `tailCnt`: the player's own.
void Show(PuppetView& figure, eWeaponClass weaponClass, std::optional<int> tailCnt = {});
}
