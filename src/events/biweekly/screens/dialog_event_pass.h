// The pass tab of the biweekly event: the points, the ladder of steps, the chest, and the way to buying the pass.
#pragma once
#include "dialog_event_pass_chest.h"
#include "dialog_event_view_base.h"
#include "engine/ui/cell_list.h"

namespace Orvane {

class DialogEventPass : public DialogEventViewBase {
public:
    void Initialize() override;
    void RefreshUI() override;
    void UpdateLeftTime() override;

protected:
    void OnCreated() override;

private:
    void InitializeCells();
    void InitializeBarTop();
    void InitializeBarBottom();
    void OpenInfoDialog();

    Ref<CellList> _stepCells;
    Ref<DialogEventPassChest> _chestCell;
    Ref<Text> _textCurStep, _textNextStep, _textCurPoint;
    Ref<Gauge> _sliderCurPoint;
    Ref<Node> _iconGemStep, _iconBoost, _infoDialogRoot;
    Ref<Button> _buttonPassBuy, _buttonPassBenefit, _infoButton;
    std::vector<Ref<Text>> _textInfoName, _textInfoValue;
    FIELDS(_stepCells, _chestCell, _textCurStep, _textNextStep, _textCurPoint, _sliderCurPoint, _iconGemStep,
           _iconBoost, _infoDialogRoot, _buttonPassBuy, _buttonPassBenefit, _infoButton, _textInfoName, _textInfoValue)
};
}
