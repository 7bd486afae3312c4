// The panel of the gold, the gem and the equipment dungeon: the strip of levels, and what the chosen one pays and asks.
#pragma once
#include "dungeon_panel.h"
#include "engine/ui/cell_list.h"
#include "engine/ui/puppet_view.h"
#include "entry_keys.h"

namespace Orvane {

class DialogDungeonDetail : public DungeonPanel {
public:
    void Open(SideDungeon dungeon);  // at its highest open level

protected:
    void OnCreated() override;
    void OnCleared() override { UpdateView(); }
    void OnPowerChanged() override { ShowNeedForce(); }

private:
    void OnClickButtonDungeon(int level);
    void OnClickNeedForce() const;
    void UpdateView();
    void UpdateButtons();
    void ScrollToSelected();
    void ShowReward();
    void ShowNeedForce();
    void RefreshEqText();
    void SetAdditionalReward(int count);
    bool IsHeroTooWeak() const;

    SideDungeon _dungeon{};
    int selected = 0;  // level

    std::vector<Ref<Node>> _scenes, _goIcon;  // by dungeon
    std::vector<Ref<PuppetView>> _kings;
    Ref<CellList> _scrollRect;
    Ref<Text> _txtRewardCnt, _additionalRewardText, _txtNeedForce;
    Ref<Node> _additionalRewardRoot, _goEqReward, _goIconForceWarring;
    std::vector<Ref<Text>> _txtEqPer;  // by grade, from C
    Ref<Button> _needForce;
    Ref<EntryKeys> _keys;
    FIELDS_OF(DungeonPanel, _scenes, _goIcon, _kings, _scrollRect, _txtRewardCnt, _additionalRewardText, _txtNeedForce,
              _additionalRewardRoot, _goEqReward, _goIconForceWarring, _txtEqPer, _needForce, _keys)
};
}
