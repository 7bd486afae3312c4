// Gifts for coming by: one on each of the first seven days of play, and one for a visit to the community.
#pragma once
#include <optional>

#include "reward_data.h"

namespace Orvane::Gifts {

inline constexpr int Days = 7;

std::optional<RewardData> OfDay(int index);  // from 0; none where the table has nothing that can be paid
int DaysCollected();
bool AreLeft();     // today's or later ones
bool CanCollect();  // today's
void Collect();     // pays and shows it

int CommunityGems();
bool CollectCommunityGift();  // opens the community's page, pays and shows; false: it was had before
}
