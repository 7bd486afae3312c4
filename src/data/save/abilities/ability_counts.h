// How many abilities the hero has, their card twins left out.
#pragma once

namespace Orvane {

constexpr int AbilityCount = 16, AbilitiesOfOneClass = 4;
}
