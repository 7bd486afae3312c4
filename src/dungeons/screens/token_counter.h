// The entries that are left of one dungeon, or the extra one, and the time until the next. It follows the token.
#pragma once
#include "data/save/dungeons/side_dungeon.h"
#include "engine/ui/text.h"

namespace Orvane {

class TokenCounter : public Component {
public:
    void Show(SideDungeon dungeon);

private:
    void OnFrame() override { Show(_dungeon); }

    SideDungeon _dungeon{};
    Ref<Node> _goFreeEnter, _goAdEnter, timeBox;
    Ref<Text> _enterCnt, _adEnterCnt, remainedTimeForChargeToken;
    FIELDS(_goFreeEnter, _goAdEnter, timeBox, _enterCnt, _adEnterCnt, remainedTimeForChargeToken)
};
}
