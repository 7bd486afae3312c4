// Offers: the player looks at them and closes them. He never pays.
#include "player/player.h"

namespace Orvane {
namespace {
// Opens the offer dialog when its key can be tapped, taps the right key once if it is shown, and
// closes the dialog again without touching a key that buys.
constexpr const char* OfferKey = "specialPackageGroupTransform/_button";

bool HasOffer(const Player& player) { return player.CanTap(OfferKey); }

void LookAtOffer(Player& player) {
    player.GoTo(DialogType::DialogSpecialPackage);
    if (player.IsShown("DialogSpecialPackage/_btnRight")) player.Tap("DialogSpecialPackage/_btnRight");
    player.Tap("DialogSpecialPackage/_close");
}

const Taught offers({
    .ways = {{DialogType::DialogSpecialPackage, {OfferKey}}},
    .habits = {{"looks at an offer", Urge::Grow, 1200, HasOffer, LookAtOffer}},
});
}
}
