// The foot of a dungeon's panel: its entries, and the keys that play or sweep the chosen level.
#pragma once
#include "dungeons/dungeon_entry.h"
#include "engine/ui/button.h"
#include "token_counter.h"

namespace Orvane {

class EntryKeys : public Component {
public:
    void Show(SideDungeon dungeon, int level);

protected:
    void OnCreated() override;

private:
    void OnFrame() override { RefreshButton(); }  // a token may come back at any time
    void RefreshButton();

    SideDungeon _dungeon{};
    int _level = 0;

    Ref<TokenCounter> _tokens;
    Ref<Button> _start, _buttonImmediateClear;
    std::vector<Ref<Node>> _advertMarks;
    FIELDS(_tokens, _start, _buttonImmediateClear, _advertMarks)
};
}
