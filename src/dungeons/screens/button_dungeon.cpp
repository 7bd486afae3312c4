#include "button_dungeon.h"

#include "dungeons/dungeon_entry.h"
#include "dungeons/dungeon_formulas.h"

namespace Orvane {
COMPONENT(ButtonDungeon)

void ButtonDungeon::UpdateView(SideDungeon dungeon, int level, int selected) {
    bool isOpen = level <= DungeonEntry::HighestOpenLevel(dungeon);
    bool isFocused = level == selected;

    _buttonText->Set(std::to_string(level + 1));
    _button->SetFace(!isOpen ? "button-grey" : isFocused ? "button-orange" : "button-blue");
    _selectOutline->SetActive(isFocused);
    _locker->SetActive(!isOpen);
    _cleared->SetActive(DungeonEntry::IsCleared(dungeon, level));
    _deco->SetActive(isOpen && dungeon == SideDungeon::Equipment && level >= Utils::EQ_DUNGEON_DICE_START);
}
}
