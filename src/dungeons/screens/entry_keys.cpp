#include "entry_keys.h"

namespace Orvane {
COMPONENT(EntryKeys)

void EntryKeys::OnCreated() {
    using enum eDungeonEnterType;
    _start->OnClick([this] { DungeonEntry::StartDungeon(_dungeon, _level, Normal); });
    _buttonImmediateClear->OnClick([this] { DungeonEntry::StartDungeon(_dungeon, _level, ImmediateClear); });
}

void EntryKeys::Show(SideDungeon dungeon, int level) {
    _dungeon = dungeon;
    _level = level;
    _tokens->Show(dungeon);
    RefreshButton();
}

void EntryKeys::RefreshButton() {
    bool isOpen = _level <= DungeonEntry::HighestOpenLevel(_dungeon);
    bool needsAdvert = DungeonEntry::NeedsAdvert(_dungeon);
    bool hasEntry = needsAdvert || DungeonEntry::Token(_dungeon).count > 0;

    for (const auto& key : {_start, _buttonImmediateClear}) key->SetGrey(!isOpen || !hasEntry);
    for (const auto& mark : _advertMarks) mark->SetActive(isOpen && needsAdvert);
    _buttonImmediateClear->GetNode().SetActive(DungeonEntry::OffersSweep(_dungeon, _level));
}
}
