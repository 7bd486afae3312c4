#include "entry_keys.h"

namespace Orvane {
COMPONENT(EntryKeys)

void EntryKeys::OnCreated() {
    _start->OnClick([this] { OnClickStart(); });
    _buttonImmediateClear->OnClick([this] { OnClickSkip(); });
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

void EntryKeys::OnClickStart() { DungeonEntry::StartDungeon(_dungeon, _level, eDungeonEnterType::Normal); }

void EntryKeys::OnClickSkip() {
    DungeonEntry::StartDungeon(_dungeon, _level, eDungeonEnterType::ImmediateClear,
                               [keys = Ref<EntryKeys>(this)] { keys->onSwept.Raise(); });
}
}
