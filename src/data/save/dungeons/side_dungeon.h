// The four side dungeons, by the numbers under which the save keeps their difficulties.
#pragma once

namespace Orvane {

enum class SideDungeon { Gold, Jewel, Equipment, Scroll };

inline constexpr SideDungeon sideDungeons[] = {SideDungeon::Gold, SideDungeon::Jewel, SideDungeon::Equipment,
                                               SideDungeon::Scroll};
}
