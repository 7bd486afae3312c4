// The four weapon classes.
#pragma once

namespace Orvane {

// What a weapon is fought with. A hero's abilities, proficiency, skins and titles go by it.
enum class eWeaponClass { None, Greatsword, Bow, Dagger, Staff, End };
}
