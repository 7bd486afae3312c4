// How far the player is from a reward that he claims himself.
#pragma once

namespace Orvane {

enum class ClaimState { NotReached, Claimable, Claimed, NotBought };
}
