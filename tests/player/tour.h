// The tour: walks to every dialog and each of its tabs, proofreads it and keeps a picture, as DialogRole.png and
// DialogRole-2.png. A dialog whose way is not taught, or not open to this save, is opened as a rule would open it.
#pragma once
#include "player.h"

namespace Orvane {

void TakeTour(Player& player, const std::filesystem::path& folder);
}
