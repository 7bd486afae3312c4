/*
 * Holds the table of panels and pictures for the offers, and the text of their clocks. The keys
 * and the dialog both draw from it, so a new kind of offer needs a row here to be shown.
 */
#include "offer_looks.h"

#include "core/texts.h"
#include "core/timer.h"

namespace Orvane::Offers {
namespace {
constexpr Look VipLook(SpecialPackageType type) { return {type, "OfferOfVip", "icons/vip", Shelf::Vip}; }

// Rows that name no shelf stand on Shelf::Goods. The table lives as long as the program, so the
// pointers from LookOf stay valid.
constexpr Look looks[] = {
    {SpecialPackageType::Gem1, "OfferOfGems", "shop/gem2"},
    {SpecialPackageType::Gem2, "OfferOfGems", "shop/gem3"},
    {SpecialPackageType::Gem3, "OfferOfGems", "shop/gem4"},
    {SpecialPackageType::Gem4, "OfferOfGems", "shop/gem5"},
    {SpecialPackageType::Gem5, "OfferOfGems", "shop/gem5"},
    {SpecialPackageType::Gem6, "OfferOfGems", "shop/gem6"},
    {SpecialPackageType::Gem7, "OfferOfGems", "shop/gem6"},

    {SpecialPackageType::Equipment1, "OfferOfOnePiece", "shop/eqDraw1"},
    {SpecialPackageType::Equipment2, "OfferOfTwoPieces", "shop/eqDraw2"},
    {SpecialPackageType::GoogleOnlyEq, "OfferOfTwoPieces", "shop/eqDraw2"},
    {SpecialPackageType::Mate1, "OfferOfOneMate", "tabs/mates"},
    {SpecialPackageType::Mate2, "OfferOfTwoMates", "items/Cage"},
    {SpecialPackageType::GoogleOnlyMate, "OfferOfTwoMates", "items/Cage"},

    {SpecialPackageType::SeasonPass, "OfferOfSeasonPass", "icons/season_pass", Shelf::SeasonPass},
    VipLook(SpecialPackageType::Vip4),
    VipLook(SpecialPackageType::Vip6),
    VipLook(SpecialPackageType::Vip8),
    VipLook(SpecialPackageType::Vip10),
    VipLook(SpecialPackageType::Vip11),
    VipLook(SpecialPackageType::Vip12New),
    VipLook(SpecialPackageType::Vip13),
    VipLook(SpecialPackageType::Vip14),
};
}

const Look* LookOf(std::string_view pid) {
    // Compares product ids, not types: each row's type is turned into its id until one matches.
    auto* look = std::ranges::find_if(looks, [&](const Look& one) { return ShopSpecData::GetPID(one.type) == pid; });
    return look == std::end(looks) ? nullptr : look;
}

std::string TimeLeft(const GamePlayData::SpecialPackageHistory& offer) {
    DateTime end = offer.InvokedDateTime() + std::chrono::seconds(offer.Available);
    // The remainder drops whole days: 2 days and 3 hours leave 3 hours. An Available of 72000
    // seconds, 53 seconds after the start, leaves 71947, which is 19:59:07.
    return Utils::GetClockText(Timer::GetRemainedSpan(end) % std::chrono::days(1));
}
}
