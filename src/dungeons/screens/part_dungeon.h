// The cell of one dungeon in the dungeon tab: its picture, and its entries or the level at which it opens.
#pragma once
#include "engine/ui/button.h"
#include "token_counter.h"

namespace Orvane {

class PartDungeon : public Component {
protected:
    void OnCreated() override;
    void OnEnabled() override;

private:
    void OnFrame() override { ShowLock(); }  // the hero gains levels behind the dialog
    void ShowLock();

    SideDungeon _idx{};
    Ref<Button> _button;
    Ref<TokenCounter> _tokens;
    Ref<Text> _lockLevel;
    Ref<Node> _goLock, _goFx;
    FIELDS(_idx, _button, _tokens, _lockLevel, _goLock, _goFx)
};
}
