// The types of stage.
#pragma once

namespace Orvane {

// What is being fought: the endless stages, a side dungeon, or the first lesson.
enum class eStageType { Wave, Gold, Eq, Stone, Relics, Tutorial, Master };
}
