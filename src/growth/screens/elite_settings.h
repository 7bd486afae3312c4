// The mastery page of the hero's dialog: a tree for each of four tiers, and below it the node that is chosen.
#pragma once
#include "elite_detail.h"
#include "elite_mini_dialog.h"
#include "ui/select_team.h"
#include "ui/ui_notification.h"

namespace Orvane {

class EliteSettings : public Component {
public:
    void ShowWhatCanRise();  // the first node that a point can raise

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { miniDialog->Close(); }

private:
    using Cells = std::vector<Ref<PartElite>>;

    const Cells& CellsOf(int tier) const;            // by their place
    Ref<PartElite> FindThatCanRise(int tier) const;  // the first; none in a locked tier
    void InitCells();
    void UpdateCells();
    void RefreshCells();

    void OnClickCell(PartElite& cell);
    void OnClickLevelUp();
    void OnClickShowResetUI();
    void OnClickResetPoint();
    void OnClickOpenMiniDialog();

    Cells _cellList;  // of all tiers
    Ref<PartElite> _selectCell;

    Ref<SelectTeam> _sg;
    std::vector<Ref<UINotification>> _dots;               // one for each tier
    std::vector<Ref<Node>> _goContentArray, _connectors;  // one for each tier
    Cells _cells1, _cells2, _cells3, _cells4;
    Ref<EliteDetail> _eliteDetail;
    Ref<EliteMiniDialog> miniDialog;
    Ref<Text> _txtPoint;
    Ref<Button> _summary, _reset;
    FIELDS(_sg, _dots, _goContentArray, _connectors, _cells1, _cells2, _cells3, _cells4, _eliteDetail, miniDialog,
           _txtPoint, _summary, _reset)
};
}
