// The board tab of the biweekly event: a light runs over the prizes, slower and slower, and stops on the one that the
// draw has paid already.
#pragma once
#include "dialog_event_game_billboard_part.h"
#include "dialog_event_view_base.h"
#include "engine/ui/button.h"

namespace Orvane {

class DialogEventGameBillboard : public DialogEventViewBase {
public:
    void Initialize() override;
    void RefreshUI() override;

protected:
    void OnCreated() override;
    void OnDisabled() override;

private:
    void InitializeBoardCell();
    void InitializeButtons();
    void OnPickButtonClicked();
    void ExecuteBillboardGame();
    Routine RollBillboard(int prizeIdx);
    void OnResetDialogButtonClicked();
    void OpenInfoDialog();

    std::optional<RewardDatas> _listQueueRewardToShow;  // from the draw to the end of its show

    std::vector<Ref<DialogEventGameBillboardPart>> _boardCellList;  // by their place
    Ref<Button> _pickButton, _resetDialogButton, _infoButton;
    Ref<Text> _textNeedCurrency, _infoText;
    Ref<Node> _infoDialogRoot;
    FIELDS(_boardCellList, _pickButton, _resetDialogButton, _infoButton, _textNeedCurrency, _infoText, _infoDialogRoot)
};
}
