// The tour: walks to every dialog and each of its tabs, proofreads it and keeps a picture, as DialogRole.png and
// DialogRole-2.png. Without a folder it only walks there. A dialog that no lesson leads to is an error, and for a
// veteran so is a way that is shut.
#pragma once
#include "player.h"

namespace Orvane {

// What a younger save has not opened yet is put on the screen all the same.
enum class ShutWays { AreErrors, AreExpected };

void TakeTour(Player& player, const std::filesystem::path& folder, ShutWays shutWays);
}
