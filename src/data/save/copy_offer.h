// The copies of the save that were set aside, as the start offers them to the player: each once.
#pragma once
#include "player_data.h"

namespace Orvane::CopyOffer {

// One in which something was bought that the chosen save lacks, or with more play time, or of another game. None:
// nothing is worth a question.
std::shared_ptr<PlayerData> Find();
void Take(std::shared_ptr<PlayerData> copy);  // in place of the chosen save, which is kept in its turn
void End();                                   // none of them is offered again
}
