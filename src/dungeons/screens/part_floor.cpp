#include "part_floor.h"

#include "core/texts.h"
#include "dungeons/dungeon_entry.h"

namespace Orvane {
COMPONENT(PartFloor)

std::string PartFloor::LabelOf(int floor) { return fmt::format("{}{}", floor + 1, ToLocalizedString("reward_5")); }

void PartFloor::Init(int floor, int selected) {
    _txtFloor->Set(LabelOf(floor));
    _goComplete->SetActive(DungeonEntry::IsCleared(SideDungeon::Scroll, floor));
    _goSelect->SetActive(floor == selected);
}
}
