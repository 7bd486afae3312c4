// The exchange of the season event: costumes and gems for event coins.
#pragma once
#include <vector>

#include "data/tables/event_rows.h"

namespace Orvane {
struct SkinSpecData;
}

namespace Orvane::SeasonExchange {

using Offer = SeasonEventExchangeSpecData;
enum class BoughtAt { Row, Detail };

std::vector<const Offer*> GetExchangeSkinList(int weaponType, int section);
const SkinSpecData& SkinOf(const Offer& offer);  // of an offer from that list
const Offer& GemOffer();
bool CanPay(const Offer& offer);

// Each pays and saves, or says why not.
bool BuySkin(const Offer& offer, BoughtAt place);
bool BuyGems();
}
