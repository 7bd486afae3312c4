// The bars at the top of the battle.
#pragma once

namespace Orvane {
enum class eSliderInGameType { Wave, Boss, Gold, Stone, Relics };
}
