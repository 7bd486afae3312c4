// The panel of a package that pays step by step, by the hero's level or by his best stage: its row of steps, a buy
// button until it is bought, and then one that takes all that is due.
#pragma once
#include "engine/ui/button.h"
#include "engine/ui/scroll_area.h"
#include "shop/step_package.h"

namespace Orvane {

class PartLevelPack;

class LevelWrapRoot : public Component {
public:
    void RefreshUI(bool tween);  // `tween`: the row rolls to where the player stands

protected:
    void OnCreated() override;
    void OnEnabled() override;

private:
    StepPackage Package() const { return {kind, packType}; }
    void ShowWorth();
    void RefreshLevelPackCells();
    void RollToCurrent();
    void OnClickAllReceive();

    std::vector<Ref<PartLevelPack>> _levelPackcells;

    StepPackage::Kind kind = StepPackage::Kind::Level;
    int packType = 1;
    Ref<Node> _goBuyBtn;
    Ref<Button> _goAllReceiveBtn;
    Ref<Text> _txtAllReceiveGemCnt, _txtDesc1, _txtDesc2;
    Optional<Text> _txtValue;
    Ref<ScrollView> _scrollRect;
    FIELDS(kind, packType, _goBuyBtn, _goAllReceiveBtn, _txtAllReceiveGemCnt, _txtDesc1, _txtDesc2, _txtValue,
           _scrollRect)
};
}
