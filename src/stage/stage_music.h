// The tracks of ORVSound by their names: which music belongs to which kind of stage.
#pragma once

namespace Orvane::MusicTrack {

constexpr int Land = 0, Boss = 1, Treasure = 2, Story = 3, Vault = 4, Master = 5;
}
