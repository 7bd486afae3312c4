// The panel of the relic dungeon: its tower from the highest cleared floor up, and the chosen floor's reward, buffs and
// weapons, which gems roll anew.
#pragma once
#include "dungeon_panel.h"
#include "entry_keys.h"
#include "part_floor.h"
#include "ui/button_currency.h"

namespace Orvane {

struct EnhanceDungeonData;

class DialogEnhanceDetail : public DungeonPanel {
public:
    void Open();

protected:
    void OnCreated() override;
    void OnCleared() override { RefreshUI(); }
    void OnPowerChanged() override { OnClickButton(_selected); }

private:
    void RefreshUI();  // keeps the chosen floor, unless the tower begins above it now
    void OnClickButton(int floor);
    void ShowWeapons(const EnhanceDungeonData& floor);
    void OnClickReset();

    int _firstFloor = 0, _selected = 0;

    std::vector<Ref<PartFloor>> _cells;  // from the bottom
    Ref<Text> _txtSelectFloor, _txtRewardCnt;
    std::vector<Ref<Text>> _txtStats;
    std::vector<Ref<Image>> _weapons;
    std::vector<Ref<Node>> _goCheck;
    Ref<Node> _goLock, _buffs;
    Ref<ButtonCurrency> _reroll;
    Ref<EntryKeys> _keys;
    FIELDS_OF(DungeonPanel, _cells, _txtSelectFloor, _txtRewardCnt, _txtStats, _weapons, _goCheck, _goLock, _buffs,
              _reroll, _keys)
};
}
