// The hub of the biweekly event: its time and its currency above four tabs. It closes when the event is over.
#pragma once
#include "dialog_event_view_base.h"
#include "engine/ui/text.h"
#include "ui/dialog_model.h"
#include "ui/select_team.h"

namespace Orvane {

class DialogEventGameBillboardReset;
class DialogEventPassBuy;

enum class eBiweeklyEventUIState { Minigame, DailyReward, EventPass, Shop };

class DialogEvent : public DialogModel {
public:
    static void CheckNotification();  // the four red dots

    void ForceMoveTab(eBiweeklyEventUIState uiState) { tabGroup->Select(int(uiState) + 1); }
    void ChangeTabWhenCurrencyNeed();

    // The tabs' panels, which cover the whole hub.
    DialogEventGameBillboardReset& ResetPanel() const;
    DialogEventPassBuy& PassPanel() const;

protected:
    bool MayClose() const override;  // not during a draw
    void OnCreated() override;
    void OnOpened() override;

private:
    DialogEventViewBase& ShownView() const { return *_eventViewList[size_t(_uiState)]; }
    void OnSelectTeamChanged();
    void RefreshUI();
    void ShowCurrency();
    void ShowLeftTime();
    Routine UpdateLeftTime();

    eBiweeklyEventUIState _uiState = eBiweeklyEventUIState::Minigame;
    int _shownCurrency = 0;
    Tween _counting;

    Ref<SelectTeam> tabGroup;
    std::vector<Ref<DialogEventViewBase>> _eventViewList;  // in the order of the tabs
    Ref<Text> _textLeftTime, _textEventCurrency;
    Ref<Node> _resetDialogRoot, _dialogPassBuy;
    FIELDS_OF(DialogModel, tabGroup, _eventViewList, _textLeftTime, _textEventCurrency, _resetDialogRoot,
              _dialogPassBuy)
};
}
