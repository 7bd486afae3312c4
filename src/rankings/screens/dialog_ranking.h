// The ranking of the new players: a podium, the list behind it, and the player's own place. Each day pays gems.
#pragma once
#include "engine/ui/cell_list.h"
#include "ranking_rows.h"
#include "ui/dialog_model.h"

namespace Orvane {

class DialogRanking : public DialogModel {
protected:
    void OnCreated() override;
    void OnOpened() override;
    virtual void RefreshTimeUI();

    static std::string TimeUntil(DateTime time);

    Ref<Text> _txtRefresh;

private:
    Routine KeepFresh();
    void Ask();
    void SetData(const RankingDataContainer& data);
    void ShowFailure();

    std::optional<int> _day;  // none until there is a list
    int _secondsAsked = 0;    // without an answer

    std::vector<Ref<DialogRankingRankerView>> _rankers;  // the first place first
    Ref<DialogRankingCellView> _myRow;
    Ref<CellList> _scroller;
    Ref<Text> _txtStatus;  // in place of the list
    Ref<Node> _goStatus, _goInfo;
    Ref<Button> _info;
    Optional<Text> _txtDay, _txtDayUntil, _txtDayRemain;

public:
    FIELDS_OF(DialogModel, _txtRefresh, _rankers, _myRow, _scroller, _txtStatus, _goStatus, _goInfo, _info, _txtDay,
              _txtDayUntil, _txtDayRemain)
};
}
